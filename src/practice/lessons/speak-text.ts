import { readStored } from '../../shared/stored';
import { view } from '../../shell/ground/view';

const PREFERRED_VOICE = /female|samantha|karen|google us|zira/i;

/** Reads a text aloud with the device's own voice; silent where there is none or the player wants none. */
export function speakText(text: string): void {
  const speech = globalThis.speechSynthesis;
  if (!speech || view.SoundEngine?.isMuted() || readStored('zq_lesson_voice') === '0') return;
  // Only one narrator speaks at a time.
  speech.cancel();
  view.MegaVoice?.stop();
  view.Voice?._stopAll();

  const utterance = new SpeechSynthesisUtterance(text);
  utterance.rate = 0.92;
  utterance.pitch = 1.05;
  utterance.volume = view.SoundEngine?.getVolume() ?? 1;
  utterance.voice = chooseVoice(speech.getVoices());
  speech.speak(utterance);
}

const chooseVoice = (voices: SpeechSynthesisVoice[]): SpeechSynthesisVoice | null =>
  voices.find(({ lang, name }) => /en-us|en-gb/i.test(lang) && PREFERRED_VOICE.test(name)) ??
  voices.find(({ lang }) => /en/i.test(lang)) ??
  null;
