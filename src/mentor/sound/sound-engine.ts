import {
  openOutput,
  setLoudness,
  startPlayer,
  takePlayer,
  wakeOutput,
} from '../../shared/sound-gate';
import { readStored, writeStored } from '../../shared/stored';
import { CORRECT, type Cue, DAILY_JINGLE, FANFARE, NOTE_HZ, streakCue, WRONG } from './sound-cues';
import { unitInterval } from './volume';

let ctx: AudioContext | undefined;
let _muted = readStored('zq_sound_muted') === '1';
let _volume = unitInterval(readStored('zq_sound_vol'), 1);

/** Every tone since the last cue took over, so that the next one can silence them. */
let _cueNodes: { oscillator: OscillatorNode; gain: GainNode }[] = [];
let _cuePri = 0;
let _cueEndsAt = 0;

const _clips = new Map<string, HTMLAudioElement>();

function beep(
  hertz: number,
  seconds: number,
  level = 0.15,
  wave: OscillatorType = 'sine',
  start = ctx?.currentTime ?? 0,
): void {
  if (!ctx || _muted) return;
  const oscillator = ctx.createOscillator();
  const gain = ctx.createGain();
  oscillator.type = wave;
  oscillator.frequency.value = hertz;
  oscillator.connect(gain);
  gain.connect(ctx.destination);
  gain.gain.setValueAtTime(level * _volume, start);
  gain.gain.exponentialRampToValueAtTime(0.0001, start + seconds);
  oscillator.start(start);
  oscillator.stop(start + seconds + 0.01);
  _cueNodes.push({ oscillator, gain });
}

/**
 * Answers whether a cue may sound. An answer can earn several at once; the most
 * important one is heard alone. Muted cues count too, so that the timing stays
 * the same.
 */
function _beginCue(priority: number, seconds: number): boolean {
  if (!ctx) return false;
  const now = ctx.currentTime;
  if (now < _cueEndsAt && priority < _cuePri) return false;
  for (const { oscillator, gain } of _cueNodes) {
    gain.gain.cancelScheduledValues(now);
    gain.gain.setValueAtTime(0.0001, now);
    oscillator.stop(now + 0.02);
  }
  _cueNodes = [];
  _cuePri = priority;
  _cueEndsAt = now + seconds;
  return true;
}

function play(cue: Cue): void {
  ctx = openOutput();
  if (!ctx || !_beginCue(cue.priority, cue.seconds)) return;
  const now = ctx.currentTime;
  for (const [start, hertz, seconds, level, wave] of cue.notes) {
    beep(hertz, seconds, level, wave, now + start);
  }
}

function digit(key: string | number): void {
  ctx = openOutput();
  beep(NOTE_HZ[Number.parseInt(String(key), 10)] ?? (NOTE_HZ[0] as number), 0.12, 0.12);
}

/** Plays a recorded clip; one that still sounds is left alone, however often it is asked for. */
function playClip(path: string, volume = 0.7): void {
  if (_muted) return;
  try {
    let clip = _clips.get(path);
    if (!clip) _clips.set(path, (clip = takePlayer(path)));
    if (!clip.paused && !clip.ended) return;
    setLoudness(clip, unitInterval(volume * _volume, 0));
    clip.currentTime = 0;
    startPlayer(clip).catch(() => {});
  } catch {
    // A missing or refused clip is a missing ornament, nothing more.
  }
}

export const SoundEngine = {
  digit,
  correct: () => play(CORRECT),
  wrong: () => play(WRONG),
  streakMilestone: (level: number) => play(streakCue(level)),
  fanfare: () => play(FANFARE),
  dailyJingle: () => play(DAILY_JINGLE),
  sfx: (name: string, volume = 0.55) => playClip(`audio/sfx/${name}.mp3`, volume),
  playClip,
  resume: wakeOutput,
  toggleMute(): boolean {
    _muted = !_muted;
    writeStored('zq_sound_muted', _muted ? '1' : '0');
    return _muted;
  },
  isMuted: () => _muted,
  setVolume(volume: number | string) {
    _volume = unitInterval(volume, 0);
    writeStored('zq_sound_vol', String(_volume));
  },
  getVolume: () => _volume,
};
