import { setLoudness, takePlayer } from '../../shared/sound-gate';
import { view } from '../../shell/ground/view';
import { isMentorId, type MentorId } from '../card/mentor-table';
import { masterVolume } from '../sound/volume';

/** Recorded clips of each kind, the same number for both mentors. */
export const COUNTS = {
  correct: 15,
  streak3: 4,
  streak5: 4,
  streak10: 4,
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

const COOLDOWN = 8000;
const DRAWS = 20;

let enabled = true;
const lastPlayAt = new Map<VoiceCategory, number>();
const recentPicks = new Map<VoiceCategory, number[]>();
const playing = new Set<HTMLAudioElement>();
const prepared = new Map<string, HTMLAudioElement>();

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

/** A clip number, but neither of the last two of this category. */
function _pick(category: VoiceCategory): number {
  const count = COUNTS[category];
  const recent = recentPicks.get(category) ?? [];
  let pick = 0;
  for (let draw = 0; draw < DRAWS; draw++) {
    pick = 1 + Math.floor(Math.random() * count);
    if (!recent.includes(pick)) break;
  }
  recentPicks.set(category, [...recent, pick].slice(-Math.min(2, count - 1)));
  return pick;
}

function play(category: string): void {
  if (!enabled || !isCategory(category)) return;
  // "Sound off" promises silence.
  if (view.SoundEngine?.isMuted()) return;
  const now = performance.now();
  if (now - (lastPlayAt.get(category) ?? Number.NEGATIVE_INFINITY) < COOLDOWN) return;
  lastPlayAt.set(category, now);
  _stopAll();
  view.MegaVoice?.stop();
  start(mentorClip(speaker(), category, _pick(category)));
}

function start(path: string): void {
  try {
    const clip = prepared.get(path) ?? makeClip(path);
    prepared.delete(path);
    const forget = () => playing.delete(clip);
    clip.onended = forget;
    clip.onerror = forget;
    setLoudness(clip, 0.88 * masterVolume());
    playing.add(clip);
    clip.play().catch(forget);
  } catch {
    // A mentor who cannot speak still has the card.
  }
}

/** Greets at once, however short ago the last greeting was. */
function greet(category: string): void {
  if (!enabled) return;
  const greeting = isCategory(category) ? category : 'welcome';
  lastPlayAt.delete(greeting);
  play(greeting);
}

function _stopAll(): void {
  for (const clip of playing) {
    clip.pause();
    clip.currentTime = 0;
  }
  playing.clear();
}

export const Voice = {
  play,
  greet,
  setEnabled(on: boolean) {
    enabled = on;
  },
  /** Makes the players of all clips of a mentor; the clips are still fetched one by one, when they play. */
  preload(mentor: MentorId = speaker()) {
    for (const category of Object.keys(COUNTS) as VoiceCategory[]) {
      for (let number = 1; number <= COUNTS[category]; number++) {
        const path = mentorClip(mentor, category, number);
        prepared.set(path, makeClip(path));
      }
    }
  },
  _stopAll,
  isSpeaking: () => playing.size > 0,
};
