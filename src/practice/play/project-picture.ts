import { $ } from '../../shared/element';
import { state } from '../../shell/state/player-state';

/** Right answers that finish a project. */
export const PROJECT_ANSWERS = 25;

/** In the order of the projects. */
const PICTURES = [
  'town_hall',
  'library',
  'bakery',
  'golden_palace',
  'observatory',
  'park',
  'lighthouse',
  'academy',
] as const;

/** The building rises in its own outline, a layer for each right answer. */
export function renderProject(): void {
  const share = state.projectCount / PROJECT_ANSWERS;
  const fill = $('project-fill');
  if (fill) fill.style.width = `${share * 100}%`;

  const built = $<HTMLImageElement>('project-built');
  const plan = $<HTMLImageElement>('project-plan');
  if (!built || !plan) return;
  const picture = `img/buildings/${PICTURES[state.projectIndex % PICTURES.length]}_complete.webp`;
  if (built.getAttribute('src') !== picture) built.src = plan.src = picture;
  built.style.clipPath = `inset(${(1 - share) * 100}% 0 0)`;
}
