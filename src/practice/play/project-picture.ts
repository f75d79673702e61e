import { $ } from '../../shared/element';
import { PROJECT_ANSWERS } from '../../shell/ground/standing/projects';
import { state } from '../../shell/ground/state/player-state';

/** Buildings of the city that look the part, in the order of the projects. */
const PICTURES = [
  'town_hall',
  'royal_library',
  'bakery',
  'grand_museum',
  'observatory',
  'park',
  'clock_tower',
  'academy',
] as const;

/** The building rises in its own outline, a layer for each right answer. */
export function renderProject(): void {
  const built = $<HTMLImageElement>('project-built');
  const plan = $<HTMLImageElement>('project-plan');
  if (!built || !plan) return;
  const building = PICTURES[state.projectIndex % PICTURES.length];
  const picture = `img/empire/buildings/${building}/icon.png`;
  if (built.getAttribute('src') !== picture) built.src = plan.src = picture;
  built.style.clipPath = `inset(${(1 - state.projectCount / PROJECT_ANSWERS) * 100}% 0 0)`;
}
