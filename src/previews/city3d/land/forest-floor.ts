import type { Texture } from 'three';
import { paintedTexture } from '../scene/painted';

const SIDE = 1024;

/** Each row takes the draws below its `upTo`. Its alpha is a least value and a span above it. */
const SPECKLES = [
  { upTo: 0.3, colour: '76 138 48', alpha: [0.28, 0.34] }, // grass blade
  { upTo: 0.55, colour: '146 196 92', alpha: [0.22, 0.32] }, // bright tuft
  { upTo: 0.74, colour: '32 58 22', alpha: [0.3, 0.36] }, // moss
  { upTo: 0.86, colour: '82 62 32', alpha: [0.22, 0.28] }, // dirt
  { upTo: 0.94, colour: '192 156 78', alpha: [0.18, 0.26] }, // dead leaf
  { upTo: 1, colour: '218 102 42', alpha: [0.22, 0.26] }, // litter
] as const;

const LEAVES = [
  {
    upTo: 0.55,
    rgb: [
      [130, 40],
      [80, 30],
      [30, 25],
    ],
    alpha: 0.45,
  }, // brown leaf
  {
    upTo: 0.85,
    rgb: [
      [80, 40],
      [50, 25],
      [20, 15],
    ],
    alpha: 0.55,
  }, // twig
  {
    upTo: 1,
    rgb: [
      [140, 60],
      [160, 40],
      [60, 30],
    ],
    alpha: 0.4,
  }, // bright leaf
] as const;

const within = (least: number, span: number) => least + span * Math.random();

function drawRow<Row extends { upTo: number }>(rows: readonly Row[]): Row {
  const draw = Math.random();
  return rows.find(row => draw < row.upTo) as Row;
}

/** Painted at the start, which is quicker than fetching it. */
export const paintForestFloor = (): Texture =>
  paintedTexture(SIDE, SIDE, pen => {
    pen.fillStyle = '#2d4a1a';
    pen.fillRect(0, 0, SIDE, SIDE);
    for (let i = 0; i < 22_000; i++) {
      const { colour, alpha } = drawRow(SPECKLES);
      // Not by the pen's own alpha, with which Chrome 107 lays a new sheet over the picture each time.
      pen.fillStyle = `rgb(${colour} / ${within(alpha[0], alpha[1])})`;
      pen.fillRect(within(0, SIDE), within(0, SIDE), within(1, 3), within(1, 3));
    }
    for (let i = 0; i < 280; i++) {
      const { rgb, alpha } = drawRow(LEAVES);
      const colour = rgb.map(([least, span]) => Math.floor(within(least, span))).join(' ');
      pen.fillStyle = `rgb(${colour} / ${alpha})`;
      pen.beginPath();
      pen.ellipse(
        within(0, SIDE),
        within(0, SIDE),
        within(4, 9),
        within(2, 5),
        within(0, Math.PI),
        0,
        2 * Math.PI,
      );
      pen.fill();
    }
  });
