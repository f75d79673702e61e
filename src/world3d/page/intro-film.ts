import { $ } from '../../shared/element';
import { readStored, writeStored } from '../../shared/stored';
import { giveWayToFilm } from '../engine/sound/clips';
import { onHidden } from '../engine/visibility';

const SEEN_KEY = 'hasSeenIntro';
const FADE_MS = 650;

let fading: ReturnType<typeof setTimeout> | undefined;

const film = () => $<HTMLVideoElement>('introvid');

export const introIsUp = (): boolean => $('intro')?.classList.contains('hide') === false;

/** Also answers a film that is missing or broken: the world is never held behind it. */
export function finishIntro(): void {
  const layer = $('intro');
  if (!layer || !introIsUp()) return;
  writeStored(SEEN_KEY, 'true');
  film()?.pause();
  giveWayToFilm(false);
  layer.classList.add('hide');
  fading = setTimeout(() => (layer.style.display = 'none'), FADE_MS);
}

async function playMuted(video: HTMLVideoElement): Promise<void> {
  // A start is also refused when the player has skipped the film meanwhile.
  if (!introIsUp()) return;
  video.muted = true;
  addEventListener('pointerdown', () => (video.muted = false), { once: true, capture: true });
  await video.play();
}

function playIntro(layer: HTMLElement, video: HTMLVideoElement): void {
  clearTimeout(fading);
  giveWayToFilm(true);
  layer.style.display = '';
  layer.classList.remove('hide');
  $('intro-ovl')?.classList.add('gone');
  $('intro-skip')?.removeAttribute('hidden');
  video.currentTime = 0;
  video.muted = false;
  video
    .play()
    .catch(() => playMuted(video))
    .catch(finishIntro);
}

/** The film plays on the first visit, and again from the Story button. */
export function installIntro(): void {
  const [layer, video] = [$('intro'), film()];
  if (!layer || !video) return;
  video.addEventListener('ended', finishIntro);
  video.addEventListener('error', finishIntro);
  $('intro-skip')?.addEventListener('click', finishIntro);
  $('btn-story')?.addEventListener('click', () => playIntro(layer, video));
  onHidden(finishIntro);

  if (readStored(SEEN_KEY) !== 'true') playIntro(layer, video);
  else {
    layer.classList.add('hide');
    layer.style.display = 'none';
  }
}
