/** What quick work on the strike pad wins. The adventure fills it in: the village has neither treasury nor regions. */
export const strikePrizes: {
  /** Answers how many of the coins found room. */
  grantGold?: (coins: number) => number;
  grantKnowledge?: (count: number) => unknown;
  skipRegion?: (message: string) => unknown;
} = {};
