/*
 * Builds tall cards of plants from strokes that fan out from one foot at the bottom centre. Stems
 * and flowers come from fixed places, while the heights of the blades come from a random source
 * seeded with their number. Later shapes cover earlier ones.
 */
import { seeded } from '../../shapes/random';
import { circle, d, group, line, path, picture } from '../svg';

/** Cut-outs that stand on their lower edge. Thin strokes would vanish in the distance. */

const GREENS = ['#5f9c3c', '#86b848', '#a5c957'];

function blades(count: number, foot: [x: number, y: number], spread: number, high: number) {
  const random = seeded(count);
  return Array.from({ length: count }, (_, i) => {
    // Runs from -1 to 1 across the tuft: of 7 blades the first gets -1, the fourth 0 and the last
    // 1. It needs at least two blades, since one would divide by zero.
    const side = (i / (count - 1)) * 2 - 1;
    const [x, y] = [foot[0] + side * spread * 0.3, foot[1]];
    const [tipX, tipY] = [foot[0] + side * spread, y - high * (0.6 + random() * 0.4)];
    const bend = y - high * 0.5;
    return path(
      d`M${x - 9} ${y}Q${x - 8} ${bend} ${tipX} ${tipY}Q${x + 13} ${bend} ${x + 9} ${y}z`,
      GREENS[i % 3],
    );
  });
}

function bloom(x: number, y: number, size: number, petal: string, heart: string): string {
  const petals = [0, 1, 2, 3, 4, 5].map(i => group(`rotate(${i * 60})`, circle(0, -15, 10, petal)));
  // A plain template, because d would round a scale of 1.15 to a tenth.
  return (
    line(d`M${112 + (x - 112) * 0.3} 256Q${x} 190 ${x} ${y}`, '#5f9c3c', 6) +
    group(`translate(${x} ${y}) scale(${size})`, ...petals, circle(0, 0, 9.5, heart))
  );
}

export const wildflowers = () =>
  picture(
    224,
    256,
    ...blades(7, [112, 256], 92, 130),
    bloom(108, 38, 1.3, '#fffaf0', '#f7b92e'),
    bloom(40, 88, 1.15, '#e8533c', '#ffd55f'),
    bloom(182, 80, 1.15, '#5e9fe6', '#fff2c2'),
    bloom(84, 140, 1, '#ffd34d', '#e07a28'),
    bloom(152, 150, 1, '#fffaf0', '#f7b92e'),
  );

const cattail = (x: number, y: number) =>
  line(d`M${112 + (x - 112) * 0.4} 352Q${x} 200 ${x} ${y - 20}`, '#86a844', 7) +
  line(d`M${x} ${y}v48`, '#8d5a34', 21) +
  line(d`M${x - 4} ${y + 2}v38`, '#b57c4a', 6);

export const reeds = () =>
  picture(
    224,
    352,
    cattail(66, 74),
    cattail(118, 28),
    cattail(164, 96),
    ...blades(9, [112, 352], 104, 270),
  );
