import {
  BoxGeometry,
  type BufferGeometry,
  Color,
  ConeGeometry,
  CylinderGeometry,
  Float32BufferAttribute,
  Group,
  Mesh,
  MeshStandardMaterial,
} from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import { drawTogether } from '../../engine/batches';
import { keepShared } from '../../engine/engine-switch';
import { WALL_CELL, WALL_DIRS } from './wall-grid';

const POST_WOOD = 0xb8733a;
const BEAM_WOOD = 0xdfa462;
const SCAFFOLD_WOOD = 0xb07a44;

export const timberMaterial = (): MeshStandardMaterial =>
  new MeshStandardMaterial({ vertexColors: true, roughness: 1, flatShading: true });

const wallWood = keepShared(timberMaterial());
const shapes = new Map<string, BufferGeometry>();

/** Pieces of wood become one shape, made once, so that a long wall costs one draw a tile. */
function timber(name: string, pieces: () => [BufferGeometry, number][], material = wallWood): Mesh {
  if (!shapes.has(name)) {
    const painted = pieces().map(([piece, colour]) => {
      const tint = Array(piece.getAttribute('position').count).fill(new Color(colour).toArray());
      return piece.setAttribute('color', new Float32BufferAttribute(tint.flat(), 3));
    });
    shapes.set(name, keepShared(mergeGeometries(painted)));
  }
  const mesh = new Mesh(shapes.get(name), material);
  mesh.castShadow = true;
  return material === wallWood ? drawTogether(mesh) : mesh;
}

const rails = (length: number, thickness: number, x: number) =>
  [1.18, 0.62].map(y => new BoxGeometry(length, thickness, thickness).translate(x, y, 0));

const stake = (x: number, radius: number, height: number) => [
  new CylinderGeometry(radius * 0.87, radius, height, 6).translate(x, height / 2, 0),
  new ConeGeometry(radius * 0.87, 0.3, 6).translate(x, height + 0.15, 0),
];

const ofWood = (colour: number, pieces: BufferGeometry[]) =>
  pieces.map((piece): [BufferGeometry, number] => [piece, colour]);

/** A post with an arm toward each neighbour in the mask. */
export function buildWallGroup(mask: number): Group {
  const reach = WALL_CELL / 2;
  const arm = (turn: number) =>
    [
      ...rails(reach, 0.17, reach / 2),
      ...[0.4, 0.7].flatMap(x => stake(x, 0.14, 1.4)),
      ...stake(reach, 0.15, 1.55),
    ].map(piece => piece.rotateY(turn));
  return new Group().add(
    timber(`wall ${mask}`, () => [
      ...ofWood(POST_WOOD, [
        new CylinderGeometry(0.2, 0.24, 1.95, 7).translate(0, 0.97, 0),
        new ConeGeometry(0.3, 0.46, 7).translate(0, 2.12, 0),
      ]),
      ...ofWood(
        BEAM_WOOD,
        WALL_DIRS.flatMap(({ bit, turn }) => (mask & bit ? arm(turn) : [])),
      ),
    ]),
  );
}

/** The palisade that rises on a wall's site. */
export function makeWall(): Mesh {
  return timber('palisade', () =>
    ofWood(BEAM_WOOD, [...[-0.8, 0, 0.8].flatMap(x => stake(x, 0.19, 1.7)), ...rails(2, 0.16, 0)]),
  );
}

/** Each scaffold fades by itself, so it brings its own material. */
export function buildScaffold(foot: number, material: MeshStandardMaterial): Mesh {
  const [r, h] = [foot * 0.6, foot * 0.95];
  const side = (at: number) => [
    ...[-r, r].map(z => new CylinderGeometry(0.07, 0.085, h, 5).translate(at, h / 2, z)),
    new BoxGeometry(r * 2.05, 0.05, 0.05).translate(0, h * 0.72, at),
    new BoxGeometry(0.05, 0.05, r * 2.05).translate(at, h * 0.45, 0),
  ];
  return timber(`scaffold ${foot}`, () => ofWood(SCAFFOLD_WOOD, [-r, r].flatMap(side)), material);
}

export function makeDoorFrame(): Mesh {
  const posts = [-0.44, 0.44].map(x => new BoxGeometry(0.16, 1.55, 0.16).translate(x, 0.78, 0));
  const lintel = new BoxGeometry(1.18, 0.2, 0.2).translate(0, 1.6, 0);
  const frame = timber('door frame', () => ofWood(POST_WOOD, [...posts, lintel]));
  return Object.assign(frame, { castShadow: false });
}
