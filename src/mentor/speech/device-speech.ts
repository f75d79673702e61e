import { view } from '../../shell/ground/view';
import { masterVolume } from '../sound/volume';
import { narrationIsOn } from './number-speech';
import { silenceClips } from './silence';

/** Cancelling takes the phone's web view a moment; what is said too early is lost. */
const AFTER_CANCEL_MS = 130;
const WAIT_FOR_VOICES_MS = 350;
const KICK_MS = 200;
const MOST_KICKS = 61;

let _kickIv: ReturnType<typeof setInterval> | undefined;
let _ttsPrimed = false;
/** Raised by every cancel, so that an utterance still waiting for its turn is dropped. */
let generation = 0;

const device = (): SpeechSynthesis | undefined => globalThis.speechSynthesis;

export const hasDeviceSpeech = (): boolean => device() !== undefined;

export function _clearKick(): void {
  clearInterval(_kickIv);
  _kickIv = undefined;
}

export function cancelDeviceSpeech(): void {
  generation++;
  _clearKick();
  try {
    device()?.cancel();
  } catch {
    // A speech service that cannot stop was not speaking.
  }
}

/**
 * Wakes the speech service. It has to happen inside a tap: the phone's web view
 * drops the first utterance otherwise. Asking for the voices starts to load them.
 */
export function _primeTTS(): void {
  const speech = device();
  if (_ttsPrimed || !speech) return;
  _ttsPrimed = true;
  try {
    const blank = new SpeechSynthesisUtterance(' ');
    blank.volume = 0;
    speech.speak(blank);
    speech.getVoices();
  } catch {
    // Then the recorded clips have to do.
  }
}

export function _speak(text: string): void {
  silenceClips();
  const speech = device();
  if (!speech || view.SoundEngine?.isMuted() || !narrationIsOn()) return;
  const own = ++generation;
  const speakOnce = once(() => {
    if (own === generation) _utter(text);
  });
  const speakWithVoices = () => {
    if (speech.getVoices().length > 0) return speakOnce();
    // The list of voices arrives late.
    speech.addEventListener?.('voiceschanged', speakOnce, { once: true });
    setTimeout(speakOnce, WAIT_FOR_VOICES_MS);
  };
  try {
    // Cancelling an idle queue would swallow the coming utterance.
    const busy = speech.speaking || speech.pending;
    if (busy) speech.cancel();
    if (busy) setTimeout(speakWithVoices, AFTER_CANCEL_MS);
    else speakWithVoices();
  } catch {
    // Without a voice the text on the screen remains.
  }
}

function once(call: () => void): () => void {
  let called = false;
  return () => {
    if (called) return;
    called = true;
    call();
  };
}

function _utter(text: string): void {
  const speech = device();
  if (!speech) return;
  try {
    const utterance = new SpeechSynthesisUtterance(text);
    utterance.rate = 0.95;
    utterance.pitch = 1.05;
    utterance.volume = masterVolume();
    utterance.voice = pickVoice(speech.getVoices());
    utterance.onend = _clearKick;
    utterance.onerror = _clearKick;
    _clearKick();
    speech.speak(utterance);
    keepAwake(speech);
  } catch {
    _clearKick();
  }
}

function pickVoice(voices: readonly SpeechSynthesisVoice[]): SpeechSynthesisVoice | null {
  const friendly = voices.find(
    ({ lang, name }) =>
      /en-(US|GB)/i.test(lang) && /female|samantha|karen|google us|zira/i.test(name),
  );
  return friendly ?? voices.find(({ lang }) => /en/i.test(lang)) ?? null;
}

/** The phone's web view pauses its queue by itself right after an utterance starts. */
function keepAwake(speech: SpeechSynthesis): void {
  let kicks = 0;
  _kickIv = setInterval(() => {
    kicks++;
    try {
      if (speech.speaking) speech.resume();
      const over = kicks >= 3 && !speech.speaking && !speech.pending;
      if (over || kicks >= MOST_KICKS) _clearKick();
    } catch {
      _clearKick();
    }
  }, KICK_MS);
}
