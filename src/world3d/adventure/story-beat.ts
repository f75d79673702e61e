import { Vector3 } from 'three';
import { cineMoment } from '../engine/cinematic-beat';
import { cam, target } from '../engine/view-state';
import type { QuestBeat } from './adventure-state';
import { borrowZoom } from './borrowed-zoom';
import { easeOut } from './tween';

export const FANFARE = 'audio/stinger_fanfare.mp3';

const ZOOM_BACK_MS = 900;

/** Where the player looked before the beat, or before the first of several. */
const lookedAt = new Vector3();

/** Runs `step` now, or when the beat that fills the screen is over. */
export function afterBeat(step: () => void): void {
  if (cam.cineActive) requestAnimationFrame(() => afterBeat(step));
  else step();
}

/**
 * A milestone of the story: bars, a title, a fanfare and the camera's glide to a point.
 * All within `radius` of it is shown, however narrow the screen; then the player's view returns.
 */
export function playStoryBeat(
  beat: NonNullable<QuestBeat['cinematic']>,
  x: number,
  z: number,
  radius = 0,
): void {
  const [tx, tz] = beat.at ?? [x, z];
  if (!cam.cineActive) lookedAt.copy(target);
  const giveZoomBack = borrowZoom();
  cineMoment({
    t1: beat.title,
    t2: beat.subtitle,
    tx,
    tz,
    vs: Math.max(beat.viewSize, radius * Math.max(1.7, innerHeight / innerWidth || 1)),
    dur: beat.panMs,
    hold: beat.holdMs,
    sfx: 'build',
    stinger: FANFARE,
  });
  afterBeat(() => {
    const from = cam.viewSize;
    const shown = target.clone();
    giveZoomBack(ZOOM_BACK_MS, (k, home) => {
      // The low camera returns to the hero by itself.
      if (cam.overview) target.lerpVectors(shown, lookedAt, easeOut(k));
      return from + (home - from) * easeOut(k);
    });
  });
}
