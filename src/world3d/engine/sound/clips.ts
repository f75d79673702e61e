import { fetchFile } from '../../../shared/file-line';
import {
  loudnessOf,
  setLoudness,
  startPlayer,
  takePlayer,
  wakeOutput,
} from '../../../shared/sound-gate';
import { isShown, onHidden, onShown } from '../visibility';

/** Browsers call a file stalled after 3 s without a part, which a slow line often needs. */
const LONGEST_PAUSE_MS = 20_000;

const playing = new Set<HTMLMediaElement>();
const fades = new WeakMap<HTMLMediaElement, number>();
/** Loops whose file is asked for anew. */
const returning = new WeakSet<HTMLMediaElement>();
let filmRuns = false;

const mayBeHeard = () => isShown() && !filmRuns;

/** Nothing is downloaded until it is played. */
export function makeClip(address: string, volume = 1, loop = false): HTMLAudioElement {
  const clip = Object.assign(takePlayer(address), { preload: 'none', loop });
  setLoudness(clip, volume);
  return clip;
}

/** A loop that a bad line has silenced goes on by itself; all else is asked for at its next turn. */
async function bringBack(clip: HTMLMediaElement): Promise<void> {
  const address = clip.src;
  if (returning.has(clip) || address.startsWith('blob:')) return;
  returning.add(clip);
  let isBack = false;
  clip.addEventListener('progress', () => (isBack = true), { once: true });
  const file = await fetchFile(address);
  returning.delete(clip);
  if (!file || isBack || clip.src !== address) return;
  const { currentTime } = clip;
  clip.src = URL.createObjectURL(file);
  clip.currentTime = currentTime;
  goOn();
}

const onError = ({ target }: Event) => bringBack(target as HTMLMediaElement);

function onStalled({ target }: Event): void {
  const timer = setTimeout(bringBack, LONGEST_PAUSE_MS, target);
  target?.addEventListener('progress', () => clearTimeout(timer), { once: true });
}

function start(clip: HTMLMediaElement): void {
  wakeOutput();
  if (clip.loop) {
    clip.addEventListener('error', onError);
    clip.addEventListener('stalled', onStalled);
  }
  // Refused before the first gesture and for a missing file; the game goes on in silence.
  startPlayer(clip).catch(() => {});
}

/** Play every sound of the view with this: a hidden view is then silent, and its loops come back. */
export function playClip(clip: HTMLMediaElement): void {
  for (const earlier of playing) {
    if (!earlier.loop && (earlier.ended || earlier.error)) playing.delete(earlier);
  }
  if (mayBeHeard() || clip.loop) playing.add(clip);
  if (mayBeHeard()) start(clip);
}

export function pauseClip(clip: HTMLMediaElement): void {
  playing.delete(clip);
  clip.pause();
}

/** The newest fade of a clip ends an older one, so a sound that was switched off stays off. */
export function fadeClip(
  clip: HTMLMediaElement,
  level: number,
  ms: number,
  onDone?: () => void,
): void {
  cancelAnimationFrame(fades.get(clip) ?? 0);
  const from = loudnessOf(clip);
  const startMs = performance.now();
  const step = () => {
    const done = ms > 0 ? Math.min(1, (performance.now() - startMs) / ms) : 1;
    setLoudness(clip, Math.max(0, Math.min(1, from + (level - from) * done)));
    if (done < 1) fades.set(clip, requestAnimationFrame(step));
    else onDone?.();
  };
  step();
}

/** Loops wait; what is heard only once is over. */
function fallSilent(): void {
  for (const clip of playing) {
    if (clip.loop) clip.pause();
    else pauseClip(clip);
  }
}

/** Also after a call, which silences a phone's loops without a word to us. */
export function goOn(): void {
  if (!mayBeHeard()) return;
  for (const clip of playing) if (clip.paused && clip.loop) start(clip);
}

/** A film brings its own music and voices. */
export function giveWayToFilm(runs: boolean): void {
  filmRuns = runs;
  if (runs) fallSilent();
  else goOn();
}

export function silenceWhileHidden(): void {
  onHidden(fallSilent);
  onShown(goOn);
}
