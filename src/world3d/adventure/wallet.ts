import { $ } from '../../shared/element';
import type { LootKind } from './adventure-state';

export interface Wallet {
  wood: number;
  food: number;
  /** Changed only through the treasury, which knows the cap. */
  gold: number;
  stone: number;
  knowledge: number;
  /** The same count as `knowledge`, under the name that the save uses. */
  know: number;
}

export const RES: Wallet = {
  wood: 0,
  food: 0,
  gold: 200,
  stone: 0,
  knowledge: 0,
  get know() {
    return this.knowledge;
  },
  set know(count) {
    this.knowledge = count;
  },
};

export const RMETA = {
  wood: { emo: '🪵', hud: 'r-wood', noun: 'logs', col: 0xffd23d },
  food: { emo: '🍓', hud: 'r-food', noun: 'berries', col: 0xff7aa0 },
  stone: { emo: '🪨', hud: 'r-stone', noun: 'stones', col: 0xcfd2d6 },
  gold: { emo: '🪙', hud: 'r-gold', noun: 'coins', col: 0xffd23d },
} as const satisfies Record<LootKind, unknown>;

const COUNTED = ['wood', 'food', 'gold', 'stone', 'knowledge'] as const;

export function drawCounters(): void {
  for (const kind of COUNTED) {
    const counter = $(`r-${kind}`);
    if (counter) counter.textContent = String(RES[kind]);
  }
}

/** Adds to a count, or with a negative amount takes from it, and shows the result. */
export function gain(kind: Exclude<(typeof COUNTED)[number], 'gold'>, amount: number): void {
  RES[kind] = Math.max(0, RES[kind] + amount);
  drawCounters();
}
