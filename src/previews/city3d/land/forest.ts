/*
 * Plants the scatter groups on the land. For each group it settles the spots, loads the models,
 * gives each spot a random species and size, and adds one instanced mesh for each mesh of a
 * species. The groups load side by side without being awaited, and each waits for the relief
 * before it asks for ground heights.
 */
import {
  DoubleSide,
  InstancedMesh,
  MathUtils,
  Matrix4,
  type Mesh,
  type Object3D,
  type Scene,
} from 'three';
import { materialsOf, meshesOf } from '../../../shared-3d/meshes';
import type { Spot } from '../city';
import { autoFit, castShadows, loadModel } from '../scene/models';
import { _filterAroundSavedBuildings, fibonacciClusters } from './clusters';
import { natureFile, SCATTER_GROUPS, type ScatterGroup } from './species';
import { _terrainHeightAt } from './terrain';

/** The shadow of anything lower is finer than the sun's map of shadows. */
const LEAST_SHADOW_HEIGHT = 0.9;

/** Scatters the woods anew, clear of the saved buildings. They take root once the land has its relief. */
export function addForest(scene: Scene, built: readonly Spot[], relief: Promise<unknown>): void {
  for (const group of SCATTER_GROUPS) {
    const { places, clearance } = group;
    // A plan has a clusters key; a fixed list of spots does not and is taken as it is.
    const spots = 'clusters' in places ? fibonacciClusters(places, Math.random) : places;
    scatterNature(scene, group, _filterAroundSavedBuildings(spots, built, clearance), relief);
  }
}

async function scatterNature(
  scene: Scene,
  group: ScatterGroup,
  spots: readonly Spot[],
  relief: Promise<unknown>,
): Promise<void> {
  const species = Object.entries(group.species);
  const files = await Promise.all(
    species.map(([name]) =>
      loadModel(natureFile(name), `[empire-3d] no ${group.label}: ${name} failed`),
    ),
  );
  // The downloads are already done or under way by now. Heights read earlier would be 0 and leave
  // plants floating or buried after the land has risen.
  await relief;
  const models = files.flatMap(file => file?.scene ?? []);
  // Species are matched to models by index, and one missing file would shift the rest, so the
  // whole group is left out.
  if (models.length < species.length) return;

  // One draw for each spot, so the species share the spots and no spot gets two plants.
  const kinds = spots.map(() => Math.floor(Math.random() * species.length));
  for (const [kind, [, height]] of species.entries()) {
    const own = spots.filter((_, index) => kinds[index] === kind);
    const places = own.map(spot => placing(group, spot));
    if (places.length > 0) scene.add(...plant(models[kind] as Object3D, height, places));
  }
}

function placing({ jitter, distanceFalloff }: ScatterGroup, { x, z }: Spot): Matrix4 {
  // The spread runs from -1 to 1, so a jitter of 0.4 gives sizes from 0.6 to 1.4.
  let size = 1 + jitter * MathUtils.randFloatSpread(2);
  if (distanceFalloff) {
    const { nearR, farR, farMul } = distanceFalloff;
    // Trees shrink from 1 at 50 units to 0.7 at 180; at 115, half way, the factor is 0.85. The
    // clamp holds both ends.
    size *= MathUtils.mapLinear(
      MathUtils.clamp(Math.hypot(x, z), nearR, farR),
      nearR,
      farR,
      1,
      farMul,
    );
  }
  // The position is written last, so neither the turn nor the scale moves the plant off its spot.
  return new Matrix4()
    .makeRotationY(2 * Math.PI * Math.random())
    .multiply(new Matrix4().makeScale(size, size, size))
    .setPosition(x, _terrainHeightAt(x, z), z);
}

/** All plants of a species in one draw call for each of its meshes. */
function plant(model: Object3D, height: number, places: Matrix4[]): Mesh[] {
  autoFit(model, height);
  model.updateMatrixWorld(true);
  return meshesOf(model).map(mesh => {
    for (const material of materialsOf(mesh)) {
      material.side = DoubleSide;
      // Leaves that blend would hide those behind them in the wrong order.
      if (material.transparent) Object.assign(material, { alphaTest: 0.5, depthWrite: true });
    }
    const plants = new InstancedMesh(mesh.geometry, mesh.material, places.length);
    // The mesh's own transform inside the fitted model applies first, then the plant's place on
    // the land.
    for (const [index, place] of places.entries())
      plants.setMatrixAt(index, place.clone().multiply(mesh.matrixWorld));
    plants.receiveShadow = true;
    // Goes by the height of the species before jitter: a fern of 0.95 casts a shadow, tall grass
    // of 0.55 does not.
    if (height >= LEAST_SHADOW_HEIGHT) castShadows(plants);
    return plants;
  });
}
