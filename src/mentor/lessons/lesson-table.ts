import type { TaughtMode } from '../../practice/curriculum/worlds';
import {
  algebra,
  exponent,
  logarithm,
  negatives,
  order_of_operations,
  scientific_notation,
  squareroot,
} from './algebra';
import { conversion, finance, statistics } from './everyday';
import type { Lesson } from './lesson';
import { decimal, fraction, percent, ratio } from './parts-of-a-whole';
import { angles, area, graphing, pythagorean, trig, volume } from './shapes';
import { add, add_sub, divide, mixed, multiply, subtract } from './whole-numbers';

/** The lessons by practice mode. */
export const TUTORIALS: Readonly<Record<string, Lesson>> = {
  add,
  subtract,
  add_sub,
  multiply,
  divide,
  mixed,
  fraction,
  decimal,
  percent,
  algebra,
  area,
  squareroot,
  negatives,
  exponent,
  logarithm,
  ratio,
  finance,
  statistics,
  order_of_operations,
  scientific_notation,
  volume,
  pythagorean,
  conversion,
  graphing,
  angles,
  trig,
} satisfies Record<TaughtMode | 'add_sub' | 'mixed', Lesson>;
