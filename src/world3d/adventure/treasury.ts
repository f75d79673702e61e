import { $ } from '../../shared/element';
import { joinCoinPool, settleCoins } from '../page/coin-pool';
import { placedCount, townHalls } from './building/kingdom';
import { balanceUnderCap, treasuryCap } from './building/prices';
import { RES } from './wallet';

const OPENING_GOLD = 200;

export const getMaxGold = (): number => treasuryCap(placedCount(), townHalls().length);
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

/** Answers how much of the gain found room. */
export function grantGold(gain: number): number {
  const granted =
    balanceUnderCap(curGold() + Math.trunc(gain || 0), curGold(), getMaxGold()) - curGold();
  setGold(curGold() + granted);
  return granted;
}

export const payGold = (price: { costGold: number }): void => setGold(curGold() - price.costGold);

/**
 * The treasury is the player's one purse. The gold of a saved kingdom counts only when the
 * main view hands over none; a new kingdom starts with at least the opening gold.
 */
export function openTreasury(savedGold: number | undefined): void {
  joinCoinPool({ read: curGold, write: holdGold }, pooled =>
    savedGold === undefined ? Math.max(pooled ?? 0, OPENING_GOLD) : (pooled ?? savedGold),
  );
}
