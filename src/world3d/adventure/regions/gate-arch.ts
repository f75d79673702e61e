/** The arch on a pass: stone pillars and a lintel, under a shingled roof, hung with the region's colour. */
import {
  BoxGeometry,
  BufferAttribute,
  type BufferGeometry,
  Color,
  ConeGeometry,
  CylinderGeometry,
  Mesh,
  MeshStandardMaterial,
  OctahedronGeometry,
} from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';

const STONE = 0x6b5c46;
const DRESSED_STONE = 0xd8c7a3;
const SHINGLES = [0xc4532f, 0xa9402a, 0xc4532f];
const GOLD = 0xffd23d;
/**
 * About 35 degrees.
 */
const ROOF_SLOPE_RAD = 0.62;

/** The colour lies in the corners, so that the whole arch is one draw. */
function painted(shape: BufferGeometry, colour: number): BufferGeometry {
  // Merging needs pieces that either all have an index or all lack one. The octahedra come
  // without, so the boxes, cylinders and cones give theirs up.
  const piece = shape.index ? shape.toNonIndexed() : shape;
  const colours = new Float32Array(piece.getAttribute('position').count * 3);
  const paint = new Color(colour);
  // Three numbers for each corner, all of the same colour.
  for (let at = 0; at < colours.length; at += 3) paint.toArray(colours, at);
  return piece.setAttribute('color', new BufferAttribute(colours, 3));
}

/**
 * A six-sided band around a pillar, a little wider at its foot. The y given is its middle, not its
 * base.
 */
const drum = (radius: number, height: number, x: number, y: number) =>
  new CylinderGeometry(radius, radius * 1.06, height, 6).translate(x, y, 0);

/**
 * The shaft is 3.6 high and centred at 1.8, so it stands on y = 0. The bands are wider than the
 * shaft at their height, which keeps them from vanishing inside it.
 */
const pillar = (x: number, colour: number) => [
  painted(new CylinderGeometry(0.5, 0.66, 3.6, 6).translate(x, 1.8, 0), STONE),
  painted(drum(0.88, 0.5, x, 0.25), DRESSED_STONE),
  painted(drum(0.68, 0.2, x, 1.2), DRESSED_STONE),
  painted(drum(0.62, 0.45, x, 1.85), colour),
  painted(drum(0.62, 0.2, x, 2.5), DRESSED_STONE),
  painted(drum(0.72, 0.25, x, 3.1), DRESSED_STONE),
];

/**
 * One slope of the roof, with side -1 or 1. The order of the turns matters: a shingle is first
 * tilted about its own middle, then moved out from the ridge by 0.22, 0.64 or 1.06, then swung
 * down about the ridge line, and last lifted to its height.
 */
const roofSide = (side: number) =>
  SHINGLES.map((colour, row) =>
    painted(
      new BoxGeometry(6.6, 0.12, 0.52)
        .rotateX(-0.14 * side)
        .translate(0, 0, side * (0.22 + 0.42 * row))
        .rotateX(side * ROOF_SLOPE_RAD)
        .translate(0, 4.65, 0),
      colour,
    ),
  );

/**
 * A four-sided cone turned point down and pressed nearly flat. It reaches from 2.5 to 3.2, where
 * the underside of the lintel begins.
 */
const pennant = (x: number, colour: number) =>
  painted(
    new ConeGeometry(0.3, 0.7, 4).rotateX(Math.PI).scale(1, 1, 0.15).translate(x, 2.85, 0.45),
    colour,
  );

export function makeArch(colour: number): Mesh {
  // The region's colour goes to one band on each pillar and to the pennants; the rest looks the
  // same on each pass.
  const pieces = [
    ...[-2.3, 2.3].flatMap(x => pillar(x, colour)),
    painted(new BoxGeometry(5.6, 0.7, 1).translate(0, 3.55, 0), DRESSED_STONE),
    painted(new BoxGeometry(5.2, 0.5, 0.5).translate(0, 4.15, 0), STONE),
    ...[-1, 1].flatMap(roofSide),
    painted(new BoxGeometry(6.8, 0.2, 0.24).translate(0, 4.72, 0), DRESSED_STONE),
    ...[-3.1, 0, 3.1].map(x =>
      painted(
        new OctahedronGeometry(x ? 0.22 : 0.38).scale(1, 1.5, 1).translate(x, x ? 5.1 : 5.3, 0),
        GOLD,
      ),
    ),
    ...[-1.3, -0.65, 0, 0.65, 1.3].map(x => pennant(x, colour)),
  ];
  // Without `vertexColors` the painted corners would be ignored and the arch would be plain white.
  const look = new MeshStandardMaterial({ vertexColors: true, roughness: 1, flatShading: true });
  return Object.assign(new Mesh(mergeGeometries(pieces), look), { castShadow: true });
}
