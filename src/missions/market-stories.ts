/*
 * Makes the market's word problems about change, profit, discounts and unit prices. Where a result
 * must be positive or whole, the generator picks the result or a part of it first and derives the
 * story's larger numbers from it. The level raises only the count of goods, and the discount
 * ignores it.
 */
import { pickOne, wholeBetween } from '../shared/random';
import type { MissionGenerator } from './mission';

/**
 * All plural, as each follows a count or stands for several goods.
 */
const WARES = ['apples', 'loaves', 'candles', 'jars of honey', 'wool blankets'];

export const makeChange: MissionGenerator = (level, random) => {
  const count = wholeBetween(2, 4 + level, random);
  const price = wholeBetween(2, 6, random);
  const wares = pickOne(WARES, random);
  const answer = pickOne([4, 5, 6, 8, 10], random);
  const cost = count * price;
  // Adding the change to the cost means the traveler has paid enough: 3 wares at 5 gold cost 15,
  // and 8 change makes 23 paid.
  const paid = cost + answer;
  return {
    story: `A traveler buys ${count} ${wares} for ${price} gold each and pays with ${paid} gold. How much change should the merchant give back?`,
    answer,
    hint: `The ${wares} cost ${count} × ${price} = ${cost} gold. The change is what was paid minus the cost: ${paid} − ${cost}.`,
    explain: `${count} × ${price} = ${cost}, and ${paid} − ${cost} = ${answer} gold change.`,
  };
};

export const findProfit: MissionGenerator = (level, random) => {
  const cost = wholeBetween(2, 5, random);
  const gain = wholeBetween(1, 4, random);
  const count = wholeBetween(3, 6 + level, random);
  const wares = pickOne(WARES, random);
  // The gain is at least 1, so the price is above the cost. With cost 3, gain 2 and count 4, the
  // price is 5 and the profit 8.
  const price = cost + gain;
  const answer = gain * count;
  return {
    story: `The merchant buys ${wares} for ${cost} gold each and sells them for ${price} gold each. What is her profit on ${count} of them?`,
    answer,
    hint: `Profit is the gold she gains. On each one it is ${price} − ${cost} = ${gain}. Multiply that by ${count}.`,
    explain: `(${price} − ${cost}) × ${count} = ${answer} gold profit.`,
  };
};

export const takeDiscount: MissionGenerator = (_level, random) => {
  const percent = pickOne([10, 20, 25, 50], random);
  const price = pickOne([20, 40, 60, 80, 100], random);
  // Every listed price is a multiple of 20 and every percentage a multiple of 5, so this is whole:
  // 60 × 25 ÷ 100 = 15. A new entry in either list must keep that.
  const off = (price * percent) / 100;
  const answer = price - off;
  return {
    story: `A warm cloak costs ${price} gold, but today it is ${percent}% off. What is its new price?`,
    answer,
    hint: `${percent}% of ${price} is ${price} × ${percent} ÷ 100 = ${off}. Take that away from ${price}.`,
    explain: `${price} − ${off} = ${answer} gold is the new price.`,
  };
};

export const priceOneSack: MissionGenerator = (level, random) => {
  const sacks = wholeBetween(3, 6 + level, random);
  const answer = wholeBetween(2, 6, random);
  // Multiplying back keeps the division exact: 5 sacks at 4 gold make 20.
  const total = sacks * answer;
  return {
    story: `The miller sells ${sacks} sacks of grain for ${total} gold altogether. Every sack costs the same. What is the fair price for one sack?`,
    answer,
    hint: `Share the gold equally among the sacks: ${total} ÷ ${sacks}.`,
    explain: `${total} ÷ ${sacks} = ${answer} gold per sack.`,
  };
};
