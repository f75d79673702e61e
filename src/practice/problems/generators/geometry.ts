/*
 * Makes geometry problems about rectangle areas, missing angles, volumes and right triangles. Only
 * the area problem depends on difficulty; the others draw from fixed lists or ranges. Volumes are
 * split over three builders, of which makeVolume picks one. Right triangles come from stored
 * triples, so whichever side is hidden has a whole length.
 */
import { pickOne, type Random, wholeBetween } from '../../../shared/random';
import { colorNum } from '../../../shell/ground/hud/problem-digits';
import { equals, line, operator, phrase, question, sum } from '../display-markup';
import type { Generator } from '../problem-record';

const SIDES = [
  [2, 7],
  [2, 14],
  [5, 24],
] as const; // by difficulty
/**
 * All lie below 180, so the missing angle is at least 30 even on a straight line.
 */
const KNOWN_ANGLES = [0, 30, 45, 60, 90, 120, 135, 150] as const;
const BASE_AREAS = [9, 16, 25, 36, 49, 64, 100] as const;
/**
 * The hypotenuse must come last, since makePythagorean takes the three by position. A new row has
 * to satisfy p² + q² = h², as 9 + 16 = 25 does.
 */
const TRIPLES = [
  [3, 4, 5],
  [6, 8, 10],
  [5, 12, 13],
  [9, 12, 15],
  [8, 15, 17],
  [7, 24, 25],
] as const;

export const makeArea: Generator = ({ difficulty, random }) => {
  const [low, high] = SIDES[difficulty];
  const a = wholeBetween(low, high, random);
  const b = wholeBetween(low, high, random);
  return { a, b, ans: a * b, key: `${a}x${b}area`, display: sum(a, '×', b) };
};

/** The missing angle on a straight line or around a point. */
export const makeAngles: Generator = ({ random }) => {
  const a = pickOne<number>(KNOWN_ANGLES, random);
  const b = random() < 0.5 ? 180 : 360;
  const degrees = (angle: number) => `${colorNum(angle)}${operator('°')}`;
  return {
    a,
    b,
    ans: b - a,
    key: `${a}+?${b}`,
    display: `${line(`${degrees(a)} + ?° ${equals()} ${degrees(b)}`)} ${equals('→')}`,
  };
};

/**
 * The third edge travels in result, because the record's a and b hold the other two.
 */
const box = (random: Random) => {
  const a = wholeBetween(2, 8, random);
  const b = wholeBetween(2, 7, random);
  const result = wholeBetween(2, 6, random);
  return {
    a,
    b,
    result,
    ans: a * b * result,
    key: `vol_box${a}_${b}_${result}`,
    display: `${colorNum(a)} × ${colorNum(b)} × ${colorNum(result)} ${equals()}`,
  };
};

/**
 * The base area is given instead of a radius, so pi never enters and the answer stays whole: 25 ×
 * 4 = 100.
 */
const cylinder = (random: Random) => {
  const a = pickOne<number>(BASE_AREAS, random);
  const b = wholeBetween(2, 9, random);
  const text = `Cylinder base ${colorNum(a)} cm² × height ${colorNum(b)}`;
  return {
    a,
    b,
    ans: a * b,
    key: `vol_cyl${a}_${b}`,
    display: `${question(text)} ${equals()}`,
  };
};

const cube = (random: Random) => {
  const a = wholeBetween(2, 7, random);
  return {
    a,
    b: null,
    ans: a ** 3,
    key: `vol_cube${a}`,
    display: `${phrase('Cube side')} ${colorNum(a)}³ ${equals()}`,
  };
};

export const makeVolume: Generator = ({ random }) => pickOne([box, cylinder, cube], random)(random);

/** Asks for any side of a right triangle. The key names only the side asked for. */
export const makePythagorean: Generator = ({ random }) => {
  const [p, q, h] = pickOne(TRIPLES, random);
  const side = pickOne(['c', 'a', 'b'] as const, random);
  // The side asked for keeps its letter and the others show their lengths: asking for a in 3, 4, 5
  // gives a² + 4² = 5².
  const square = (name: string, length: number) =>
    name === side ? `${name}²` : `${colorNum(length)}²`;
  const equation = `${square('a', p)} + ${square('b', q)} = ${square('c', h)}`;
  // Under each side stand the two known lengths and the answer. When a leg is asked for, the
  // hypotenuse takes its place in the record: asking for a in 3, 4, 5 gives a = 5, b = 4 and ans =
  // 3.
  const known = { c: { a: p, b: q, ans: h }, a: { a: h, b: q, ans: p }, b: { a: p, b: h, ans: q } };
  return {
    ...known[side],
    key: `pyth_${side}${known[side].ans}`,
    display: `${line(equation)} → ${side} ${equals()}`,
  };
};
