import { $ } from '../../shared/element';
import { joinCoinPool, settleCoins, tradeCoins } from '../page/coin-pool';
import { hallLevels, placedCount } from './building/kingdom';
import { balanceUnderCap, treasuryCap } from './building/prices';
import { saveAdv } from './save-request';
import { RES } from './wallet';

const OPENING_GOLD = 200;

export const getMaxGold = (): number => treasuryCap(placedCount(), hallLevels());
export const curGold = (): number => Math.trunc(RES.gold);
export const treasuryIsFull = (): boolean => curGold() >= getMaxGold();
export const goldAfford = (price: { costGold: number }): boolean => curGold() >= price.costGold;

export function showGold(): void {
  const figure = $('r-gold');
  if (!figure) return;
  figure.textContent = String(curGold());
  figure.parentElement?.classList.toggle('gold-full', treasuryIsFull());
}

/** Takes a balance as it is, whatever the cap. */
export function holdGold(coins: number): void {
  RES.gold = coins;
  showGold();
}

export function setGold(gold: number): void {
  holdGold(balanceUnderCap(gold || 0, curGold(), getMaxGold()));
  settleCoins();
}

const roomFor = (gain: number): number =>
  balanceUnderCap(curGold() + Math.trunc(gain || 0), curGold(), getMaxGold()) - curGold();

/** Answers how much of the gain found room. */
export function grantGold(gain: number): number {
  const granted = roomFor(gain);
  setGold(curGold() + granted);
  return granted;
}

/** Pays for something that the next save will hold. */
export const payGold = (price: { costGold: number }): void => tradeCoins(-price.costGold);

/** Gives back for something that the next save will no longer hold. Answers how much found room. */
export function refundGold(refund: number): number {
  const granted = roomFor(refund);
  tradeCoins(granted);
  return granted;
}

/**
 * The treasury is the player's one purse. The gold of a saved kingdom counts only when the
 * main view hands over none; a new kingdom starts with at least the opening gold.
 */
export function openTreasury(savedGold: number | undefined): void {
  joinCoinPool(
    { read: curGold, write: holdGold, save: saveAdv },
    pooled => pooled ?? savedGold ?? 0,
  );
  if (savedGold === undefined) tradeCoins(Math.max(0, OPENING_GOLD - curGold()));
}
