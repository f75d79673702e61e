/** Who gets a press on the world: the first claimant of the list that wants it. */

import { distanceTo, hits } from '../engine/screen-points';
import type { Aim, Claimant } from '../engine/slots';
import { sfx } from '../engine/sound/effects';
import { cam } from '../engine/view-state';
import { groundDistance } from '../engine/world-layout';
import { deflect, pickAnomalyAt } from './actors/anomalies';
import { adventure, type GatherNode, gatherNodes } from './adventure-state';
import { demolishAt, demolishing } from './building/demolition';
import { advGhostMove, beingPlaced } from './building/placement';
import { distanceToBuildings, pickBuildingAt } from './building/standing-buildings';
import { openUpgrade } from './building/upgrades';
import { elderSpeaks } from './elder';
import { canGather, replantTree } from './gathering/gather-nodes';
import { sendToGather } from './gathering/gather-walk';
import { chooseSite, completeQuest } from './quests/quest-ladder';

/** A bush or a stump is smaller than a child's finger, so the ground round it counts too. */
const NODE_FOOT = 1.5;

const questSite: Claimant = ({ ground }) => {
  if (!adventure.placeChooser || demolishing()) return false;
  // During a beat the camera shows other land, and the child has not been asked yet.
  if (ground && !cam.cineActive) chooseSite(ground.x, ground.z);
  return true;
};

const ghost: Claimant = ({ ground }) => {
  if (!beingPlaced()) return false;
  if (ground) advGhostMove(ground.x, ground.z);
  return true;
};

const demolition: Claimant = ({ ray }) => demolishing() && demolishAt(ray);

const elder: Claimant = ({ ray }) => {
  if (!adventure.guide || !hits(ray, adventure.guide)) return false;
  elderSpeaks();
  return true;
};

const foundation: Claimant = ({ ray }) => {
  if (!adventure.foundation || !hits(ray, adventure.foundation.g)) return false;
  completeQuest();
  return true;
};

const anomaly: Claimant = ({ ray }) => {
  const tapped = pickAnomalyAt(ray);
  if (!tapped) return false;
  deflect(tapped);
  sfx('tap');
  return true;
};

/** From the eye to where a tap meets a node; endless when it misses. Rays also meet hidden things, such as a felled fir. */
function distanceOf(node: GatherNode, { ray, ground }: Aim): number {
  const isAtFoot = ground && groundDistance(ground, node.g.position) <= NODE_FOOT;
  const seen = node.g.children.filter(part => part.visible);
  return Math.min(
    distanceTo(ray, seen),
    isAtFoot ? ray.ray.origin.distanceTo(ground) : Number.POSITIVE_INFINITY,
  );
}

function nodeUnder(aim: Aim, suits: (node: GatherNode) => unknown) {
  let nearest: { node?: GatherNode; distance: number } = { distance: Number.POSITIVE_INFINITY };
  for (const node of gatherNodes.filter(suits)) {
    const distance = distanceOf(node, aim);
    if (distance < nearest.distance) nearest = { node, distance };
  }
  return nearest;
}

const growsHere = (node: GatherNode) => !node.isMine && (node.choppedDown || canGather(node));

/** What stands before a building, or is seen through it, gets the tap. */
const building: Claimant = aim => {
  const tapped = pickBuildingAt(aim.ray);
  if (!tapped || nodeUnder(aim, growsHere).distance < distanceToBuildings(aim.ray)) return false;
  openUpgrade(tapped);
  sfx('tap');
  return true;
};

const stump: Claimant = aim => {
  const { node } = nodeUnder(aim, each => each.choppedDown);
  if (node) replantTree(node);
  return node !== undefined;
};

const gatherNode: Claimant = aim => {
  const { node } = nodeUnder(aim, canGather);
  if (!node) return false;
  sendToGather(node);
  sfx('tap');
  return true;
};

const CLAIMANTS: readonly Claimant[] = [
  // Who places a house of her own, or tears one down, does not mean the quest that waits.
  ghost,
  demolition,
  questSite,
  elder,
  foundation,
  anomaly,
  building,
  stump,
  gatherNode,
];

export const routePress: Claimant = aim =>
  !adventure.advNode && CLAIMANTS.some(claim => claim(aim));
