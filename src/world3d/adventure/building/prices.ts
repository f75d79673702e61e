import type { PlacementDefinition } from './placement-definition';

type Priced = { def: Pick<PlacementDefinition, 'costGold' | 'productionRate'>; level: number };

/** `hallLevels` is the sum of the town halls' levels. */
export const treasuryCap = (placed: number, hallLevels: number): number =>
  1000 + 300 * placed + 1500 * hallLevels;

/** The cap stops a balance from growing; it never takes away what the player brought along. */
export const balanceUnderCap = (wanted: number, held: number, cap: number): number =>
  Math.max(0, Math.min(Math.trunc(wanted), Math.max(cap, held)));

/** What one of a minute's twelve payments brings. */
export const incomePayment = (goldPerMin: number): number =>
  goldPerMin > 0 ? Math.max(1, Math.round(goldPerMin / 12)) : 0;

/** The price of leaving the present level. */
export const upgradeCost = ({ def, level }: Priced): number =>
  Math.round(def.costGold * 1.7 ** level);

export const incomeAtLevel = ({ def, level }: Priced): number =>
  Math.round(def.productionRate * (1 + 0.6 * (level - 1)));

export const demolitionRefund = (costGold: number): number => Math.round(costGold / 2);

export const buildDur = (def: Pick<PlacementDefinition, 'foot' | 'cost'>): number =>
  Math.min(14, 2 + def.foot * 0.7 + 0.3 * def.cost.gold);
