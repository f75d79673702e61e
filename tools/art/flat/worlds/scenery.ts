import { box, circle, d, path } from '../svg';
import type { Tones } from '../tones';

/** Scenes are 320 × 200; phones show only the middle 190, and an emblem hangs at (160, 64). */
export const WIDTH = 320;
export const HEIGHT = 200;

/** The sky with the compass rings round the emblem, which all worlds share. */
export const sky = (t: Tones) =>
  `<defs><linearGradient id="s" x1="0" y1="0" x2="0" y2="1"><stop stop-color="${t.sky}"/><stop offset=".85" stop-color="${t.horizon}"/></linearGradient></defs>${[
    path(`M0 0h${WIDTH}v${HEIGHT}H0z`, 'url(#s)'),
    circle(160, 64, 92, t.base, 0.1),
    circle(160, 64, 58, t.base, 0.16),
  ].join('')}`;

/** A hill is the top of a large circle. */
export const hill = (x: number, top: number, radius: number, fill: string) =>
  circle(x, top + radius, radius, fill);

export const ground = (t: Tones, top = 193) => box(0, top, WIDTH, HEIGHT - top, t.ink);

/** An opening with a round head: doors, windows, niches. `x` is its middle, `y` its foot. */
export const arch = (x: number, y: number, width: number, height: number, fill: string) => {
  const r = width / 2;
  return path(d`M${x - r} ${y}v${r - height}a${r} ${r} 0 0 1 ${width} 0v${height - r}z`, fill);
};

/** A wall in sunlight from the left: its right part lies in shade. */
export const wall = (
  x: number,
  y: number,
  width: number,
  height: number,
  t: Tones,
  light = t.lit,
  dark = t.base,
) =>
  box(x - width / 2, y - height, width, height, light) +
  box(x + width * 0.12, y - height, width * 0.38, height, dark);

export const gable = (x: number, y: number, width: number, height: number, t: Tones) => {
  const r = width / 2;
  return (
    path(d`M${x - r} ${y}L${x} ${y - height}L${x + r} ${y}z`, t.base) +
    path(d`M${x} ${y - height}L${x + r} ${y}h${-r * 0.76}z`, t.shade)
  );
};

export function house(x: number, y: number, width: number, t: Tones): string {
  const height = width * 0.62;
  return [
    wall(x, y, width, height, t),
    gable(x, y - height, width * 1.24, width * 0.52, t),
    circle(x, y - height - width * 0.17, width * 0.07, t.glow),
    arch(x - width * 0.2, y, width * 0.26, width * 0.42, t.ink),
    arch(x + width * 0.27, y - width * 0.18, width * 0.2, width * 0.28, t.glow),
  ].join('');
}

export const dome = (x: number, y: number, radius: number, light: string, dark: string) =>
  path(d`M${x - radius} ${y}a${radius} ${radius} 0 0 1 ${radius * 2} 0z`, light) +
  path(d`M${x} ${y - radius}a${radius} ${radius} 0 0 1 ${radius} ${radius}h${-radius}z`, dark);

/** A tower with a dome, a finial and lit windows. */
export function tower(x: number, y: number, width: number, height: number, t: Tones): string {
  const r = width * 0.62;
  const top = y - height;
  return [
    wall(x, y, width, height, t),
    box(x - r, top - 3, r * 2, 4, t.lit),
    dome(x, top - 3, r * 0.94, t.base, t.shade),
    box(x - 1, top - r - 12, 2, 12, t.lit),
    circle(x, top - r - 12, 2.6, t.glow),
    arch(x - width * 0.1, top + width * 0.95, width * 0.26, width * 0.6, t.ink),
  ].join('');
}

export const tree = (x: number, y: number, r: number, t: Tones) =>
  [
    box(x - r * 0.12, y - r * 1.2, r * 0.24, r * 1.2, t.ink),
    circle(x, y - r * 1.7, r, t.lit),
    path(d`M${x} ${y - r * 2.7}a${r} ${r} 0 0 1 0 ${r * 2}z`, t.base),
  ].join('');

export const cypress = (x: number, y: number, height: number, light: string, dark: string) => {
  const w = height * 0.17;
  return (
    path(
      d`M${x} ${y - height}c${w * 1.3} ${height * 0.4} ${w * 1.2} ${height * 0.85} 0 ${height}z`,
      dark,
    ) +
    path(
      d`M${x} ${y - height}c${-w * 1.3} ${height * 0.4} ${-w * 1.2} ${height * 0.85} 0 ${height}z`,
      light,
    )
  );
};

export const cloud = (x: number, y: number, size: number, fill: string, opacity = 1) =>
  path(
    d`M${x - size} ${y}a${size * 0.36} ${size * 0.36} 0 0 1 ${size * 0.3} ${-size * 0.62}a${size * 0.5} ${size * 0.5} 0 0 1 ${size * 0.92} ${-size * 0.12}a${size * 0.38} ${size * 0.38} 0 0 1 ${size * 0.6} ${size * 0.38}a${size * 0.19} ${size * 0.19} 0 0 1 ${size * 0.1} ${size * 0.36}z`,
    fill,
    opacity,
  );

/** A cube seen from above; `y` is its lowest corner, `size` half of its width. */
export const cube = (x: number, y: number, size: number, t: Tones) => {
  const h = size / 2;
  const top = y - size * 2.1;
  return (
    path(d`M${x - size} ${top + h}l${size} ${-h}l${size} ${h}l${-size} ${h}z`, t.lit) +
    path(d`M${x - size} ${top + h}l${size} ${h}V${y}l${-size} ${-h}z`, t.base) +
    path(d`M${x + size} ${top + h}l${-size} ${h}V${y}l${size} ${-h}z`, t.shade)
  );
};

/** A four-pointed star. */
export const spark = (x: number, y: number, r: number, fill: string) => {
  const q = r * 0.2;
  return path(
    d`M${x} ${y - r}l${q} ${r - q}l${r - q} ${q}l${q - r} ${q}l${-q} ${r - q}l${-q} ${q - r}l${q - r} ${-q}l${r - q} ${-q}z`,
    fill,
  );
};
