/*
 * Places buildings in the order the game needs: find a site near the tap, make room on it, then
 * record the building. The lists of buildings, bushes and occupied ground are shared by the
 * modules under test, so leftovers from one case would change the next.
 */
import { Group } from 'three';
import { expect, test } from 'vitest';
import { OCCUPANCY } from '../../engine/occupancy';
import { inWater } from '../../engine/terrain-height';
import { type GatherNode, gatherNodes, questBuilds } from '../adventure-state';
import { footprintOf } from '../building/footprints';
import { makeRoomFor } from '../gathering/make-room';
import { onVillageBank } from '../gathering/river-crossing';
import { clearSiteNear } from './clear-site';
import { STORY_QUESTS } from './quest-table';

/** Half the width of the widest model that a `foot` allows. */
const halfWidth = (foot: number) => 1.66 * foot;

test('a tap on the open meadow keeps its tile', () => {
  questBuilds.length = 0;
  expect(clearSiteNear({ x: -20.4, z: 40.2 }, 5)).toEqual({ x: -21, z: 41 });
});

test.each([
  ['beside the hero', -2, 11],
  ['on the river’s brow', 4, 4],
  ['on the far bank', 16, -15],
])('the whole story tapped on one spot %s stands apart and dry, and buries no bush', (_, x, z) => {
  // Setting the length empties the arrays in place, so other modules that hold them see them empty
  // too.
  questBuilds.length = gatherNodes.length = OCCUPANCY.length = 0;
  for (const [dx, dz] of [
    [0, 0],
    [5, 0],
    [-5, 0],
    [10, 0],
  ]) {
    gatherNodes.push({ g: new Group().translateX(x + dx).translateZ(z + dz) } as GatherNode);
  }
  for (const {
    glb,
    foot: [foot],
  } of STORY_QUESTS.map(quest => quest.build)) {
    const site = clearSiteNear({ x, z }, foot);
    makeRoomFor(footprintOf(site, foot));
    // Recorded inside the loop, so that the later searches and the checks below have the earlier
    // houses to reckon with.
    questBuilds.push({ ...site, glb, foot, group: new Group() });
  }

  for (const house of questBuilds) {
    const half = halfWidth(house.foot);
    // Buildings are treated as squares along the axes, so being apart on one axis is enough and
    // the larger distance counts.
    const gapTo = (at: { x: number; z: number }) =>
      Math.max(Math.abs(at.x - house.x), Math.abs(at.z - house.z)) - half;
    // Two houses of foot 3 have half widths of 4.98, so their centres must be more than 9.36 apart
    // on one axis; 0.6 of overlap is tolerated.
    for (const other of questBuilds.filter(each => each !== house))
      expect(gapTo(other) - halfWidth(other.foot)).toBeGreaterThan(-0.6);
    for (const { g } of gatherNodes) expect(gapTo(g.position)).toBeGreaterThan(-0.3);
    expect([-half, half].some(dx => inWater(house.x + dx, house.z + half))).toBe(false);
    expect(onVillageBank(house)).toBe(onVillageBank({ x, z }));
  }
  // Making room can shift a bush, and it must not end up in the river.
  for (const { g } of gatherNodes) expect(inWater(g.position.x, g.position.z)).toBe(false);
});
