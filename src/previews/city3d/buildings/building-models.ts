/*
 * Brings models into the city: each is loaded, fitted to its height, set on the land and
 * registered with the ground it covers. The town hall and the bought buildings wait for the
 * relief, because their height is read from the terrain; landmarks stand at height 0 and need no
 * wait. Bought buildings and landmarks can also be tapped, which the town hall cannot through this
 * code.
 */
import { InstancedMesh, type Mesh, type Object3D } from 'three';
import { OTA_BUILDINGS_URL } from '../../../platform/build-settings';
import { _dropIn } from '../ambient/drop-in';
import type { BuildingMeta, BuiltBuilding, City, Pickable, Spot } from '../city';
import { _terrainHeightAt } from '../land/terrain';
import { notify, tellOfDelay } from '../page/entries';
import { addFinished, FINISHES } from '../scene/finishes';
import { autoFit, type Fit, loadModel, standAt } from '../scene/models';
import { groundDisc } from '../scene/painted';
import type { Stage } from '../scene/stage';
import { BUILD_CATALOG, type CatalogEntry, catalogEntry } from './catalogue';
import { metaOf } from './construction';
import { _sinkForBuilding, registerBuilding } from './footprints';
import { type Landmark, OTA_ROSTER, TH_HEIGHTS, TH_SINK, TOWN_HALL_URL } from './landmarks';

let shadowDisc: Mesh | undefined;

export function _shadowSprite(radius: number): Mesh {
  // The disc is painted on first use. Its clones share geometry and material, so disposing of
  // those for one clone would hit the others.
  shadowDisc ??= groundDisc(
    128,
    [
      [0, 'rgba(0,0,0,0.55)'],
      [0.55, 'rgba(0,0,0,0.25)'],
      [1, 'rgba(0,0,0,0)'],
    ],
    0.9,
  );
  const disc = shadowDisc.clone();
  disc.scale.setScalar(radius);
  return disc;
}

/** Answers the function that lays a disc for good. All that are laid take one draw call. */
function addShadowDiscs({ scene }: Stage): (disc: Mesh) => void {
  const { geometry, material, renderOrder } = _shadowSprite(1);
  // There is room for one disc per catalogue entry. The count starts at 0 and grows with each disc
  // laid, so unused places are not drawn.
  const discs = new InstancedMesh(geometry, material, BUILD_CATALOG.length);
  scene.add(Object.assign(discs, { count: 0, renderOrder, frustumCulled: false }));
  return disc => {
    // The disc is not in the scene, so nothing else brings its matrix up to date. The matrix is
    // copied, and moving the disc later changes nothing.
    disc.updateMatrix();
    discs.setMatrixAt(discs.count++, disc.matrix);
    discs.instanceMatrix.needsUpdate = true;
  };
}

/** Sets a building and its shadow on the land. Its ghost comes this way too, and so covers the same ground. */
export function seatBuilding(
  fit: Fit,
  shadow: Mesh,
  entry: CatalogEntry,
  at: Spot & { rot?: number },
): void {
  const groundY = _terrainHeightAt(at.x, at.z);
  // The renderer counts its angles anticlockwise.
  standAt(fit, at, groundY - _sinkForBuilding(entry.targetH), -(at.rot ?? 0));
  // The small lift keeps the disc from lying in the same plane as the ground and flickering.
  shadow.position.set(at.x, groundY + 0.05, at.z);
}

export async function loadTownHall(
  city: City,
  stage: Stage,
  relief: Promise<unknown>,
): Promise<void> {
  const file = await loadModel(TOWN_HALL_URL);
  if (!file) return;
  // Loading has already begun by now, so the two waits overlap. Measured any earlier, the ground
  // could still lack its relief.
  await relief;
  // A level without a height of its own takes that of level 1.
  const height = TH_HEIGHTS[city.level] ?? TH_HEIGHTS[1];
  const fit = autoFit(file.scene, height);
  // The sink is a share of the height, so a taller hall stands deeper in the ground.
  standAt(fit, { x: 0, z: 0 }, _terrainHeightAt(0, 0) - TH_SINK * height);
  addFinished(stage, file.scene, FINISHES.townHall);
  registerBuilding(city, { x: 0, z: 0, r: 1.05 * fit.halfW, name: 'town_hall' });
}

/** The buildings that can be tapped, and how they come into the city once the land has its relief. */
export function makeBuildings(city: City, stage: Stage, relief: Promise<unknown>) {
  const tappable = new Map<Object3D, Pickable>();
  const layShadow = addShadowDiscs(stage);

  function enter({ model, halfW }: Fit, { x, z }: Spot, name: string, meta: BuildingMeta): void {
    // The list and the map hold the same object, and the map finds it by the root of its model.
    const pickable = { root: model, meta };
    registerBuilding(city, { x, z, r: halfW, name });
    city.pickables.push(pickable);
    tappable.set(model, pickable);
  }

  /** A building that has just been bought brings its model along, and stands at once. */
  async function loadKitbashBuilding(
    built: BuiltBuilding,
    { animate = false, model }: { animate?: boolean; model?: Object3D } = {},
  ): Promise<void> {
    const entry = catalogEntry(built.key);
    const house = model ?? (entry && (await loadModel(entry.url)))?.scene;
    // An unknown key or a failed load ends here, before a shadow or a footprint is left behind.
    if (!entry || !house) return;
    await relief;
    const fit = autoFit(house, entry.targetH);
    const shadow = _shadowSprite(1.25 * fit.halfW);
    seatBuilding(fit, shadow, entry, built);
    // Seating comes first, since this copies the place of the shadow.
    layShadow(shadow);
    addFinished(stage, house, FINISHES.building);
    // Seating must be done here too, because the drop takes the present height of the model as its
    // landing.
    if (animate) _dropIn(stage, fit, built, shadow.position.y);
    enter(fit, built, entry.key, metaOf(entry));
  }

  async function loadLandmark(landmark: Landmark): Promise<void> {
    const { name, targetH, meta } = landmark;
    const tell = () => tellOfDelay(name);
    const complaint = `[empire-3d] OTA ${name} failed`;
    const file = await loadModel(`${OTA_BUILDINGS_URL}${name}.glb`, complaint, tell);
    if (!file) return tell();
    const fit = autoFit(file.scene, targetH);
    standAt(fit, landmark, 0, landmark.rot);
    addFinished(stage, file.scene, FINISHES.landmark);
    enter(fit, landmark, name, meta);
    console.log(
      `[empire-3d] OTA ${name} loaded (${targetH}u tall, collision_r=${fit.halfW.toFixed(1)})`,
    );
    notify(meta.icon, `<b>${meta.title}</b> arrived in the empire`);
  }

  function loadOtaBuildings(): void {
    notify(
      '🏰',
      `Downloading the bonus pack of <b>${OTA_ROSTER.length}</b> imperial buildings…`,
      4000,
    );
    // The loads are not awaited, so they run side by side, and a landmark without a file does not
    // hold up the rest.
    for (const landmark of OTA_ROSTER) loadLandmark(landmark);
  }

  return { tappable, loadKitbashBuilding, loadOtaBuildings };
}
