import { $ } from '../../shared/element';
import { openAtGesture, startPlayer } from '../../shared/sound-gate';
import { readStored, writeStored } from '../../shared/stored';
import { onNoWorld } from '../engine/no-world';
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

/** Silently where sound has to wait for a gesture. */
function play(video: HTMLVideoElement): void {
  video.muted = false;
  startPlayer(video)
    .catch(() => {
      // A start is also refused when the player has skipped the film meanwhile.
      if (!introIsUp()) return;
      video.muted = true;
      return video.play();
    })
    .catch(finishIntro);
}

function playIntro(layer: HTMLElement, video: HTMLVideoElement): void {
  clearTimeout(fading);
  giveWayToFilm(true);
  layer.style.display = '';
  layer.classList.remove('hide');
  $('intro-ovl')?.classList.add('gone');
  $('intro-skip')?.removeAttribute('hidden');
  video.currentTime = 0;
  play(video);
}

/** The film plays on the first visit, and again from the Story button. */
export function installIntro(): void {
  const [layer, video] = [$('intro'), film()];
  if (!layer || !video) return;
  video.addEventListener('ended', finishIntro);
  video.addEventListener('error', finishIntro);
  $('intro-skip')?.addEventListener('click', finishIntro);
  $('btn-story')?.addEventListener('click', () => playIntro(layer, video));
  openAtGesture(() => introIsUp() && video.muted && play(video));
  onHidden(finishIntro);
  onNoWorld(finishIntro);

  if (readStored(SEEN_KEY) !== 'true') playIntro(layer, video);
  else {
    layer.classList.add('hide');
    layer.style.display = 'none';
  }
}
