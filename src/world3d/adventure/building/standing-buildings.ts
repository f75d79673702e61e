import type { Group, Raycaster } from 'three';
import { wholeBetween } from '../../../shared/random';
import { isGlass } from '../../engine/cameras/occlusion';
import { discard } from '../../engine/engine-switch';
import { makeGroundRing } from '../../engine/ground-ring';
import { addShadow } from '../../engine/land/decals';
import { distanceTo, hits } from '../../engine/screen-points';
import { removeSolids } from '../../engine/solid-circles';
import { groundDistance } from '../../engine/world-layout';
import { spinners } from '../../engine/world-lists';
import { type GatherNode, gatherNodes } from '../adventure-state';
import { depositUnder, letTapsThrough, OWN_SPOT } from './building-body';
import { ENTERABLE, registerEnter } from './doors';
import { type PlacedBuilding, type Plot, placedBuildings } from './kingdom';
import { levelMarkers, setLevelMarker } from './level-crystals';
import { incomeAtLevel } from './prices';
import { windmills } from './windmill';

export const producers = (): GatherNode[] => gatherNodes.filter(node => node.isMine);

export const pickBuildingAt = (ray: Raycaster): PlacedBuilding | undefined =>
  placedBuildings.find(building => hits(ray, building.group));

/** To the nearest that is not glass. */
export const distanceToBuildings = (ray: Raycaster): number =>
  distanceTo(
    ray,
    placedBuildings.map(({ group }) => group).filter(group => !isGlass(group)),
  );

function addProducerNode(group: Group, kind: 'gold'): void {
  const ring = makeGroundRing({ inner: 1.5, outer: 1.85, color: 0xffd23d, opacity: 0.5 });
  group.add(ring);
  gatherNodes.push({
    g: group,
    kind,
    species: kind,
    count: wholeBetween(3, 7, Math.random),
    ready: true,
    canBeChopped: true,
    respawn: false,
    cooldown: 3500,
    ring,
    isMine: true,
  });
}

/** Makes a finished or restored building part of the kingdom. */
export function standBuilding(plot: Plot, group: Group, level: number): PlacedBuilding {
  const { def, x, z, ry } = plot;
  const building = {
    group,
    id: def.regId,
    def,
    level,
    productionRate: incomeAtLevel({ def, level }),
    x,
    z,
    ry,
  };
  placedBuildings.push(building);
  letTapsThrough(addShadow(group, def.foot * 0.5));
  const deposit = depositUnder(plot);
  if (deposit) deposit.g.visible = false;
  if (def.produces) addProducerNode(group, def.produces);
  registerEnter(group, x, z, def.foot, def.glb);
  setLevelMarker(building);
  return building;
}

function dropFrom<T>(list: T[], isGone: (entry: T) => unknown): void {
  list.splice(0, list.length, ...list.filter(entry => !isGone(entry)));
}

/** Undoes all that `standBuilding` and the laying of its ground did. */
export function removeBuilding(building: PlacedBuilding): void {
  const { group } = building;
  const isPart = ({ id }: { id: number }) => group.getObjectById(id);
  // Workers and anomalies on their way here see by this that they must choose anew.
  building.productionRate = 0;
  for (const node of gatherNodes) if (node.g === group) node.ready = false;

  dropFrom(placedBuildings, other => other === building);
  dropFrom(gatherNodes, node => node.g === group);
  dropFrom(ENTERABLE, entry => entry.group === group);
  dropFrom(windmills, mill => isPart(mill.pivot));
  dropFrom(spinners, spinner => isPart('pivot' in spinner ? spinner.pivot : spinner.glow));
  levelMarkers.delete(building);
  removeSolids(circle => groundDistance(circle, building) < OWN_SPOT);
  const deposit = depositUnder(building);
  if (deposit) {
    deposit.occupied = false;
    deposit.g.visible = true;
  }
  discard(group);
}
