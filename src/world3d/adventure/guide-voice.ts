import { isRecord } from '../../shared/stored';
import { banner } from './banner';
import { GUIDE_FOLDER } from './story-lines';

const VOLUME = 0.96;

let voiceOn = true;
let clipOfLine: Record<string, unknown> = {};
let playing: HTMLAudioElement | undefined;

export async function loadGuideManifest(): Promise<void> {
  try {
    const response = await fetch(`${GUIDE_FOLDER}manifest.json`, { cache: 'force-cache' });
    const manifest: unknown = response.ok ? await response.json() : null;
    if (isRecord(manifest)) clipOfLine = manifest;
  } catch {
    // The guide stays silent; what matters is in the banner too.
  }
}

export function setGuideVoice(on?: boolean): boolean {
  voiceOn = on !== false;
  if (!voiceOn) playing?.pause();
  return voiceOn;
}

/** Plays the recording of exactly this line in place of the one before; without one, nothing. */
export function speak(text: string): void {
  const file = clipOfLine[text];
  if (!voiceOn || typeof file !== 'string') return;
  playing?.pause();
  playing = new Audio(GUIDE_FOLDER + file);
  playing.volume = VOLUME;
  playing.play().catch(() => {
    // Browsers refuse sound before the first touch.
  });
}

/** Shows a line in the banner and speaks it. */
export function tell(line: string): void {
  banner(line);
  speak(line);
}
