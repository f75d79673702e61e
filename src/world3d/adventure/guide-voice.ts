/** Sees to it that only one voice speaks at a time. */
import { fetchJson } from '../../shared/file-line';
import { isRecord } from '../../shared/stored';
import { makeClip, pauseClip, playClip } from '../engine/sound/clips';
import { clearBanner, storyBanner } from './banner';
import { GUIDE_FOLDER } from './story-lines';

const VOLUME = 0.96;

let voiceOn = true;
let clipOfLine: Record<string, unknown> = {};
/** Speaks all the guide's lines, since he may tell any number of them without a tap in between. */
let guide: HTMLAudioElement | undefined;
let speaking: { clip: HTMLAudioElement; isNarrator: boolean } | undefined;
/** The files of the lines that wait for their turn. */
let waiting: string[] = [];

export async function loadGuideManifest(): Promise<void> {
  const manifest = await fetchJson(`${GUIDE_FOLDER}manifest.json`);
  if (isRecord(manifest)) clipOfLine = manifest;
}

const isSpeaking = () => speaking !== undefined && !speaking.clip.paused && !speaking.clip.error;

/** Plays a recording in place of whoever speaks. The guide waits for a narrator to finish. */
export function takeTheWord(clip: HTMLAudioElement, isNarrator = false): void {
  if (speaking) pauseClip(speaking.clip);
  speaking = { clip, isNarrator };
  clip.addEventListener('ended', speakNext);
  clip.addEventListener('error', speakNext);
  playClip(clip);
}

function speakNext(): void {
  const file = isSpeaking() ? undefined : waiting.shift();
  if (!file) return;
  const address = GUIDE_FOLDER + file;
  guide ??= makeClip(address, VOLUME);
  guide.src = address;
  takeTheWord(guide);
}

export function setGuideVoice(on?: boolean): boolean {
  voiceOn = on !== false;
  if (voiceOn) return true;
  waiting = [];
  if (speaking && !speaking.isNarrator) pauseClip(speaking.clip);
  return false;
}

/** Speaks exactly this line, if it was recorded. It cuts off the one before, unless `inTurn`. */
export function speak(text: string, inTurn = false): void {
  const file = clipOfLine[text];
  if (!voiceOn || typeof file !== 'string') return;
  waiting = inTurn && isSpeaking() ? [...waiting, file] : [file];
  if (!inTurn && speaking && !speaking.isNarrator) pauseClip(speaking.clip);
  speakNext();
}

/** Shows a line in the banner, and speaks it once it lies on top. */
export function tell(shown: string, spoken = shown): void {
  storyBanner(shown, () => speak(spoken, true));
}

/** Whoever is tapped answers at once, whatever else was being told. */
export function answerTap(shown: string, spoken = shown): void {
  clearBanner();
  storyBanner(shown, () => speak(spoken));
}
