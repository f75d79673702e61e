/*
 * Says recorded mentor lines, one voice at a time. `play` and `greet` choose the clips of the
 * current mentor and hand them to `speak`, which draws a line, silences the other voices and
 * starts it. They differ in the pause they demand: `play` lets a kind rest, `greet` asks for none.
 * `preload` fills `prepared` with players, from which `start` takes one if it is there; `playing`
 * holds a clip until it ends, fails or is stopped.
 */
import { setLoudness, takePlayer } from '../../shared/sound-gate';
import { view } from '../../shell/ground/view';
import { isMentorId, type MentorId } from '../card/mentor-table';
import { drawLine, pauseBetween } from '../rested-line';
import { masterVolume } from '../sound/volume';
import { cancelDeviceSpeech } from './device-speech';

/** Recorded clips of each kind, the same number for both mentors. */
export const COUNTS = {
  correct: 15,
  streak3: 4,
  streak5: 4,
  streak10: 8,
  wrong: 8,
  welcome: 8,
  levelup: 8,
  encourage_idle: 10,
  teaching: 6,
  hint: 5,
  compliment: 8,
  motivation: 10,
} as const;

export type VoiceCategory = keyof typeof COUNTS;

/**
 * Milliseconds, and a lower bound: if `pauseBetween` gave 5000, 8000 would hold; if it gave 15000,
 * that would.
 */
const COOLDOWN = 8000;

let enabled = true;
const playing = new Set<HTMLAudioElement>();
const prepared = new Map<string, HTMLAudioElement>();

/**
 * Own keys only: an inherited name such as `toString` would otherwise yield a function as its
 * count.
 */
const isCategory = (category: string): category is VoiceCategory => Object.hasOwn(COUNTS, category);

const speaker = (): MentorId => {
  const id = view.state?.mentor;
  return isMentorId(id) ? id : 'archimedes';
};

export const mentorClip = (mentor: MentorId, category: VoiceCategory, number: number): string =>
  `audio/mentors/${mentor}_${category}_${number}.mp3`;

function makeClip(path: string): HTMLAudioElement {
  const clip = takePlayer(path);
  clip.preload = 'none';
  return clip;
}

/**
 * File numbers start at 1, so `hint` gives 1 to 5.
 */
const clipsOf = (mentor: MentorId, category: VoiceCategory): string[] =>
  Array.from({ length: COUNTS[category] }, (_, i) => mentorClip(mentor, category, i + 1));

function speak(clips: readonly string[], pauseMs: number): void {
  // "Sound off" promises silence.
  if (!enabled || view.SoundEngine?.isMuted()) return;
  // Drawn before anything is silenced: when no line is due, the voice that is speaking goes on
  // undisturbed.
  const clip = drawLine(clips, { now: performance.now(), random: Math.random, pauseMs });
  if (!clip) return;
  _stopAll();
  view.MegaVoice?.stop();
  cancelDeviceSpeech();
  start(clip);
}

function play(category: string): void {
  if (!isCategory(category)) return;
  const clips = clipsOf(speaker(), category);
  speak(clips, Math.max(COOLDOWN, pauseBetween(clips)));
}

function start(path: string): void {
  try {
    const clip = prepared.get(path) ?? makeClip(path);
    // A prepared player is handed out once; the next time this path comes up, a new one is made.
    prepared.delete(path);
    const forget = () => playing.delete(clip);
    clip.onended = forget;
    clip.onerror = forget;
    setLoudness(clip, 0.88 * masterVolume());
    // Entered before the start is confirmed, so that `_stopAll` also reaches a clip that is still
    // loading.
    playing.add(clip);
    clip.play().catch(forget);
  } catch {
    // A mentor who cannot speak still has the card.
  }
}

/** Greets at once, however short ago the last greeting was. */
const greet = (category: string): void =>
  speak(clipsOf(speaker(), isCategory(category) ? category : 'welcome'), 0);

function _stopAll(): void {
  for (const clip of playing) {
    clip.pause();
    clip.currentTime = 0;
  }
  // Pausing raises no `ended` event, so the clips would otherwise stay listed and `isSpeaking`
  // would remain true.
  playing.clear();
}

export const Voice = {
  play,
  greet,
  // Affects the lines to come; one that is already running plays out.
  setEnabled(on: boolean) {
    enabled = on;
  },
  /** Makes the players of all clips of a mentor; the clips are still fetched one by one, when they play. */
  preload(mentor: MentorId = speaker()) {
    for (const category of Object.keys(COUNTS) as VoiceCategory[]) {
      for (const path of clipsOf(mentor, category)) prepared.set(path, makeClip(path));
    }
  },
  _stopAll,
  isSpeaking: () => playing.size > 0,
};
