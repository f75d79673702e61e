/*
 * Draws five worlds, each as a function from a set of tones to a flat list of SVG fragments. The
 * list is painted in order, so it starts with the sky and goes on from far to near; moving an
 * entry changes what it covers. Four scenes end with the ground, while the palace ends with clouds
 * and a pale strip that hide its foot. Places are absolute, with y growing downward, and small
 * local helpers repeat a shape at several of them.
 */
import { box, circle, d, group, line, path } from '../svg';
import type { Tones } from '../tones';
import { arch, cloud, cypress, ground, hill, sky, spark, tower, wall } from './scenery';

/**
 * Three upright facets, light to dark from left to right, stand on the point (x, y). The tilt
 * turns them about that point, so a leaning crystal keeps its foot in place.
 */
const crystal = (x: number, y: number, width: number, height: number, tilt: number, t: Tones) => {
  const r = width / 2;
  // The height of the shoulders, where the sides bend toward the tip. A crystal 26 wide and 74
  // high has them at about 56, with its tip 2.6 left of the middle.
  const neck = height * 0.76;
  return group(
    d`translate(${x} ${y}) rotate(${tilt})`,
    path(d`M${-r} 0V${-neck}L${-r * 0.2} ${-height}V0z`, t.lit),
    path(d`M${-r * 0.2} ${-height}L${r * 0.35} ${-neck}V0h${-r * 0.55}z`, t.base),
    path(d`M${-r * 0.2} ${-height}L${r} ${-neck}V0H${r * 0.35}V${-neck}z`, t.shade),
  );
};

/** Crystals split into halves, quarters and eighths. */
export const caves = (t: Tones) => [
  sky(t),
  path('M0 0h112l-14 30-16-14-18 46-20-24-14 54L12 66 0 118z', t.ink),
  path('M320 0H206l16 34 14-16 20 50 18-28 16 62 16-34 14 46z', t.ink),
  path('M0 150l50-16 44 22 66-12 60 10 46-20 54 18v50H0z', t.far),
  crystal(52, 190, 26, 74, -14, t),
  crystal(268, 190, 28, 82, 13, t),
  crystal(26, 194, 26, 96, -4, t),
  crystal(296, 194, 28, 104, 5, t),
  crystal(132, 190, 22, 48, -16, t),
  crystal(190, 190, 22, 52, 15, t),
  crystal(160, 194, 32, 78, 0, t),
  crystal(100, 194, 20, 40, -8, t),
  crystal(224, 194, 20, 36, 10, t),
  crystal(78, 196, 13, 24, 8, t),
  crystal(245, 196, 13, 22, -6, t),
  spark(118, 132, 5, t.glow),
  spark(206, 124, 6, t.glow),
  spark(70, 112, 4, t.glow),
  ground(t),
];

/** A gate of basalt among volcanoes; lava runs like a balance out of level. */
export const depths = (t: Tones) => [
  sky(t),
  path('M-10 200L48 84h26l62 116zM330 200L276 72h-28l-70 128z', t.far),
  path('M61 84h13l62 116H84z', t.mid),
  path('M262 72h14l54 128h-56z', t.mid),
  path('M48 84h26l8 18-6 22-7-12-8 34-8-30-7 8-4-16z', t.base),
  path('M248 72h28l9 24-7 20-8-12-7 36-8-34-8 12-6-20z', t.base),
  path('M48 84h26l-8 14-6 18-6-16zM248 72h28l-7 14-7 20-7-18z', t.glow),
  circle(56, 66, 6, t.mid),
  circle(68, 50, 4.5, t.mid),
  circle(262, 54, 7, t.mid),
  circle(250, 38, 4.5, t.mid),
  path('M0 180l70-12 90 6 86-8 74 12v22H0z', t.shade),
  path('M96 200c8-18 44-16 64-34 18 18 56 18 64 34z', t.base),
  path('M128 200c6-10 24-12 32-24 8 12 28 14 32 24z', t.glow),
  path('M106 196v-54l8-10h92l8 10v54h-20v-24a34 34 0 0 0-68 0v24z', t.ink),
  path('M100 132h120l-6-12H106z', t.shade),
  path('M160 120h54l6 12h-60z', t.mid),
  ...[114, 206].map(x => box(x - 2, 146, 4, 34, t.base)),
  line('M154 123l12 6M166 123l-12 6', t.glow, 2.4),
  ground(t),
];

/** A palace of domes that swims on the clouds. */
export const kingdom = (t: Tones) => [
  sky(t),
  cloud(38, 108, 34, t.far),
  cloud(282, 96, 38, t.far),
  tower(78, 176, 28, 66, t),
  tower(242, 176, 28, 74, t),
  tower(112, 180, 20, 42, t),
  tower(208, 180, 20, 42, t),
  wall(160, 186, 86, 40, t),
  box(112, 142, 96, 6, t.glow),
  path('M118 142a42 30 0 0 1 84 0z', t.base),
  path('M160 112a42 30 0 0 1 42 30h-42z', t.shade),
  ...[132, 188].map(x => arch(x, 186, 12, 26, t.ink)),
  arch(160, 186, 18, 34, t.glow),
  cloud(20, 196, 50, '#ddd2fb'),
  cloud(300, 196, 52, '#ddd2fb'),
  cloud(104, 204, 44, '#efeaff'),
  cloud(214, 204, 46, '#efeaff'),
  cloud(158, 208, 34, '#ffffff'),
  box(0, 196, 320, 4, '#efeaff'),
];

