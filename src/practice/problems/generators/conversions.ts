import { pickOne, type Random } from '../../../shared/random';
import { colorNum } from '../../../shell/ground/hud/problem-digits';
import { equals, line, question } from '../display-markup';
import type { Generator } from '../problem-record';

const SPEEDS = [40, 50, 60, 70, 80, 100, 120] as const;
const HOURS = [2, 3, 4, 5, 6] as const;
const METRIC = [
  { amount: 1, factor: 1000, from: 'km', to: 'm' },
  { amount: 2, factor: 1000, from: 'km', to: 'm' },
  { amount: 5, factor: 1000, from: 'km', to: 'm' },
  { amount: 3, factor: 100, from: 'm', to: 'cm' },
  { amount: 4, factor: 100, from: 'm', to: 'cm' },
  { amount: 2, factor: 1000, from: 'kg', to: 'g' },
  { amount: 5, factor: 1000, from: 'kg', to: 'g' },
  { amount: 3, factor: 1000, from: 'L', to: 'mL' },
] as const;
/** The hours divide the distance. */
const JOURNEYS = [
  [120, 2],
  [120, 3],
  [120, 4],
  [120, 6],
  [150, 3],
  [150, 5],
  [200, 4],
  [200, 5],
  [240, 4],
  [300, 5],
  [300, 6],
] as const;
const RECIPES = [
  { servings: 4, wanted: 8, grams: 200 },
  { servings: 4, wanted: 12, grams: 100 },
  { servings: 2, wanted: 6, grams: 150 },
  { servings: 3, wanted: 9, grams: 200 },
  { servings: 4, wanted: 16, grams: 50 },
  { servings: 5, wanted: 10, grams: 300 },
] as const;

const distance = (random: Random) => {
  const speed = pickOne<number>(SPEEDS, random);
  const hours = pickOne<number>(HOURS, random);
  return {
    a: speed,
    b: hours,
    ans: speed * hours,
    key: `drt${speed}_${hours}`,
    display: line(`${colorNum(speed)} km/h × ${colorNum(hours)} h ${equals()} ? km`),
  };
};

const metric = (random: Random) => {
  const { amount, factor, from, to } = pickOne(METRIC, random);
  return {
    a: amount,
    b: factor,
    ans: amount * factor,
    key: `conv_${amount}${from}`,
    display: `${line(`${colorNum(amount)} ${from} = ? ${to}`)} ${equals()}`,
  };
};

const speed = (random: Random) => {
  const [km, hours] = pickOne(JOURNEYS, random);
  return {
    a: km,
    b: hours,
    ans: km / hours,
    key: `speed_${km}_${hours}`,
    display: `${line(`${colorNum(km)} km ÷ ${colorNum(hours)} h = ? km/h`)} ${equals()}`,
  };
};

const recipe = (random: Random) => {
  const { servings, wanted, grams } = pickOne(RECIPES, random);
  const scale = wanted / servings;
  const known = `${colorNum(grams)}g for ${colorNum(servings)}`;
  return {
    a: grams,
    b: scale,
    ans: grams * scale,
    key: `recipe_${grams}_${servings}to${wanted}`,
    display: question(`${known} → ${colorNum(wanted)} servings ${equals()} ?g`),
  };
};

export const makeConversion: Generator = ({ random }) =>
  pickOne([distance, metric, speed, recipe], random)(random);
