import { openPage } from '../../../platform/open-page';
import { $ } from '../../../shared/element';
import { readStored } from '../../../shared/stored';
import { catchSecondTap } from '../../../shared/tap-shield';
import { clearToasts } from '../hud/toasts';
import { view } from '../view';

/** The screens with the top bar and the bottom navigation. `battle` is a tab without a screen of its own. */
export const RUV_HUB_SCREENS = new Set([
  'worldmap',
  'empire',
  'shop',
  'stats',
  'leaderboard',
  'battle',
]);

/** No banner lies over a screen on which the player is at play. */
const PLAY_SCREENS = new Set(['game', 'arcade', 'arcade-game']);

const TAB_OF_SCREEN: Record<string, string> = {
  empire: 'empire',
  worldmap: 'study',
  battle: 'battle',
  shop: 'shop',
  stats: 'profile',
  leaderboard: 'profile',
};

export function showScreen(name: string): void {
  if (name === 'empire' && readStored('zq_empire3d') === '1') {
    void openPage('empire-3d.html');
    return;
  }
  catchSecondTap();
  for (const screen of document.querySelectorAll('.screen')) screen.classList.remove('active');
  $(`screen-${name}`)?.classList.add('active');

  tellModules(name);
  removeMentorCards();
  stopNarration();
  // The lesson on a problem ends where the problem is left.
  if (name !== 'game' && $('help-panel')?.classList.contains('open')) view.closeHelpPanel?.();
  clearToasts();
  showChrome(name);
  $('app')?.scrollTo(0, 0);
  _syncNavActive(name);
  followWithFocus(name);
}

/**
 * Whoever listens or plays by keyboard goes on at the head of the new screen, not
 * where a button of the old one has vanished. On the game screen the problem is its head.
 */
function followWithFocus(name: string): void {
  const screen = $(`screen-${name}`);
  const focused = document.activeElement;
  const stays = focused !== document.body && !focused?.closest('.screen:not(.active), .hide-nav');
  if (!screen || stays) return;
  const head = screen.querySelector<HTMLElement>('h1:not(#game-title), [role="math"]') ?? screen;
  head.tabIndex = -1;
  head.focus({ preventScroll: true });
}

/** The screen on view; before the first one, the one that a new player will see. */
export const getActiveScreen = (): string =>
  document.querySelector('.screen.active')?.id.replace('screen-', '') ?? 'welcome';

/** Highlights the tab that a screen belongs to, if any. */
export const _syncNavActive = (screen: string): void => highlightTab(TAB_OF_SCREEN[screen]);

export function highlightTab(tab: string | undefined): void {
  for (const button of document.querySelectorAll('.ruv-nav-btn')) {
    const current = button.id === `nav-${tab}`;
    button.classList.toggle('active', current);
    if (current) button.setAttribute('aria-current', 'page');
    else button.removeAttribute('aria-current');
  }
}

function tellModules(name: string): void {
  guarded(() => view.FBA?.screen(name));
  guarded(() => {
    if (name !== 'welcome') return view.Avatar3D?.pause();
    view.Avatar3D?.mount();
    view.Avatar3D?.resume();
  });
  guarded(() => (PLAY_SCREENS.has(name) ? view.API?.hideBanner() : view.API?.showBanner()));
}

export function removeMentorCards(): void {
  guarded(() => view.Mentor?.dismiss());
  $('mentor-popup')?.remove();
  $('mentor-intro-modal')?.remove();
}

/** Every voice falls silent; the music plays on. */
function stopNarration(): void {
  guarded(() => speechSynthesis.cancel());
  guarded(() => view.MegaVoice?.stop());
  guarded(() => view.Voice?._stopAll());
  guarded(() => view.EquationEngine?.stop());
}

function showChrome(name: string): void {
  const hidden = !RUV_HUB_SCREENS.has(name);
  $('ruv-topbar')?.classList.toggle('hide-bar', hidden);
  $('ruv-bottom-nav')?.classList.toggle('hide-nav', hidden);
  document.body.classList.toggle('no-topbar', hidden);
  document.body.classList.toggle('empire-active', name === 'empire');
}

/** A module that fails must not keep the player from the next screen. */
function guarded(call: () => void): void {
  try {
    call();
  } catch {
    // The screen changes all the same; modules report their own trouble.
  }
}
