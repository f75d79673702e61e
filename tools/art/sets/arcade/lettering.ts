/*
 * Writes digits and signs as raised lettering made of round-ended bars. `lettering` looks up the
 * strokes of each character, joins neighbouring points with `bar`, sets the characters 1.05 apart
 * and scales the finished row to the wanted height. A character without an entry in STROKES makes
 * the call throw.
 */
import type { Colour } from '../../palette';
import { Geometry } from '../../shapes/geometry';
import { arc, plate } from '../../shapes/joinery';

type Stroke = number[][];

const dot = (y: number): Stroke => [
  [-0.02, y],
  [0.02, y],
];
/**
 * Takes x and y in turn, so the count of values must be even: line(-0.3, 0, 0.3, 0) gives [-0.3,
 * 0] and [0.3, 0].
 */
const line = (...values: number[]): Stroke =>
  values.flatMap((x, i) => (i % 2 ? [] : [[x, values[i + 1]]]));

/** The ways of a pen, for signs one unit high round the origin. */
const STROKES: Record<string, () => Stroke[]> = {
  1: () => [line(-0.2, 0.3, 0.05, 0.5, 0.05, -0.5)],
  // Arc and base form one stroke, so the slanting bar between them comes from joining the arc's
  // last point to [-0.28, -0.5].
  2: () => [[...arc([0, 0.22], 0.28, 165, -35, 12), ...line(-0.28, -0.5, 0.3, -0.5)]],
  3: () => [arc([0, 0.26], 0.26, 150, -90, 12, 0.24), arc([0, -0.24], 0.29, 90, -150, 12, 0.26)],
  4: () => [line(0.17, -0.5, 0.17, 0.5, -0.32, -0.2, 0.34, -0.2)],
  5: () => [[...line(0.25, 0.5, -0.19, 0.5), ...arc([-0.01, -0.19], 0.31, 130, -145, 14)]],
  6: () => [arc([0, -0.2], 0.3, 0, 360, 18), line(0.13, 0.5, -0.26, -0.05)],
  '+': () => [line(-0.3, 0, 0.3, 0), line(0, -0.3, 0, 0.3)],
  '−': () => [line(-0.3, 0, 0.3, 0)],
  '×': () => [line(-0.23, -0.23, 0.23, 0.23), line(-0.23, 0.23, 0.23, -0.23)],
  '÷': () => [line(-0.3, 0, 0.3, 0), dot(0.3), dot(-0.3)],
  '/': () => [line(-0.17, -0.5, 0.17, 0.5)],
};

const LOOK = { tint: 0.8, shade: 0.8 };
/**
 * Half the width of a stroke, so a digit drawn from -0.5 to 0.5 ends up 1.2 high.
 */
const PEN = 0.1;

/** A board with round ends from one point to another. */
function bar([x, y]: number[], [toX, toY]: number[], colour: Colour): Geometry {
  const length = Math.hypot(toX - x, toY - y);
  const outline = [...arc([length, 0], PEN, -90, 90, 7), ...arc([0, 0], PEN, 90, 270, 7)];
  const turn = Math.atan2(toY - y, toX - x);
  return plate(outline, 0.14, colour, LOOK).move([x, y, 0], [0, 0, turn]);
}

/** Raised digits and signs in a row, with their middle on the origin. */
export function lettering(text: string, height: number, colour: Colour): Geometry {
  const row = new Geometry();
  [...text].forEach((sign, place) => {
    // Centres the row: three characters stand at -1.05, 0 and 1.05.
    const x = (place - (text.length - 1) / 2) * 1.05;
    for (const stroke of STROKES[sign]()) {
      const bars = stroke.slice(1).map((to, i) => bar(stroke[i], to, colour));
      row.add(new Geometry().add(...bars).move([x, 0, 0]));
    }
  });
  // Scaling comes last and takes the thickness with it: at a height of 0.175, 0.14 becomes 0.0245.
  return row.move([0, 0, 0], [0, 0, 0], height);
}
