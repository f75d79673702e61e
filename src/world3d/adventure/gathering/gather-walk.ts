/** From the tap on a node to its challenge: the walk, then the swing of the axe. */
import { Vector3 } from 'three';
import { endHeroGather, playHeroGather } from '../../engine/hero/hero-actions';
import { showHeroRing } from '../../engine/hero/hero-marks';
import { sfx } from '../../engine/sound/effects';
import { player, walkTo } from '../../engine/view-state';
import { groundDistance } from '../../engine/world-layout';
import { adventure, type GatherNode, gatherNodes } from '../adventure-state';
import { padIsOpen } from '../building/sleeping-buildings';
import { gatherChallenge } from './gather-challenge';
import { nextWaypoint, walkingDistance } from './river-crossing';

export const GATHER_REACH = 3.6;
/** The hero stops this far before a node; inside a fir he could not be seen. */
const STANDING_ROOM = 1.5;

let swinging = false;
/** Where the hero was last led. Once he heads elsewhere, the player has taken over. */
const ledTo = new Vector3();

export function nearestNode(isWanted: (node: GatherNode) => boolean): GatherNode | undefined {
  const from = player.hero?.position ?? { x: 0, z: 0 };
  let nearest: GatherNode | undefined;
  let shortest = Number.POSITIVE_INFINITY;
  for (const node of gatherNodes) {
    const distance = walkingDistance(from, node.g.position);
    if (distance >= shortest || !isWanted(node)) continue;
    nearest = node;
    shortest = distance;
  }
  return nearest;
}

function leadHero(from: Vector3, node: GatherNode): void {
  const to = nextWaypoint(from, node.g.position);
  const short = to === node.g.position ? STANDING_ROOM : 0;
  const share = Math.max(0, 1 - short / groundDistance(from, to)) || 0;
  walkTo(from.x + (to.x - from.x) * share, from.z + (to.z - from.z) * share);
  ledTo.copy(player.moveTarget);
}

export function sendToGather(node: GatherNode): void {
  adventure.pendingGather = node;
  if (!player.hero) return;
  leadHero(player.hero.position, node);
  showHeroRing();
}

/** The hero turns to the node and works at it for a moment; then its challenge opens. */
export function gatherAt(node: GatherNode): void {
  const { hero } = player;
  adventure.pendingGather = null;
  if (!hero || swinging || !node.ready) return;
  swinging = true;
  const { x, z } = node.g.position;
  hero.rotation.y = Math.atan2(x - hero.position.x, z - hero.position.z);
  sfx('tap');
  const seconds = playHeroGather(node.kind);
  const finish = () => {
    swinging = false;
    endHeroGather();
    // A child taps again and again while the hero works.
    if (adventure.pendingGather === node) adventure.pendingGather = null;
    // Meanwhile an anomaly may have been tapped, which has a sum of its own.
    if (node.ready && !padIsOpen()) gatherChallenge(node);
  };
  setTimeout(finish, seconds ? Math.min(950, Math.max(500, 700 * seconds)) : 450);
}

export function tickGatherWalk(hero: Vector3): void {
  const node = adventure.pendingGather;
  if (!node) return;
  if (player.moving) {
    if (player.moveTarget.equals(ledTo)) leadHero(hero, node);
    return;
  }
  const inReach = groundDistance(hero, node.g.position) <= GATHER_REACH;
  if (inReach && !padIsOpen() && !swinging) gatherAt(node);
}
