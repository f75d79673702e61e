import { $ } from '../../shared/element';
import { startPlayer } from '../../shared/sound-gate';
import { onNoWorld } from '../engine/no-world';
import { giveWayToFilm } from '../engine/sound/clips';
import { onHidden } from '../engine/visibility';
import { introIsUp } from './intro-film';

/** Vasilisa's card: her words are in the video. */
export function installMentorPortrait(): void {
  const [card, video] = [$('mentor'), $<HTMLVideoElement>('mentorvid')];
  if (!card || !video) return;
  const close = () => {
    video.pause();
    card.hidden = true;
  };
  $('btn-vasilisa')?.addEventListener('click', () => {
    card.hidden = false;
    video.currentTime = 0;
    startPlayer(video).catch(() => {
      // Then her portrait stays, silent.
    });
  });
  // Nobody talks over her. A film also pauses when it ends.
  video.addEventListener('playing', () => giveWayToFilm(true));
  for (const stop of ['pause', 'error']) {
    video.addEventListener(stop, () => giveWayToFilm(introIsUp()));
  }
  // What these open would lie behind her.
  for (const button of ['mentor-x', 'btn-story', 'bld-btn', 'stat-btn'])
    $(button)?.addEventListener('click', close);
  onHidden(close);
  onNoWorld(close);
}
