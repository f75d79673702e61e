import { _h2 } from '../land/noise';
import type { Tones } from './paint';
import { cast, onPlane, project, type Spot, type Spot2D, type Toy, type Wall } from './toy';

/** Half widths on the screen of a level circle with radius 1. */
const WIDE = 0.905;
const DEEP = 0.4525;

/** Outline of a turned shape: radius and height above its foot, from the bottom up. */
export type Profile = readonly (readonly [radius: number, height: number])[];

/** A shape with straight sides. */
export const taper = (foot: number, top: number, height: number): Profile => [
  [foot, 0],
  [top, height],
];
export const tube = (radius: number, height: number): Profile => taper(radius, radius, height);

/** A point on the shape's skin; turns run from 0 at the right over the front to 1 at the left. */
function skin(x: number, y: number, z: number, radius: number, turn: number): [number, number] {
  const [px, py] = project(x, y, z);
  const angle = turn * Math.PI;
  return [px + WIDE * radius * Math.cos(angle), py + DEEP * radius * Math.sin(angle)];
}

/** The part of a turned shape between two turns. */
function band(
  toy: Toy,
  [x, y, z]: Spot,
  profile: Profile,
  from: number,
  to: number,
  colour: string,
): void {
  const { ctx } = toy;
  const turns = Array.from({ length: 9 }, (_, i) => from + ((to - from) * i) / 8);
  ctx.beginPath();
  const [foot, top] = [profile[0]!, profile.at(-1)!];
  for (const turn of turns) ctx.lineTo(...skin(x, y, z + foot[1], foot[0], turn));
  for (const [radius, height] of profile) ctx.lineTo(...skin(x, y, z + height, radius, to));
  for (const turn of [...turns].reverse()) ctx.lineTo(...skin(x, y, z + top[1], top[0], turn));
  for (const [radius, height] of [...profile].reverse()) {
    ctx.lineTo(...skin(x, y, z + height, radius, from));
  }
  ctx.closePath();
  ctx.fillStyle = colour;
  ctx.fill();
}

export function disc(
  toy: Toy,
  x: number,
  y: number,
  z: number,
  radius: number,
  colour: string,
): void {
  const { ctx } = toy;
  const [px, py] = project(x, y, z);
  ctx.beginPath();
  ctx.ellipse(px, py, WIDE * radius, DEEP * radius, 0, 0, 7);
  ctx.fillStyle = colour;
  ctx.fill();
}

const circle = (x: number, y: number, radius: number) =>
  Array.from({ length: 16 }, (_, i) => {
    const angle = (i * Math.PI) / 8;
    return [x + radius * Math.cos(angle), y + radius * Math.sin(angle)] as const;
  });

const clipProfile = (profile: Profile, limit: number): Profile => {
  if (profile.at(-1)![1] <= limit) return profile;
  const kept: [number, number][] = [];
  for (const [i, [radius, height]] of profile.entries()) {
    if (height <= limit) kept.push([radius, height]);
    else {
      const [r0, h0] = profile[i - 1] ?? [radius, 0];
      kept.push([r0 + ((radius - r0) * (limit - h0)) / (height - h0 || 1), limit]);
      break;
    }
  }
  return kept;
};

interface Turned {
  x: number;
  y: number;
  z?: number;
  profile: Profile;
  tones: Tones;
  /** Scales instead of a smooth skin; every n-th one takes the second tones. */
  scaled?: boolean;
  accent?: Tones;
  /** No lid: the shape ends in a point, or something stands on it. */
  pointed?: boolean;
}

/** A shape turned on a lathe: tower, dome, basin, pot. */
export function turned(toy: Toy, shape: Turned): void {
  const { x, y, z = 0, tones, scaled, pointed } = shape;
  const isRoof = scaled === true;
  if (toy.builtTo <= z || (isRoof && toy.builtTo < Number.POSITIVE_INFINITY)) return;
  const profile = clipProfile(shape.profile, toy.builtTo - z);
  const top = profile.at(-1)!;
  cast(toy, ...profile.map(([radius, h]): [Spot2D[], number] => [circle(x, y, radius), z + h]));

  const at: Spot = [x, y, z];
  disc(toy, x, y, z + profile[0]![1], profile[0]![0], tones[1]);
  band(toy, at, profile, 0, 1, tones[1]);
  if (scaled) scaleRings(toy, at, profile, tones, shape.accent);
  else {
    band(toy, at, profile, 0.6, 1, tones[0]);
    band(toy, at, profile, 0, 0.24, tones[2]);
  }
  if (!pointed) disc(toy, x, y, z + top[1], top[0], tones[0]);
}

