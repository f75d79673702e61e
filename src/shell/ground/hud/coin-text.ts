const STEPS = [
  { size: 1_000_000, letter: 'M' },
  { size: 1_000, letter: 'K' },
] as const;

/** A coin amount as the game writes it everywhere: 999, 1.2K, 1.5M. */
export function formatCoins(amount: number | undefined): string {
  const coins = Math.floor(amount || 0);
  const step = STEPS.find(row => coins >= row.size);
  if (!step) return String(coins);
  // Whole tenths keep halves exact: 1150 is 1.2K, where toFixed gives 1.1K.
  return Math.round(coins / (step.size / 10)) / 10 + step.letter;
}

/** Markup of the coin picture with the amount behind it. */
export const coinHtml = (amount: number, sizePx = 18): string =>
  `<img class="ci" src="img/ui/acoin.png" alt="" width="${sizePx}" height="${sizePx}" loading="lazy">` +
  `<span class="coin-amt">${formatCoins(amount)}</span>`;

/** For texts that cannot hold a picture. */
export const coinText = (amount: number): string => `⊛ ${formatCoins(amount)}`;
