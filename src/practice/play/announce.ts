import { $ } from '../../shared/element';

/** Tells a screen reader what has just changed on the game screen. */
export function announce(text: string): void {
  const news = $('game-news');
  if (news) news.textContent = text;
}
