/*
 * Checks which node is picked for a quest that lacks wood, with a bush and two firs put into the
 * shared list.
 */
import { Group } from 'three';
import { expect, test } from 'vitest';
import { adventure, type GatherNode, gatherNodes } from '../adventure-state';
import { wantedNode } from './wanted-node';

const nodeAt = (x: number, kind: string, standing: object) =>
  ({ g: new Group().translateX(x), kind, ...standing }) as GatherNode;

const [READY, FELLED] = [{ ready: true }, { ready: false, choppedDown: true }];

test('while a quest lacks wood a felled fir is looked for only when none stands, and never a bush', () => {
  adventure.qState = 'gather';
  const [bush, near, far] = [
    nodeAt(1, 'food', READY),
    nodeAt(3, 'wood', FELLED),
    nodeAt(9, 'wood', READY),
  ];
  gatherNodes.push(bush, near, far);
  expect(wantedNode()).toBe(far);
  // This changes the very object in the list, so now both firs are felled and the nearer one wins.
  Object.assign(far, FELLED);
  expect(wantedNode()).toBe(near);
});
