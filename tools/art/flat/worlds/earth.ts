/*
 * Draws seven worlds as lists of SVG fragments, painted in order from the sky to the ground, so
 * what comes later covers what comes before. Most parts are shared pieces of scenery placed by
 * absolute numbers, and repeated parts get their places from a formula. In the orchard the nearer
 * rows come later, with larger trees set wider apart: 25, 34 and 43. On the hillside the lights
 * keep to the path because 0.285 is its slope, a rise of 82 over 288; if the line moves, their
 * formula must move with it.
 */
import { box, circle, d, line, path } from '../svg';
import type { Tones } from '../tones';
import {
  arch,
  cube,
  cypress,
  dome,
  gable,
  ground,
  hill,
  house,
  sky,
  spark,
  tower,
  tree,
  wall,
} from './scenery';

/** Houses round a square, with a bell tower and a fountain in the middle. */
export const village = (t: Tones) => [
  sky(t),
  hill(36, 118, 150, t.far),
  hill(286, 112, 170, t.far),
  tower(96, 168, 20, 62, t),
  house(34, 176, 50, t),
  house(288, 176, 54, t),
  tower(216, 170, 15, 34, t),
  cypress(66, 180, 44, t.mid, t.far),
  cypress(258, 180, 48, t.mid, t.far),
  cypress(120, 172, 30, t.mid, t.far),
  hill(160, 170, 520, t.shade),
  path('M112 200l26-29h44l26 29z', t.lit, 0.5),
  house(88, 190, 44, t),
  house(236, 190, 46, t),
  box(134, 182, 52, 8, t.lit),
  box(160, 182, 26, 8, t.base),
  box(157, 158, 6, 24, t.lit),
  path('M144 158h32a16 9 0 0 1-32 0z', t.base),
  line('M160 156v-10M160 148c-9-6-13 0-13 7M160 148c9-6 13 0 13 7', t.glow, 2),
  ground(t),
];

/** An orchard planted in rows and columns: a multiplication one can count. */
export const plains = (t: Tones) => [
  sky(t),
  hill(44, 116, 140, t.far),
  hill(276, 108, 170, t.far),
  hill(160, 132, 420, t.mid),
  // windmill on the far hill
  path('M250 130l5-36h14l5 36z', t.lit),
  path('M263 94h6l5 36h-9z', t.base),
  dome(262, 94, 8, t.base, t.shade),
  line('M262 90L244 72M262 90l18-18M262 90l-18 18M262 90l18 18', t.lit, 3.5),
  tree(34, 146, 13, t),
  tree(62, 150, 9, t),
  tree(296, 150, 9, t),
  hill(160, 146, 300, t.shade),
  ...[0, 1, 2].flatMap(row =>
    [0, 1, 2, 3, 4].map(column =>
      tree(160 + (column - 2) * (25 + row * 9), 164 + row * 13, 6 + row * 1.7, t),
    ),
  ),
  hill(20, 186, 120, t.base),
  hill(300, 188, 120, t.base),
  ground(t),
];

/** An aqueduct shares one river out among equal arches. */
export const division = (t: Tones) => {
  // The middles of eight arches, 40 apart from 20 to 300, which fill the width of 320 with half a
  // gap at either end.
  const spans = [0, 1, 2, 3, 4, 5, 6, 7].map(i => 20 + i * 40);
  // The arches are painted over the solid wall, not cut out of it, so they must follow it. In
  // each, a smaller arch set 2 to the right leaves a rim on the left that looks like the thickness
  // of the stone. Its colour changes at x = 168, where the darker part of the wall begins. The
  // strips between arches skip the first one, which has no neighbour on its left.
  return [
    sky(t),
    path('M0 70l34-10 40 42 30 8 20 40H0z', t.far),
    path('M320 62l-30-12-44 46-28 10-22 44h124z', t.far),
    path('M0 100l40 4 36 40v56H0zM320 96l-36 2-40 44v58h76z', t.mid),
    box(0, 176, 320, 24, t.shade),
    ...spans.map(x => line(d`M${x - 9} 184h12M${x - 2} 190h13`, t.lit, 1.6)),
    box(0, 118, 320, 62, t.lit),
    path('M168 118h152v62H168z', t.base),
    box(0, 112, 320, 7, t.glow),
    box(168, 112, 152, 7, t.lit),
    ...spans.map(x => arch(x, 180, 28, 46, t.sky)),
    ...spans.map(x => arch(x + 2, 180, 23, 42, x < 168 ? t.mid : t.far)),
    ...spans.slice(1).map(x => box(x - 21.5, 121, 3, 12, t.shade)),
    cypress(20, 112, 30, t.base, t.shade),
    cypress(36, 112, 20, t.base, t.shade),
    cypress(296, 112, 34, t.base, t.shade),
    ground(t, 195),
  ];
};

/** A works hall with furnaces; the anvil before it catches their light. */
export const forge = (t: Tones) => [
  sky(t),
  circle(52, 56, 11, t.far),
  circle(66, 38, 8, t.far),
  circle(270, 44, 13, t.far),
  circle(288, 24, 9, t.far),
  wall(40, 194, 24, 118, t, t.base, t.shade),
  box(25, 74, 30, 7, t.lit),
  wall(280, 194, 24, 132, t, t.base, t.shade),
  box(265, 60, 30, 7, t.lit),
  path('M58 196v-74l34-20v20l34-20v20l34-20v20l34-20v20l34-20v20l34-20v94z', t.mid),
  ...[92, 126, 160, 194, 228].map(x => path(d`M${x} 106v14h8v-10z`, t.glow)),
  ...[78, 112, 208, 242].map(x => arch(x, 164, 18, 26, t.glow)),
  arch(160, 196, 62, 66, t.ink),
  arch(160, 196, 48, 58, t.base),
  arch(160, 196, 32, 46, t.glow),
  path('M118 168h74l14 5c-8 9-20 10-28 11l5 9h-46l5-9c-12-1-22-6-24-16z', t.lit),
  path('M160 168h32l14 5c-8 9-20 10-28 11l5 9h-23z', t.shade),
  spark(132, 154, 6, t.glow),
  spark(196, 150, 5, t.glow),
  spark(178, 140, 3.5, t.glow),
  ground(t),
];

