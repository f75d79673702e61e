import { BoxGeometry, ConeGeometry, Group, type Object3D } from 'three';
import { addChimneySmoke } from '../../engine/effects/chimney-smoke';
import { discard } from '../../engine/engine-switch';
import { addPad, addShadow } from '../../engine/land/decals';
import { partOf } from '../../engine/land/instances';
import { castShadows } from '../../engine/scene-graph';
import { SOLIDS } from '../../engine/solid-circles';
import { snap, TILE } from '../../engine/world-layout';
import { addPlot, loadFitted } from './plots';
import { BUILDINGS, HOUSE_ROW_TZ, HOUSES, type VillageBuilding } from './village-plan';

/** Only walls and roofs take a tap: the trodden earth round them is ground to walk on. */
export const pickables = new Map<Object3D, VillageBuilding>();

function makeStandIn({ id, color }: VillageBuilding): Group {
  const height = id === 'cottage' ? 1.4 : 2;
  // A cone with four sides is a pyramid, and the eighth of a turn lines its edges up with the
  // walls. Over a box 2 high, the roof's middle is at 2.5, so its foot meets the top of the walls.
  const roof = new ConeGeometry(TILE * 0.7, 1, 4).rotateY(Math.PI / 4);
  return new Group().add(
    partOf(new BoxGeometry(TILE * 0.9, height, TILE * 0.9), height / 2, { color }),
    partOf(roof, height + 0.5, { color: 0x8a3b2a, flatShading: true }),
  );
}

function addCivicBuilding(building: VillageBuilding): void {
  const [x, z] = [snap(building.tx), snap(building.tz)];
  const standIn = castShadows(makeStandIn(building));
  const body = new Group().add(standIn);
  const plot = addPlot(x, z, building.rot).add(body);
  addPad(plot, building.foot * 1.35);
  SOLIDS.push({ x, z, r: building.foot * 0.6 });
  pickables.set(body, building);
  loadFitted(building, model => {
    discard(standIn);
    body.add(model);
    addShadow(plot, building.foot * 1.05);
  });
}

function addHouse({ tx, glb }: (typeof HOUSES)[number], i: number): void {
  const [x, z] = [snap(tx), snap(HOUSE_ROW_TZ)];
  // Scatters the houses up to 0.08 rad either way, the same on every load. House 1 gives 13, so
  // (0.13 - 0.5) * 0.16 is about -0.059.
  const askewRad = (((i * 113) % 100) / 100 - 0.5) * 0.16;
  SOLIDS.push({ x, z, r: 1.7 });
  loadFitted({ glb, foot: 3, height: 5 }, model => {
    const plot = addPlot(x, z, Math.PI + askewRad).add(model);
    addShadow(plot, 1.9);
    addPad(plot, 2.5);
  });
  addChimneySmoke(x + 0.3, 4.7, z - 0.3, { count: 9, windx: 0.16 + 0.03 * i });
}

function addWell(): void {
  const [x, z] = [snap(0), snap(3)];
  SOLIDS.push({ x, z, r: 1.3 });
  loadFitted({ glb: 'well_warm.glb', foot: 2, height: 2.6 }, model =>
    addPad(addPlot(x, z).add(model), 1.7),
  );
}

export function addVillage(): void {
  BUILDINGS.forEach(addCivicBuilding);
  HOUSES.forEach(addHouse);
  addWell();
  // These numbers stand on their own: a change to the plan does not move this smoke.
  addChimneySmoke(13, 5.2, 12.5, { peak: 0.46, rise: 0.9, endScl: 2.1, windx: 0.2 });
}
