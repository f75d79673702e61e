/*
 * Runs the page's two background audio elements, which wait at loudness 0 for the first gesture.
 * That gesture sets one shared flag, fades in the channels that are switched on and runs the
 * waiting callbacks. Later flips of a switch use the same fade, as does the dip of the score, so
 * the newest request for a clip wins.
 */
import { $ } from '../../../shared/element';
import { admitPlayer, openAtGesture, setLoudness } from '../../../shared/sound-gate';
import { guarded } from '../guarded';
import { fadeClip, goOn, makeClip, playClip } from './clips';
import { onSoundSettings, soundSettings } from './settings';

const SCORE = {
  id: 'bgm',
  channel: 'music',
  file: 'audio/score_adventure.mp3',
  level: 0.32,
} as const;
const AMBIENCE = {
  id: 'amb',
  channel: 'amb',
  file: 'audio/ambient_meadow.mp3',
  level: 0.16,
} as const;
const LOOPS = [SCORE, AMBIENCE];

let unlocked = false;
const waiting: (() => void)[] = [];

/** Browsers allow sound only after a tap or a key. Runs `start` then, or now if that is past. */
export function onFirstGesture(start: () => void): void {
  if (unlocked) start();
  else waiting.push(start);
}

function followSettings(fadeMs: number): void {
  for (const { id, channel, level } of LOOPS) {
    const clip = $<HTMLAudioElement>(id);
    if (!clip) continue;
    const on = unlocked && soundSettings[channel];
    if (on) playClip(clip);
    // So that the switch also holds where loudness cannot be set.
    if (on) clip.muted = false;
    // Muting waits for the end of the fade, so the sound dies away first. A newer fade cancels
    // this one along with its callback.
    fadeClip(clip, on ? level : 0, fadeMs, () => {
      clip.muted = !on;
    });
  }
}

function unlock(): void {
  if (unlocked) {
    goOn();
    return;
  }
  unlocked = true;
  followSettings(1600);
  // `splice(0)` empties the list before the first callback runs, so none can run twice.
  for (const start of waiting.splice(0)) guarded('[Sound]', start);
}

function fadeScore(level: number, ms: number): void {
  const clip = $<HTMLAudioElement>(SCORE.id);
  if (clip && unlocked && soundSettings.music) fadeClip(clip, level, ms);
}

export const bgm = {
  // Down to 0.32 × 0.3 = 0.096.
  duck: (): void => fadeScore(SCORE.level * 0.3, 300),
  unduck: (): void => fadeScore(SCORE.level, 800),
  stinger(address: string): void {
    if (soundSettings.sfx) playClip(makeClip(address, 0.6));
  },
};

export function startMusic(): void {
  for (const { id, file } of LOOPS) {
    const clip = $<HTMLAudioElement>(id);
    if (!clip) continue;
    clip.src = file;
    setLoudness(admitPlayer(clip), 0);
  }
  onSoundSettings(() => followSettings(400));
  openAtGesture(unlock);
}
