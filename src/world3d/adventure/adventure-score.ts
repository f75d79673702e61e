/*
 * Plays the adventure's theme and the elder's welcome, in line with the sound settings. The clips
 * are prepared first; the first gesture or a call of `start` then begins playback. From there on,
 * changed settings and ducking both go through one function, which works out the music's state
 * from the shared flags.
 */
import { fadeClip, makeClip, pauseClip, playClip } from '../engine/sound/clips';
import { bgm, onFirstGesture } from '../engine/sound/music';
import { onSoundSettings, soundSettings } from '../engine/sound/settings';
import { introIsUp } from '../page/intro-film';
import { setGuideVoice, takeTheWord } from './guide-voice';
import { ELDER_INTRO } from './story-lines';

const LEVEL = 0.28;
/**
 * 0.28 × 0.18 is about 0.05.
 */
const DUCKED_LEVEL = LEVEL * 0.18;
const FADE_IN_MS = 900;
const DUCK_MS = 1500;
const WELCOME_DELAY_MS = 700;

export interface AdventureAudio {
  music: HTMLAudioElement;
  vo: HTMLAudioElement;
  start(): void;
}

let audio: AdventureAudio | undefined;
let started = false;
let ducked = false;

/**
 * The voice setting applies even before the start. Music waits for it, and when switched on again
 * while ducked it returns at the low level.
 */
function followSettings(fadeMs: number): void {
  setGuideVoice(soundSettings.voice);
  if (!audio || !started) return;
  if (!soundSettings.music) {
    pauseClip(audio.music);
    return;
  }
  playClip(audio.music);
  fadeClip(audio.music, ducked ? DUCKED_LEVEL : LEVEL, fadeMs);
}

/** The elder does not talk over the film. */
function welcome(): void {
  if (introIsUp()) setTimeout(welcome, WELCOME_DELAY_MS);
  else if (audio && soundSettings.voice) takeTheWord(audio.vo);
}

function startAdvAudio(): void {
  // Both the first gesture and `start` lead here; a second run would schedule the welcome twice.
  if (started) return;
  started = true;
  followSettings(FADE_IN_MS);
  setTimeout(welcome, WELCOME_DELAY_MS);
}

/** Lowers all music while the narrator speaks, and raises it again. */
export function duckMusic(down: boolean): void {
  if (down === ducked) return;
  ducked = down;
  if (down) bgm.duck();
  else bgm.unduck();
  followSettings(DUCK_MS);
}

export const adventureAudio = (): AdventureAudio | undefined => audio;

export function prepareScore(): void {
  audio = {
    music: makeClip('audio/theme_adventure.mp3', 0, true),
    vo: makeClip(ELDER_INTRO.file, 0.95),
    start: startAdvAudio,
  };
  followSettings(0);
  onSoundSettings(() => followSettings(0));
  onFirstGesture(startAdvAudio);
}
