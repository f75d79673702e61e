/*
 * Shows a new player one hint at a time and brings in the busier controls as the game gets going.
 * Two pollers run side by side: one goes through the hints in order, each as its own condition
 * comes true, and the other hides or shows controls until none is hidden. A stored mark, written
 * when the hints end, keeps both from starting on a later visit.
 */
import { html, render } from 'lit-html';
import { $ } from '../../shared/element';
import { readStored, writeStored } from '../../shared/stored';
import { player } from '../engine/view-state';
import { groundDistance } from '../engine/world-layout';
import { introIsUp } from '../page/intro-film';
import { adventure } from './adventure-state';
import { placedCount } from './building/kingdom';
import { COACH_STEPS, shownControls } from './first-steps';
import { regionState } from './regions/regions';
import { RES } from './wallet';

const COACH_KEY = 'zq_coach_v1';
const SETTLE_MS = 2500;
const LAST_STEP_MS = 6500;
const WALKED = 2.5;

function showStep(index: number): void {
  const [before, bold, after] = COACH_STEPS[index]!.text;
  const coach = $('coach')!;
  render(html`${before}<b>${bold}</b>${after}`, coach);
  coach.hidden = false;
}

function coachFirstSteps(): void {
  // The index of the last hint shown; -1 while there has been none.
  let step = -1;
  let start: { x: number; z: number; atMs: number } | undefined;

  const finish = () => {
    clearInterval(timer);
    writeStored(COACH_KEY, '1');
    setTimeout(() => $('coach')?.setAttribute('hidden', ''), LAST_STEP_MS);
  };
  const timer = setInterval(() => {
    const { hero } = player;
    const solved = RES.knowledge > 0;
    // While the film is up the start is thrown away, so the spot and the settling time both count
    // from its end.
    if (introIsUp()) start = undefined;
    if (!hero || introIsUp()) return;
    // Whoever has knowledge before the first hint is shown needs no hints, so the coach is marked
    // as done.
    if (step < 0 && solved) return finish();
    start ??= { x: hero.position.x, z: hero.position.z, atMs: performance.now() };
    if (performance.now() - start.atMs < SETTLE_MS) return;
    const moved = groundDistance(hero.position, start) > WALKED;
    // At most one hint for each tick: when a solved problem makes several due together, they
    // follow 500 ms apart and none is skipped.
    if (!COACH_STEPS[step + 1]?.isDue({ moved, solving: adventure.advNode !== null, solved }))
      return;
    showStep(++step);
    if (step === COACH_STEPS.length - 1) finish();
  }, 500);
}

function revealControls(): void {
  const shown = shownControls(RES.knowledge, regionState.sectorUnlocked, placedCount());
  for (const [id, isShown] of Object.entries(shown)) $(id)?.toggleAttribute('hidden', !isShown);
  // With knowledge at 1 and one sector open, the sector bar is still hidden, so this asks again;
  // once all are shown the polling ends.
  if (Object.values(shown).includes(false)) setTimeout(revealControls, 700);
}

/** Once on a device: walks a new player through walking, tapping and solving. */
export function startCoach(): void {
  if (readStored(COACH_KEY) !== null) return;
  coachFirstSteps();
  revealControls();
}