/** Coins pile up beside the treasury like the bars of a chart. */
export const treasury = (t: Tones) => {
  // Gives a list with one text per coin, from the bottom up, so each coin is painted over the one
  // below it. The caller has to spread it into the scene.
  const pile = (x: number, coins: number) =>
    Array.from({ length: coins }, (_, i) => {
      // Coins are 7 apart: the first has y = 188 and the twelfth 188 - 11 * 7 = 111.
      const y = 188 - i * 7;
      // The side goes down 5 and closes with the lower half of an ellipse; the face has the same
      // radii, 13 and 5, so both meet at the rim. Light and darker faces take turns to keep the
      // coins apart.
      return (
        path(d`M${x - 13} ${y - 4}h26v5a13 5 0 0 1-26 0z`, t.shade) +
        `<ellipse cx="${x}" cy="${y - 4}" rx="13" ry="5" fill="${i % 2 ? t.base : t.lit}"/>`
      );
    });
  // The columns stand 24 apart, but 32 in the middle, where the door 17 wide fits between them.
  // Each darker box begins at x = 160 and ends with the lighter one beneath it, which puts the
  // right half of the steps and the beam in shade; a change of width must be made in both.
  return [
    sky(t),
    hill(160, 128, 250, t.far),
    ...pile(22, 4),
    ...pile(50, 7),
    ...pile(272, 9),
    ...pile(300, 12),
    box(78, 184, 164, 10, t.lit),
    box(160, 184, 82, 10, t.base),
    box(88, 142, 144, 42, t.ink),
    ...[96, 120, 144, 176, 200, 224].map(x => wall(x, 184, 12, 42, t)),
    arch(160, 184, 17, 34, t.glow),
    box(80, 134, 160, 9, t.lit),
    box(160, 134, 80, 9, t.base),
    gable(160, 134, 172, 32, t),
    circle(160, 122, 8, t.glow),
    line('M160 118v8M156 122h8', t.shade, 2.4),
    ground(t),
  ];
};

/** Beams, blocks and a crane: a staircase of cubes grows. */
export const guildhall = (t: Tones) => {
  // Fixed colours, so the wood does not follow the colour of the world.
  const wood = '#c9a672';
  // A copy with three tones replaced: the cubes turn grey while t keeps its own tones for the sky,
  // the hill and the ground.
  const stone = { ...t, lit: '#e6dccd', base: '#b3a798', shade: '#7c7268' };
  // The stack has rows of four, three and one, each 23 higher than the last. Cubes in a row are 30
  // apart, and those above stand midway between two below: 153 lies between 138 and 168. The rope
  // and the cube under it share x = 102, so they have to move together.
  return [
    sky(t),
    hill(160, 150, 330, t.far),
    box(42, 50, 8, 146, wood),
    box(46, 50, 4, 146, '#94744a'),
    box(16, 58, 96, 7, wood),
    path('M46 44L18 58h6l22-10 52 10h8z', wood),
    path('M46 96l30-32h-7L46 88z', wood),
    line('M102 65v30', stone.lit, 2),
    cube(102, 128, 15, stone),
    // a right triangle of scaffolding
    path('M300 196V84h7v112zM236 196l66-112 4 5-62 107z', wood),
    path('M272 140h30v6h-33zM252 172h50v6h-53z', '#94744a'),
    ...[138, 168, 198, 228].map(x => cube(x, 194, 15, stone)),
    ...[153, 183, 213].map(x => cube(x, 171, 15, stone)),
    cube(198, 148, 15, stone),
    ground(t),
  ];
};

/** A hillside laid out as graph paper: the path to the observatory is a straight line. */
export const academy = (t: Tones) => [
  sky(t),
  line(
    Array.from({ length: 9 }, (_, i) => d`M${i * 40} 84v116M0 ${84 + i * 20}h320`).join(''),
    t.far,
    1.2,
  ),
  path('M0 186L320 96v104H0z', t.mid),
  line('M16 186L304 104', t.lit, 4),
  ...[64, 112, 208, 256].map(x => circle(x, 186 - (x - 16) * 0.285, 4.5, t.glow)),
  // the observatory
  wall(76, 194, 62, 44, t),
  box(42, 146, 68, 6, t.glow),
  dome(76, 146, 28, t.base, t.shade),
  path('M71 118.5h10V146H71z', t.ink),
  path('M73 132l28-24 7 8-26 22z', t.lit),
  ...[58, 76, 94].map(x => arch(x, 194, 10, 26, t.ink)),
  // set square and compasses
  path('M222 194v-72l76 72zM236 184h36l-36-34z', t.lit),
  path('M260 158l38 36h-28l-10-10h12l-12-11z', t.base),
  path('M158 126h8l20 68h-6l-18-58-18 58h-6z', t.lit),
  circle(162, 126, 7, t.glow),
  line('M150 170a30 30 0 0 0 24 0', t.glow, 2.5),
  ground(t),
];
