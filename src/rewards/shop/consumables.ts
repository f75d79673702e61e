/*
 * Describes the goods that the shop sells over and over, each with its price, its limit and its
 * effect on the player. `soldOut` tells whether another one may be bought; `take` checks neither
 * that nor the coins, so the buyer asks first and deducts the price itself. The chest is plain
 * data without these methods.
 */
import { coinText } from '../../shell/ground/hud/coin-text';
import type { PlayerState } from '../../shell/ground/state/player-state';

export interface Consumable {
  name: string;
  icon: string;
  desc: string;
  price: number;
  /** Stands in place of the price while nobody can buy another one. */
  soldOut(player: PlayerState, now: number): string | null;
  soldOutToast: string;
  stock(player: PlayerState, now: number): string;
  take(player: PlayerState, now: number): void;
  thanks(player: PlayerState): string;
  particles: number;
}

const MOST_FREEZES = 3;
const MOST_SCROLLS = 5;
const RUSH_ANSWERS = 20;
const RUSH_MS = 60 * 60 * 1000;

/**
 * The moment of expiry no longer counts: with `goldRushExpiry` equal to `now`, a new flask can be
 * bought.
 */
const isRushing = (player: PlayerState, now: number) => player.goldRushExpiry > now;

export const STREAK_FREEZE: Consumable = {
  name: 'Streak Freeze',
  icon: '❄️',
  desc: 'Saves your login streak if you miss a day',
  price: 750,
  soldOut: player => (player.streakFreezes >= MOST_FREEZES ? 'FULL' : null),
  soldOutToast: `MAX FREEZES HELD (${MOST_FREEZES})!`,
  stock: player => `Stock: ${player.streakFreezes}/${MOST_FREEZES}`,
  take(player) {
    player.streakFreezes += 1;
  },
  // Has to run after `take`, so that the count includes the new freeze: one held before reads 2/3.
  thanks: player => `❄️ STREAK FREEZE ACQUIRED! (${player.streakFreezes}/${MOST_FREEZES})`,
  particles: 20,
};

export const COIN_RUSH: Consumable = {
  name: 'Coin Rush Flask',
  icon: '⚗️',
  desc: `2× A+ Coins on your next ${RUSH_ANSWERS} answers`,
  price: 500,
  // The lower bound keeps a count below zero from being shown.
  soldOut: (player, now) =>
    isRushing(player, now) ? `ACTIVE (${Math.max(0, player.goldRushAnswers)} left)` : null,
  soldOutToast: 'GOLD RUSH ALREADY ACTIVE!',
  stock: (player, now) => (isRushing(player, now) ? '🟡 Running' : 'Ready'),
  take(player, now) {
    // Time and answers are set anew, not added up: 3 answers left from an expired rush become 20,
    // not 23.
    player.goldRushExpiry = now + RUSH_MS;
    player.goldRushAnswers = RUSH_ANSWERS;
    player.goldRushUsed += 1;
  },
  thanks: () => `⚗️ COIN RUSH ACTIVE! 2× A+ COINS for ${RUSH_ANSWERS} answers!`,
  particles: 25,
};

export const HINT_SCROLL: Consumable = {
  name: 'Hint Scroll',
  icon: '📜',
  desc: 'Reveals the answer once — use wisely',
  price: 250,
  soldOut: player => (player.hintScrolls >= MOST_SCROLLS ? 'FULL' : null),
  soldOutToast: `MAX SCROLLS HELD (${MOST_SCROLLS})!`,
  stock: player => `Stock: ${player.hintScrolls}/${MOST_SCROLLS}`,
  take(player) {
    player.hintScrolls += 1;
  },
  thanks: player => `📜 HINT SCROLL ACQUIRED! (${player.hintScrolls}/${MOST_SCROLLS})`,
  particles: 15,
};

/** Not a consumable to hold: it opens at once. */
export const MYSTERY_CHEST = {
  name: 'Mystery Chest',
  icon: '🎁',
  desc: `Contains ${coinText(50)}–${coinText(1000)}. It may be legendary!`,
  price: 300,
  stock: '∞ Available',
} as const;
