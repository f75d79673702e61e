/*
 * Makes money problems: a tip, the saving from a discount, simple interest, a sale price and a
 * price with tax. makeFinance picks one of the five builders and hands it the same random.
 * Difficulty is not read, so the numbers are alike on every level. Shares of an amount go through
 * percentOf, which rounds; the builders either pass its rounding flag on or draw from numbers that
 * need no rounding.
 */
import { pickOne, type Random } from '../../../shared/random';
import { colorNum } from '../../../shell/ground/hud/problem-digits';
import { equals, line, question } from '../display-markup';
import type { Generator } from '../problem-record';
import { percentOf } from './percent-and-ratio';

/**
 * Not every pair comes out whole: 10% of 25 is 2.5, which percentOf turns into 3 and marks as
 * rounded.
 */
const BILLS = [20, 25, 30, 40, 50, 60, 80, 100] as const;
const TIP_PERCENTS = [10, 15, 20, 25] as const;
const PRICES = [20, 40, 50, 80, 100, 120, 200] as const;
/**
 * Multiples of 20, so every discount below takes off a whole amount. salePrice relies on this,
 * because it keeps only the ans of percentOf and drops the rounding flag; a price of 50 at 25%
 * would lose 12.5.
 */
const SALE_PRICES = [40, 60, 80, 100, 120, 160, 200] as const;
const DISCOUNT_PERCENTS = [10, 20, 25, 50] as const;
/** Chosen so that interest and taxes come out whole. */
const LOANS = [
  { principal: 100, rate: 5, years: 2 },
  { principal: 200, rate: 5, years: 3 },
  { principal: 500, rate: 4, years: 2 },
  { principal: 1000, rate: 3, years: 2 },
  { principal: 200, rate: 10, years: 1 },
  { principal: 500, rate: 6, years: 2 },
  { principal: 100, rate: 10, years: 3 },
] as const;
/**
 * taxedPrice drops the rounding flag too, so a new pair must give a whole tax, as 25% of 40 gives
 * 10.
 */
const TAXED_PRICES = [
  { price: 10, percent: 10 },
  { price: 20, percent: 5 },
  { price: 40, percent: 25 },
  { price: 50, percent: 10 },
  { price: 100, percent: 8 },
  { price: 25, percent: 20 },
  { price: 80, percent: 25 },
] as const;

const dollars = (amount: number) => `$${colorNum(amount)}`;
const percentText = (percent: number) => `${colorNum(percent)}%`;
/** The answer blank follows the dollar sign. */
const inDollars = `${equals()} $`;

const tip = (random: Random) => {
  const bill = pickOne<number>(BILLS, random);
  const percent = pickOne<number>(TIP_PERCENTS, random);
  // The spread brings ans, and isRounded where the share is not whole. Here a is the amount and b
  // the percentage, while percentOf takes the percentage first.
  return {
    a: bill,
    b: percent,
    ...percentOf(percent, bill),
    key: `tip${bill}_${percent}`,
    display: `${line(`${percentText(percent)} tip on ${dollars(bill)}`)} = $${equals('')}`,
  };
};

const discount = (random: Random) => {
  const price = pickOne<number>(PRICES, random);
  const percent = pickOne<number>(DISCOUNT_PERCENTS, random);
  return {
    a: price,
    b: percent,
    ...percentOf(percent, price),
    key: `disc${price}_${percent}`,
    display: `${line(`${percentText(percent)} off ${dollars(price)} saves`)} $${equals('')}`,
  };
};

const interest = (random: Random) => {
  const { principal, rate, years } = pickOne(LOANS, random);
  const terms = `${dollars(principal)} at ${percentText(rate)} for ${colorNum(years)} yr`;
  // The answer is the interest alone, without the principal: 200 at 5% for 3 years gives 200 * 5 *
  // 3 / 100 = 30. The years travel in result, as a and b are taken.
  return {
    a: principal,
    b: rate,
    result: years,
    ans: (principal * rate * years) / 100,
    key: `si${principal}r${rate}t${years}`,
    display: `${question(`Interest: ${terms}`)} ${inDollars}`,
  };
};

const salePrice = (random: Random) => {
  const price = pickOne<number>(SALE_PRICES, random);
  const percent = pickOne<number>(DISCOUNT_PERCENTS, random);
  return {
    a: price,
    b: percent,
    ans: price - percentOf(percent, price).ans,
    key: `sale${price}_${percent}`,
    display: `${line(`${dollars(price)} − ${percentText(percent)} off`)} ${inDollars}`,
  };
};

const taxedPrice = (random: Random) => {
  const { price, percent } = pickOne(TAXED_PRICES, random);
  return {
    a: price,
    b: percent,
    ans: price + percentOf(percent, price).ans,
    key: `tax${price}_${percent}`,
    display: `${line(`${dollars(price)} + ${percentText(percent)} tax`)} ${inDollars}`,
  };
};

export const makeFinance: Generator = ({ random }) =>
  pickOne([tip, discount, interest, salePrice, taxedPrice], random)(random);
