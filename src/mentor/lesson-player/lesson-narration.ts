import { setLoudness, takePlayer } from '../../shared/sound-gate';
import { view } from '../../shell/ground/view';
import { masterVolume } from '../sound/volume';
import { _speak, cancelDeviceSpeech, hasDeviceSpeech } from '../speech/device-speech';
import { narrationIsOn } from '../speech/number-speech';
import { silenceClips } from '../speech/silence';
import { lessonClip } from './lesson-clips';

/** The one clip that may sound. A clip that is no longer it takes no fallback either. */
let _tutAudio: HTMLAudioElement | null = null;

export function _stopTutAudio(): void {
  _tutAudio?.pause();
  _tutAudio = null;
}

/** Silences whatever speaks, the lesson included. */
export function _stopSpeech(): void {
  _stopTutAudio();
  cancelDeviceSpeech();
  silenceClips();
}

const narratorIs = (): 'male' | 'female' => {
  const mentor = view.Mentor?.getSelected().id ?? view.state?.mentor;
  return mentor === 'sofia' ? 'female' : 'male';
};

/** Reads a step aloud: in the mentor's voice, else in the plain one, else by the device's own speech. */
export function _narrateClip(mode: string, step: number, text: string): void {
  _stopSpeech();
  if (view.SoundEngine?.isMuted() || !narrationIsOn()) return;

  const letDeviceSpeak = () => {
    _stopTutAudio();
    if (text && hasDeviceSpeech()) _speak(text);
  };
  try {
    const clip = takePlayer(lessonClip(narratorIs(), mode, step));
    setLoudness(clip, masterVolume());
    _tutAudio = clip;
    let inPlainVoice = false;
    clip.onerror = () => {
      if (_tutAudio !== clip) return;
      if (inPlainVoice) return letDeviceSpeak();
      inPlainVoice = true;
      clip.src = lessonClip('plain', mode, step);
      clip.play().catch(() => {});
    };
    clip.play().catch((refusal: unknown) => {
      // A missing file is refused too, but it has reported its failure above.
      if (_tutAudio === clip && !inPlainVoice && !isLoadFailure(refusal)) letDeviceSpeak();
    });
  } catch {
    letDeviceSpeak();
  }
}

const isLoadFailure = (refusal: unknown): boolean =>
  refusal instanceof Error && ['NotSupportedError', 'AbortError'].includes(refusal.name);
