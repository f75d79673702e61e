import { type Random, wholeBetween } from '../../shared/random';

export interface ChestPrize {
  rarity: 'legendary' | 'rare' | 'common';
  icon: string;
  img: string;
  amount: number;
}

/** Rarest first: a draw below `below` wins the row. */
const PRIZES = [
  { below: 0.04, rarity: 'legendary', icon: '⚡', from: 1000, to: 1000 },
  { below: 0.22, rarity: 'rare', icon: '🐲', from: 300, to: 499 },
  { below: 1, rarity: 'common', icon: '💰', from: 50, to: 149 },
] as const;

export function rollPrize(random: Random): ChestPrize {
  const draw = random();
  const { rarity, icon, from, to } = PRIZES.find(({ below }) => draw < below) ?? PRIZES[2];
  const amount = from === to ? from : wholeBetween(from, to, random);
  return { rarity, icon, img: `img/prize_${rarity}.png`, amount };
}
