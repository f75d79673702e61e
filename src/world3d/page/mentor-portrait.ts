import { $ } from '../../shared/element';
import { onHidden } from '../engine/visibility';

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
    video.play().catch(() => {
      // Then her portrait stays, silent.
    });
  });
  $('mentor-x')?.addEventListener('click', close);
  onHidden(close);
}
