import type { Geometry } from '../../shapes/geometry';
import { RayTree } from '../../shapes/occlusion';

/** The world makes a house 1.8 times as wide as its plot's number, and lights a doorway half that number ahead. */
const DOORWAY_SHARE = 0.5 / 1.8;

/** The door leaf lies this far before the doorway's middle, so that the frame closes round it. */
const DOOR_AHEAD = 0.18;
const FAR = 20;

/** Slides a house forward or back until its door is where the world puts the lit doorway. */
export function withDoorInPlace(house: Geometry): Geometry {
  const { low, high } = house.bounds();
  const side = Math.max(high[0] - low[0], high[2] - low[2]);
  // Slightly askew, since a ray along an axis misses the flat boxes of the tree.
  const door = FAR - new RayTree(house).freeWay([0.05, 1.1, FAR], [1e-6, 1e-6, -1], FAR * 2);
  return house.move([0, 0, side * DOORWAY_SHARE + DOOR_AHEAD - door]);
}
