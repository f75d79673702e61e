import {
  Mesh,
  MeshStandardMaterial,
  NoColorSpace,
  PlaneGeometry,
  RepeatWrapping,
  type Scene,
  type Texture,
  Vector2,
} from 'three';
import { fetchPicture } from '../../../shared/file-line';
import { fetchTexture } from '../../../shared-3d/downloads';
import { makePen } from '../scene/painted';
import { paintForestFloor } from './forest-floor';
import { type Heightmap, heightOn, TERRAIN_AMPL, TERRAIN_SIZE } from './ground';

const TERRAIN_SEGS = 192;

/** Light that suits the white houses would leave the dark floor at dusk. */
const SUNLIT = 1.9;

let _terrainHmap: Heightmap | undefined;

/** The ground is flat, at 0, until its heights have arrived. */
export const _terrainHeightAt = (x: number, z: number): number => heightOn(_terrainHmap, x, z);

const flat = (side: number, segments: number) =>
  new PlaneGeometry(side, side, segments, segments).rotateX(-Math.PI / 2);

function tiled(texture: Texture): Texture {
  texture.repeat.set(8, 8);
  return Object.assign(texture, { wrapS: RepeatWrapping, wrapT: RepeatWrapping, anisotropy: 8 });
}

/** Lays the land at once. The promise tells when it has its relief, or will get none. */
export function addTerrain(scene: Scene): Promise<unknown> {
  const floor = new MeshStandardMaterial({
    map: tiled(paintForestFloor()),
    normalScale: new Vector2(0.85, 0.85),
    roughness: 0.92,
  });
  // A normal map without its picture would darken the whole land, so it joins when it is there.
  fetchTexture('img/empire/terrain/canyon-normal.jpg', normals => {
    Object.assign(floor, { normalMap: tiled(normals), needsUpdate: true });
  }).colorSpace = NoColorSpace;
  const land = new Mesh(flat(TERRAIN_SIZE, TERRAIN_SEGS), floor);
  const backdrop = new Mesh(
    flat(2500, 1),
    new MeshStandardMaterial({ color: '#1f3a14', roughness: 0.95 }),
  );
  for (const { material } of [land, backdrop]) material.color.multiplyScalar(SUNLIT);
  backdrop.position.y = -0.6 * TERRAIN_AMPL;
  // Drawn after the land, so that only what shows of it is shaded.
  backdrop.renderOrder = 1;
  land.receiveShadow = backdrop.receiveShadow = true;
  scene.add(land, backdrop);

  // Where there is no picture, a flat land plays just as well.
  return fetchPicture('img/empire/terrain/canyon-height.png').then(
    picture => picture && raise(land.geometry, picture),
  );
}

function raise(land: PlaneGeometry, picture: HTMLImageElement): void {
  const { width, height } = picture;
  const pen = makePen(width, height);
  pen.drawImage(picture, 0, 0);
  _terrainHmap = pen.getImageData(0, 0, width, height);

  const points = land.getAttribute('position');
  for (let i = 0; i < points.count; i++)
    points.setY(i, _terrainHeightAt(points.getX(i), points.getZ(i)));
  points.needsUpdate = true;
  land.computeVertexNormals();
  console.log(`[empire-3d] heightmap ${width}×${height}, amplitude ${TERRAIN_AMPL}`);
}
