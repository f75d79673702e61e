import { cineMoment } from '../engine/cinematic-beat';
import type { QuestBeat } from './adventure-state';

export const FANFARE = 'audio/stinger_fanfare.mp3';

/** A milestone of the story: bars, a title, a fanfare and the camera's glide to a point. */
export function playStoryBeat(
  beat: NonNullable<QuestBeat['cinematic']>,
  x: number,
  z: number,
): void {
  const [tx, tz] = beat.at ?? [x, z];
  cineMoment({
    t1: beat.title,
    t2: beat.subtitle,
    tx,
    tz,
    vs: beat.viewSize,
    dur: beat.panMs,
    hold: beat.holdMs,
    sfx: 'build',
    stinger: FANFARE,
  });
}
