import { openOutput } from '../../../shared/sound-gate';
import { _bust } from '../assets/release-token';
import { isShown } from '../visibility';
import { makeClip, playClip } from './clips';
import { soundSettings } from './settings';

const SOUND_NAMES = ['tap', 'place', 'portal', 'success', 'wrong', 'collect', 'build'] as const;

export type SoundName = (typeof SOUND_NAMES)[number];

const CHIMES = {
  bright: { hertz: [523.3, 659.3, 783.9], wave: 'sine', peak: 0.16 },
  dull: { hertz: [392, 349.2, 293.7], wave: 'sawtooth', peak: 0.1 },
} as const;

const bank = new Map<SoundName, HTMLAudioElement>();

export function preloadEffects(): void {
  for (const name of SOUND_NAMES) {
    bank.set(name, Object.assign(makeClip(_bust(`audio/${name}.mp3`), 0.5), { preload: 'auto' }));
  }
}

/** Never fails. A sound that is still playing starts again. */
export function sfx(name: SoundName): void {
  const clip = bank.get(name);
  if (!clip || !soundSettings.sfx) return;
  clip.currentTime = 0;
  playClip(clip);
}

/** Three notes, rising for good news and falling for bad. */
export function chime(good: boolean): void {
  // Notes that a browser holds back until the first gesture would then all sound at once.
  if (!isShown() || navigator.userActivation?.hasBeenActive === false) return;
  const { hertz, wave, peak } = CHIMES[good ? 'bright' : 'dull'];
  const tones = openOutput();
  if (!tones) return;
  for (const [index, frequency] of hertz.entries()) {
    const at = tones.currentTime + 0.06 * index;
    const note = new OscillatorNode(tones, { type: wave, frequency });
    const loudness = new GainNode(tones);
    loudness.gain.setValueAtTime(0.0001, at);
    loudness.gain.exponentialRampToValueAtTime(peak, at + 0.02);
    loudness.gain.exponentialRampToValueAtTime(0.0001, at + 0.22);
    note.connect(loudness).connect(tones.destination);
    note.start(at);
    note.stop(at + 0.24);
  }
}