/** Rings of scales; the upper rings lap over the lower ones. */
function scaleRings(
  toy: Toy,
  [x, y, z]: Spot,
  profile: Profile,
  tones: Tones,
  accent?: Tones,
): void {
  const { ctx } = toy;
  const length = profile.reduce(
    (sum, [radius, height], i) =>
      i === 0 ? 0 : sum + Math.hypot(radius - profile[i - 1]![0], height - profile[i - 1]![1]),
    0,
  );
  const rings = Math.max(3, Math.round(length / 8));
  const along = (share: number): readonly [number, number] => {
    let left = share * length;
    for (let i = 1; i < profile.length; i++) {
      const [r0, h0] = profile[i - 1]!;
      const [r1, h1] = profile[i]!;
      const part = Math.hypot(r1 - r0, h1 - h0);
      if (left <= part || i === profile.length - 1) {
        const t = part === 0 ? 0 : Math.min(1, left / part);
        return [r0 + (r1 - r0) * t, h0 + (h1 - h0) * t];
      }
      left -= part;
    }
    return profile.at(-1)!;
  };
  for (let ring = 0; ring < rings; ring++) {
    const low = along((ring - 0.35) / rings);
    const mid = along((ring + 0.1) / rings);
    const high = along((ring + 1) / rings);
    const around = Math.max(4, Math.round((Math.max(mid[0], high[0]) * Math.PI) / 8.5));
    const shift = ring % 2 === 0 ? 0 : 0.5;
    for (let i = -1; i <= around; i++) {
      const a = Math.min(1, Math.max(0, (i + shift) / around));
      const b = Math.min(1, Math.max(0, (i + 1 + shift) / around));
      if (b - a < 0.01) continue;
      const middle = (a + b) / 2;
      const chance = _h2(i + 5 * ring, ring + 3);
      const own = accent && (i + 2 * ring) % 5 === 0 ? accent : tones;
      const tone = middle > 0.58 ? 0 : middle > 0.26 ? 1 : 2;
      const colour =
        own[chance > 0.8 && tone > 0 ? tone - 1 : chance < 0.15 && tone < 2 ? tone + 1 : tone]!;
      ctx.beginPath();
      ctx.moveTo(...skin(x, y, z + high[1], high[0], a));
      ctx.lineTo(...skin(x, y, z + mid[1], mid[0], a));
      ctx.quadraticCurveTo(
        ...skin(x, y, z + low[1] * 1.5 - mid[1] * 0.5, low[0], middle),
        ...skin(x, y, z + mid[1], mid[0], b),
      );
      ctx.lineTo(...skin(x, y, z + high[1], high[0], b));
      ctx.closePath();
      ctx.fillStyle = colour;
      ctx.fill();
    }
  }
}

/** Draws on the skin of a round wall, upright; a turn of 0.5 faces the viewer. */
export function onRound(
  toy: Toy,
  x: number,
  y: number,
  z: number,
  radius: number,
  turn: number,
  draw: (wall: Wall) => void,
): void {
  if (z >= toy.builtTo) return;
  const angle = (turn - 0.25) * Math.PI;
  const out: Spot = [x + radius * Math.cos(angle), y + radius * Math.sin(angle), z];
  const right: Spot = [Math.sin(angle), -Math.cos(angle), 0];
  onPlane(toy, out, right, [0, 0, -1], ctx => draw({ ctx, w: 0, h: 0 }));
}

/** Onion dome of radius 1 and height 1.1, to be scaled. */
const ONION: Profile = [
  [0.62, 0],
  [0.84, 0.07],
  [0.97, 0.15],
  [1, 0.24],
  [0.94, 0.36],
  [0.78, 0.47],
  [0.58, 0.57],
  [0.36, 0.67],
  [0.2, 0.76],
  [0.1, 0.86],
  [0.03, 1],
];

export const onion = (radius: number, height = 1.7 * radius): Profile =>
  ONION.map(([r, h]) => [r * radius, h * height]);

/** A steep roof for a round tower, sagging a little. */
export const cone = (radius: number, height: number): Profile =>
  Array.from({ length: 7 }, (_, i) => {
    const t = i / 6;
    return [radius * (1 - t) ** 1.12 + 0.6, height * t] as const;
  });

export const dome = (radius: number, height = radius): Profile =>
  Array.from({ length: 9 }, (_, i) => {
    const angle = (i * Math.PI) / 16;
    return [Math.max(0.5, radius * Math.cos(angle)), height * Math.sin(angle)] as const;
  });
