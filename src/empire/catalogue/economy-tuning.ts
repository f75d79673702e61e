/** Three knobs for the whole economy: what play earns, what the city costs, what it yields in knowledge. */
export const ECONOMY = { earnRate: 0.6, costRate: 0.75, kpEarnRate: 0.7 } as const;

/** A one-off reward as it is paid. */
export const econGold = (amount: number | undefined): number =>
  Math.round((amount || 0) * ECONOMY.earnRate);

/** A price that is easy to remember. */
const nicePrice = (price: number): number => {
  const step = price < 1000 ? 50 : price < 10_000 ? 100 : 500;
  return Math.round(price / step) * step;
};

export const tunedCost = (cost: number): number => nicePrice(cost * ECONOMY.costRate);
export const tunedCostKP = (cost: number): number => Math.round(cost * ECONOMY.costRate);
export const tunedYieldKP = (perHour: number): number => Math.round(perHour * ECONOMY.kpEarnRate);