/** A fortress on a square rock, with its stair of steps. */
export const citadel = (t: Tones) => {
  // Here y is the line on which the teeth stand. They are 5.5 wide and repeat every 9, so 14 of
  // them from x = 99 end at 99 + 13 * 9 + 5.5 = 221.5.
  const battlements = (x: number, y: number, count: number, light: string) =>
    Array.from({ length: count }, (_, i) => box(x + i * 9, y - 6, 5.5, 6, light)).join('');
  // The ledge sticks out 3 on both sides and overlaps the wall by 1, which leaves no gap. The
  // number of teeth follows from the width: 32 gives 40 / 9, rounded to 4, and 44 gives 6.
  const keep = (x: number, y: number, width: number, height: number) =>
    wall(x, y, width, height, t) +
    box(x - width / 2 - 3, y - height - 7, width + 6, 8, t.lit) +
    battlements(x - width / 2 - 3, y - height - 7, Math.round((width + 8) / 9), t.lit) +
    arch(x - 1, y - height + 26, 7, 15, t.ink);
  // The pennant starts at x + 2, the right side of the pole. Flags come before the keeps in the
  // list, so the teeth can cover the foot of a pole.
  const flag = (x: number, y: number) =>
    box(x, y, 2, 26, t.lit) + path(d`M${x + 2} ${y}l18 6-18 6z`, t.glow);
  // The long wall comes after the two side keeps and before the middle one, which puts it between
  // them in depth. Each stair starts 6 further left and is 12 wider than the one above, so all
  // stay centred on x = 160; the last is 76 wide and ends at y = 195.
  return [
    sky(t),
    cloud(36, 92, 28, t.far),
    cloud(290, 104, 30, t.far),
    path('M24 200l26-44h220l26 44z', t.mid),
    path('M160 156h110l26 44H160z', t.far),
    flag(80, 66),
    flag(238, 58),
    keep(82, 160, 32, 60),
    keep(240, 160, 32, 68),
    wall(160, 160, 126, 34, t),
    battlements(99, 126, 14, t.lit),
    keep(160, 160, 44, 46),
    arch(160, 160, 20, 26, t.ink),
    ...[0, 1, 2, 3, 4].map(i =>
      box(146 - i * 6, 160 + i * 7, 28 + i * 12, 7, i % 2 ? t.base : t.lit),
    ),
    cypress(52, 176, 30, t.base, t.shade),
    cypress(270, 176, 28, t.base, t.shade),
    cloud(20, 200, 40, t.lit, 0.55),
    cloud(302, 200, 42, t.lit, 0.55),
    ground(t, 195),
  ];
};

/** Planets on their rings above a small observatory. */
export const cosmos = (t: Tones) => {
  // The shadow is a crescent on the right: the outer arc follows the disc and the way back takes a
  // flatter arc of 1.5 times the radius. For r = 18 it is about 11 wide at its thickest.
  const planet = (x: number, y: number, r: number) =>
    circle(x, y, r, t.lit) +
    path(
      d`M${x} ${y - r}a${r} ${r} 0 0 1 0 ${r * 2}a${r * 1.5} ${r * 1.5} 0 0 0 0 ${-r * 2}z`,
      t.base,
    );
  // The hills come after the rings and planets and cover whatever hangs below the skyline. Craters
  // are a quarter as high as wide, as if seen from a low angle: 16 gives 4.
  return [
    sky(t),
    `<g fill="none" stroke="${t.far}" stroke-width="1.6">${[118, 158].map(r => `<circle cx="160" cy="64" r="${r}"/>`).join('')}</g>`,
    ...[
      [30, 30, 4],
      [92, 22, 3],
      [232, 18, 4],
      [300, 48, 3],
      [14, 92, 3],
      [196, 128, 3.5],
      [128, 136, 2.5],
    ].map(([x, y, r]) => spark(x!, y!, r!, t.glow)),
    circle(62, 122, 28, t.base),
    path('M62 94a28 28 0 0 1 0 56a42 42 0 0 0 0-56z', t.shade),
    path('M36 114h46a28 28 0 0 1 5 10H35z', t.lit),
    line('M30 134c-20 10-8 14 12 8 26-6 58-22 60-32 1-6-9-6-18-3', t.glow, 4),
    planet(262, 112, 18),
    planet(290, 84, 6),
    planet(216, 142, 8),
    hill(160, 168, 360, t.mid),
    hill(160, 176, 420, t.far),
    ...[
      [96, 184, 12],
      [236, 186, 16],
      [276, 190, 8],
    ].map(([x, y, r]) => `<ellipse cx="${x}" cy="${y}" rx="${r}" ry="${r! / 4}" fill="${t.sky}"/>`),
    wall(160, 184, 36, 18, t),
    path('M138 166a22 22 0 0 1 44 0z', t.lit),
    path('M160 144a22 22 0 0 1 22 22h-22z', t.base),
    path('M156 158l16-32 10 5-16 32z', t.glow),
    arch(154, 184, 9, 13, t.ink),
    ground(t, 196),
  ];
};
