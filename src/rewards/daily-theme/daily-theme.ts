import { html, render } from 'lit-html';
import { WORLDS } from '../../practice/curriculum/worlds';
import { $ } from '../../shared/element';
import { run } from '../../shell/ground/state/run-variables';
import { bonusPercent, type DailyTheme, earnsBonus, getDailyTheme } from './theme-of-day';

const tabNames = (theme: DailyTheme): string =>
  WORLDS.flatMap(world => world.modes)
    .filter(({ id }) => earnsBonus(theme, id))
    .map(({ label }) => label.replace(' ', '\u00a0'))
    .join(' or ');

/** Draws today's theme on the world map. */
export function renderDailyThemeBadge(): void {
  const badge = $('daily-theme-badge');
  if (!badge) return;
  const theme = getDailyTheme();
  badge.hidden = false;
  badge.style.setProperty('--c', theme.color);
  render(
    html`<span class="medal">${theme.emoji}</span><b>${theme.name}</b>
      <small>Play ${tabNames(theme)} for bonus gold</small><em>+${bonusPercent(theme)}% 💰</em>`,
    badge,
  );
}

/** Shows the theme on the game screen while its own mode is practised, and hides it otherwise. */
export function _showGameThemeBar(mode: string): void {
  const bar = $('game-theme-bar');
  if (!bar) return;
  const theme = getDailyTheme();
  // A drill pays nothing.
  bar.hidden = run.drillActive || !earnsBonus(theme, mode);
  if (bar.hidden) return;
  bar.style.setProperty('--c', theme.color);
  render(html`${theme.emoji} ${theme.name} · <b>+${bonusPercent(theme)}% GOLD</b>`, bar);
}
