import { setLoudness, takePlayer } from '../../shared/sound-gate';
import { readStored } from '../../shared/stored';
import { view } from '../../shell/ground/view';
import { masterVolume } from '../sound/volume';

/** Words between numbers, by every sign and word that callers use for them. */
const OPS: Readonly<Record<string, string>> = {
  '+': 'plus',
  plus: 'plus',
  '-': 'minus',
  '−': 'minus',
  minus: 'minus',
  '*': 'times',
  '×': 'times',
  x: 'times',
  times: 'times',
  '/': 'divided_by',
  '÷': 'divided_by',
  divided_by: 'divided_by',
  '=': 'equals',
  equals: 'equals',
  is: 'is',
};

const GAP_MS = 90;

type Token = string | number;

interface SpeechOptions {
  /** Pause after each clip. */
  gap?: number;
  /** Cuts off what is being said, and whatever was to come after it. */
  interrupt?: boolean;
  /** Runs after the last clip, but never after a stop. */
  onDone?: () => void;
}

interface SpeechJob {
  clips: string[];
  gap: number;
  onDone: (() => void) | undefined;
}

let enabled = true;
let queue: SpeechJob[] = [];
let playing = false;
let current: HTMLAudioElement | null = null;
/** Says all clips, since a worked solution has many of them without a tap in between. */
let speaker: HTMLAudioElement | undefined;
/** Raised by every stop. A callback that finds another number than its own belongs to a chain that was cut off. */
let generation = 0;
const warm: HTMLAudioElement[] = [];

export const numberClip = (name: string): string => `audio/megavoice/${name}.mp3`;

/** 345 is "300" and "45"; from 1000 on the digits are read out. */
export function _numClips(value: number): string[] {
  if (!Number.isFinite(value)) return [];
  const number = Math.round(value);
  if (number < 0) return ['minus', ..._numClips(-number)];
  if (number <= 100) return [String(Math.abs(number))];
  if (number >= 1000) return [...String(number)];
  const rest = number % 100;
  return rest === 0 ? [String(number)] : [String(number - rest), String(rest)];
}

export function _tokenClips(token: Token): string[] {
  if (typeof token === 'number') return _numClips(token);
  const text = token.trim();
  if (Object.hasOwn(OPS, text)) return [OPS[text] as string];
  if (/^[-−]?\d+$/.test(text)) return _numClips(Number(text.replace('−', '-')));
  return text ? [text] : [];
}

/** The player's switch for everything that explains aloud. */
export const narrationIsOn = (): boolean => readStored('zq_lesson_voice') !== '0';

function speak(tokens: Token | readonly Token[], options: SpeechOptions = {}): void {
  const { gap = GAP_MS, interrupt, onDone } = options;
  if (!enabled || !narrationIsOn()) {
    onDone?.();
    return;
  }
  view.Voice?._stopAll();
  const clips = [tokens].flat().flatMap(_tokenClips);
  if (clips.length === 0) {
    onDone?.();
    return;
  }
  if (interrupt) stop();
  queue.push({ clips, gap, onDone });
  if (!playing) _drain();
}

function _drain(): void {
  const job = queue.shift();
  playing = job !== undefined;
  current = null;
  if (!job) return;
  const own = generation;
  let spoken = 0;

  const sayNext = () => {
    if (generation !== own) return;
    const name = job.clips[spoken++];
    if (name !== undefined) {
      playClip(name, () => {
        if (generation === own) setTimeout(sayNext, job.gap);
      });
      return;
    }
    try {
      job.onDone?.();
    } catch {
      // Whatever the caller wanted to do next, the following job is not to blame.
    }
    // The caller may have stopped or interrupted us just now; then another chain has taken over.
    if (generation === own) _drain();
  };
  sayNext();
}

/** Calls back exactly once: a missing file reports both a failed load and a refused start. */
function playClip(name: string, onOver: () => void): void {
  let over = false;
  const finish = () => {
    if (over) return;
    over = true;
    onOver();
  };
  try {
    const address = numberClip(name);
    const clip = (speaker ??= takePlayer(address));
    clip.src = address;
    current = clip;
    setLoudness(clip, 0.92 * masterVolume());
    followMute();
    clip.onended = finish;
    clip.onerror = finish;
    clip.play().catch(finish);
  } catch {
    finish();
  }
}

/** With the sound off the clips run on unheard, so that a lesson keeps its pace and can be heard again. */
function followMute(): void {
  if (current) current.muted = view.SoundEngine?.isMuted() === true;
}

function stop(): void {
  generation++;
  queue = [];
  playing = false;
  if (!current) return;
  current.pause();
  current.currentTime = 0;
  current = null;
}

export const MegaVoice = {
  speak,
  speakEquation(a: Token, op: Token, b: Token, answer?: Token | null, options?: SpeechOptions) {
    speak(answer == null ? [a, op, b] : [a, op, b, 'equals', answer], options);
  },
  stop,
  setEnabled(on: boolean) {
    enabled = on;
    if (!on) stop();
  },
  isSpeaking: () => playing,
  followMute,
  /** Fetches the most frequent clips ahead of need. */
  preload() {
    const names = ['plus', 'minus', 'times', 'divided_by', 'is', 'equals'];
    for (let number = 0; number <= 20; number++) names.push(String(number));
    for (const name of names) {
      const clip = new Audio(numberClip(name));
      clip.preload = 'auto';
      warm.push(clip);
    }
  },
};
