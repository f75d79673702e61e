/** Who gets a press on the world: the first claimant of the list that wants it. */

import { hits } from '../engine/screen-points';
import type { Aim, Claimant } from '../engine/slots';
import { sfx } from '../engine/sound/effects';
import { cam } from '../engine/view-state';
import { groundDistance } from '../engine/world-layout';
import { deflect, pickAnomalyAt } from './actors/anomalies';
import { adventure, type GatherNode, gatherNodes } from './adventure-state';
import { demolishAt, demolishing } from './building/demolition';
import { advGhostMove, beingPlaced } from './building/placement';
import { pickBuildingAt } from './building/standing-buildings';
import { openUpgrade } from './building/upgrades';
import { elderSpeaks } from './elder';
import { canGather, replantTree } from './gathering/gather-nodes';
import { sendToGather } from './gathering/gather-walk';
import { chooseSite, completeQuest } from './quests/quest-ladder';

/** A bush or a stump is smaller than a child's finger, so the ground round it counts too. */
const NODE_FOOT = 1.5;

const questSite: Claimant = ({ ground }) => {
  if (!adventure.placeChooser) return false;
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

const building: Claimant = ({ ray }) => {
  const tapped = pickBuildingAt(ray);
  if (!tapped) return false;
  openUpgrade(tapped);
  sfx('tap');
  return true;
};

/** Rays also meet hidden things, such as a felled fir. */
function isAimedAt(node: GatherNode, { ray, ground }: Aim): boolean {
  if (ground && groundDistance(ground, node.g.position) <= NODE_FOOT) return true;
  return node.g.children.some(part => part.visible && hits(ray, part));
}

const stump: Claimant = aim => {
  const felled = gatherNodes.find(node => node.choppedDown && isAimedAt(node, aim));
  if (felled) replantTree(felled);
  return felled !== undefined;
};

const gatherNode: Claimant = aim => {
  const node = gatherNodes.find(each => canGather(each) && isAimedAt(each, aim));
  if (!node) return false;
  sendToGather(node);
  sfx('tap');
  return true;
};

const CLAIMANTS: readonly Claimant[] = [
  questSite,
  ghost,
  demolition,
  elder,
  foundation,
  anomaly,
  building,
  stump,
  gatherNode,
];

export const routePress: Claimant = aim =>
  !adventure.advNode && CLAIMANTS.some(claim => claim(aim));
