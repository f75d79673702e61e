// @vitest-environment happy-dom
import { BoxGeometry, Group, Mesh, Raycaster, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { adventure, type GatherNode, gatherNodes } from './adventure-state';
import { type PlacedBuilding, placedBuildings } from './building/kingdom';
import { regToDef } from './building/placement-definition';
import { routePress } from './tap-router';

function boxAt(z: number, size: number): Group {
  const box = new Mesh(new BoxGeometry(size, size, size).translate(0, size / 2, 0));
  const group = new Group().add(box).translateZ(z);
  group.updateMatrixWorld(true);
  return group;
}

test.each([
  ['before a house is gathered', 8, true],
  ['hidden behind one is not', -8, false],
])('a tapped bush %s', (_, z, isGathered) => {
  document.body.innerHTML = '<div id="bld-upgrade"></div>';
  const bush = { g: boxAt(z, 1), kind: 'food', ready: true, canBeChopped: true } as GatherNode;
  const house = { def: regToDef('cottage'), id: 'cottage', level: 1, group: boxAt(0, 6) };
  gatherNodes.splice(0, 1, bush);
  placedBuildings.splice(0, 1, house as PlacedBuilding);
  adventure.pendingGather = null;

  const eye = new Vector3(0, 2, 30);
  const ray = new Raycaster(eye, new Vector3(0, 0.9, z).sub(eye).normalize());
  routePress({ x: 0, y: 0, ray, ground: null });
  expect(adventure.pendingGather === bush).toBe(isGathered);
});
