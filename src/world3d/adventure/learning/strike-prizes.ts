/** What quick work on the strike pad wins. The adventure fills it in: the village has neither treasury nor regions. */
export const strikePrizes: {
  grantGold?: (coins: number) => unknown;
  skipRegion?: (message: string) => unknown;
} = {};
