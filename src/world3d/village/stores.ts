import { $ } from '../../shared/element';
import { joinCoinPool, settleCoins } from '../page/coin-pool';

/** By the counter that shows each. Only the gold outlives the page, in the coin pool. */
export const stores = { 'r-food': 40, 'r-gold': 120, 'r-knowledge': 0, 'r-lvl': 1 };

export type Store = keyof typeof stores;

function hold(store: Store, amount: number): void {
  stores[store] = amount;
  $(store)?.replaceChildren(String(amount));
}

export function gain(store: Store, amount: number): void {
  hold(store, stores[store] + amount);
  settleCoins();
}

export function openStores(): void {
  // The farm pays in bread, so here the food is counted where a child can see it.
  const food = $('r-food')?.parentElement;
  food?.removeAttribute('hidden');
  food?.querySelector('i')?.replaceChildren('🥖');
  joinCoinPool(
    { read: () => stores['r-gold'], write: coins => hold('r-gold', coins) },
    pooled => pooled ?? stores['r-gold'],
  );
}
