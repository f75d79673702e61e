// @vitest-environment happy-dom
import { BoxGeometry, Group, Mesh } from 'three';
import { beforeAll, expect, test } from 'vitest';
import { lookAtPoint } from '../engine/cameras/map-camera';
import { camOcclusion } from '../engine/cameras/occlusion';
import { aimAt, vScreen } from '../engine/screen-points';
import { occluderSources } from '../engine/slots';
import { player } from '../engine/view-state';
import { adventure, type GatherNode, gatherNodes } from './adventure-state';
import { type PlacedBuilding, placedBuildings } from './building/kingdom';
import { regToDef } from './building/placement-definition';
import { routePress } from './tap-router';

/** `nearness` to the eye is counted from the house's middle. */
function boxAt(nearness: number, size: number): Group {
  const box = new Mesh(new BoxGeometry(size, size, size).translate(0, size / 2, 0));
  const group = new Group().add(box);
  group.position.set(nearness, 0, nearness);
  group.updateMatrixWorld(true);
  return group;
}

beforeAll(() => {
  const house = { def: regToDef('cottage'), id: 'cottage', level: 1, group: boxAt(0, 6) };
  placedBuildings.push(house as PlacedBuilding);
  occluderSources.push(() => [house.group]);
});

test.each([
  ['before a house is gathered', 3.6, 30, true],
  ['hidden behind a house is not', -4, 30, false],
  ['seen through the house that hides the hero is gathered', -4, -5, true],
])('a tapped bush %s', (_, bushAt, heroAt, isGathered) => {
  document.body.innerHTML = '<div id="bld-upgrade"></div>';
  const bush = { g: boxAt(bushAt, 1), kind: 'food', ready: true, canBeChopped: true } as GatherNode;
  gatherNodes.splice(0, 1, bush);
  Object.assign(player, { hero: boxAt(heroAt, 1) });
  lookAtPoint(0, 0, 12);
  for (let frame = 0; frame < 4; frame++) camOcclusion();

  adventure.pendingGather = null;
  const { x, y } = vScreen(bush.g, 0.9);
  routePress(aimAt(x, y));
  expect(adventure.pendingGather === bush).toBe(isGathered);
});
