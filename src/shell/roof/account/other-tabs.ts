import { startAnew } from '../../../platform/open-page';
import { COIN_POOL, readCoinPool } from '../../../shared/coin-pool';
import { updateHUD } from '../../ground/hud/hud';
import { state } from '../../ground/state/player-state';
import {
  followRecord,
  isChangedElsewhere,
  loadMastery,
  MASTERY_KEY,
  readPlayer,
  stopSaving,
  takeCoins,
} from '../../ground/state/save';
import { showPlayerAnew } from './show-player';

/** All tabs share one store. Each takes over what another has saved, so that none writes an older game back. */
export function followOtherTabs(): void {
  window.addEventListener('storage', ({ key }) => {
    followStore();
    if (key === MASTERY_KEY && state.name) loadMastery();
    if (key === COIN_POOL) followCoins();
  });
  // A page that slept has heard of nothing. It catches up before anybody else learns that it is back.
  let poolAtLeaving = readCoinPool();
  const catchUp = () => {
    followStore();
    if (!document.hidden && readCoinPool() !== poolAtLeaving) followCoins();
  };
  window.addEventListener('visibilitychange', catchUp, { capture: true });
  // This one hears of it last, when the page has saved.
  window.addEventListener('visibilitychange', () => (poolAtLeaving = readCoinPool()));
  window.addEventListener('pageshow', ({ persisted }) => {
    if (!persisted) return;
    followStore();
    followCoins();
  });
}

export function followStore(): void {
  if (!isChangedElsewhere()) return;
  const stored = readPlayer();
  if (stored && isSamePlayer(stored)) {
    followRecord(stored);
    showPlayerAnew();
  } else if (state.name || stored?.name) {
    stopSaving();
    void startAnew();
  }
}

/** A sign-in keeps the code, but moves the game to another cloud key. */
const isSamePlayer = ({ playerCode = '', googleEmail = '' }: Record<string, unknown>): boolean =>
  playerCode === state.playerCode && googleEmail === state.googleEmail;

/** The 3D world of another tab changes the balance, and nothing else. */
function followCoins(): void {
  if (!state.name) return;
  takeCoins();
  updateHUD();
}
