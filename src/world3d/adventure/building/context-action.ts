/*
 * Finds what the hero can do where he stands, shows it on the action button and does it on demand.
 * `nearestContext` weighs resources, doors, the guide and villagers by distance alone; both the
 * button's label and its press ask it, so they follow the same rule. When nothing is in reach, the
 * press falls back to `act`, which looks over the whole map and may send the hero walking.
 */
import { html, render, type TemplateResult } from 'lit-html';
import { $ } from '../../../shared/element';
import { roomPop } from '../../engine/messages';
import { sfx } from '../../engine/sound/effects';
import { cam, player } from '../../engine/view-state';
import { groundDistance, type WorldPoint } from '../../engine/world-layout';
import { adventure, type GatherNode, gatherNodes, type LootKind, movers } from '../adventure-state';
import { elderSpeaks } from '../elder';
import { gatherChallenge } from '../gathering/gather-challenge';
import { canGather, replantTree } from '../gathering/gather-nodes';
import { GATHER_REACH, gatherAt, nearestNode, sendToGather } from '../gathering/gather-walk';
import { wantedNode } from '../gathering/wanted-node';
import { villagerSay } from '../quests/walk-in-villagers';
import { ENTERABLE } from './doors';
import { enterBuilding, padIsOpen } from './sleeping-buildings';

type Verb = 'chop' | 'gather' | 'enter' | 'talk';

const AXE = html`<svg width="27" height="27" viewBox="0 0 27 27" aria-hidden="true">
  <path d="M5 25L18 3" stroke="#7a4520" stroke-width="3.6" stroke-linecap="round"/>
  <path d="M13 5l3-3.5 4 3.5c2 1 4 1 6.5.5.5 5-2 10-7 12.5.5-3 0-6-2-8.5z" fill="#eef4f6" stroke="#0f2c39"
    stroke-width="1.5" stroke-linejoin="round"/></svg>`;

const VERB_ICONS: Record<Verb, string | TemplateResult> = {
  chop: AXE,
  gather: '🫐',
  enter: '🚪',
  talk: '💬',
};
const DESTINATIONS: Partial<Record<LootKind, string>> = { wood: 'tree', food: 'berries' };

/**
 * Infinite while there is no hero, so that nothing counts as in reach.
 */
export const toHero = (point: WorldPoint) =>
  player.hero ? groundDistance(player.hero.position, point) : Number.POSITIVE_INFINITY;

function gather(node: GatherNode): void {
  // In the person views the player does his own walking.
  if (toHero(node.g.position) <= GATHER_REACH || cam.viewMode !== 'iso') gatherAt(node);
  else {
    sendToGather(node);
    sfx('tap');
  }
}

/** What the hero could do with the nearest thing in reach. */
export function nearestContext(): { verb: Verb; run(): void } | undefined {
  let nearest: ReturnType<typeof nearestContext>;
  // Shared by all the searches below, so a later kind wins only by being nearer: a villager at 2
  // beats a tree at 3.
  let least = Number.POSITIVE_INFINITY;
  // More than a question: a yes also records the distance as the one to beat. Call it last, and
  // only for things that can really be chosen. At equal distances the earlier one stays.
  const isNearer = (point: WorldPoint, reach: number) => {
    const distance = toHero(point);
    if (distance > reach || distance >= least) return false;
    least = distance;
    return true;
  };
  for (const node of gatherNodes) {
    // Readiness comes first, or a spent node would set the distance to beat and hide a usable
    // thing behind it.
    if (!node.ready || !isNearer(node.g.position, 6.5)) continue;
    nearest = { verb: node.kind === 'wood' ? 'chop' : 'gather', run: () => gather(node) };
  }
  for (const entry of ENTERABLE) {
    // The reach grows with the building: one with `r` 3 can be entered from 4.4 away.
    if (isNearer(entry, entry.r + 1.4))
      nearest = { verb: 'enter', run: () => enterBuilding(entry) };
  }
  if (adventure.guide && isNearer(adventure.guide.position, 4.5))
    nearest = { verb: 'talk', run: elderSpeaks };
  for (const mover of movers) {
    if (isNearer(mover.grp.position, 3.4))
      nearest = { verb: 'talk', run: () => villagerSay(mover) };
  }
  return nearest;
}

let drawn: Verb | 'action' | undefined;

/** Runs every frame, so the button is touched only when its verb changes. */
export function updateActionCtx(): void {
  const verb = nearestContext()?.verb ?? 'action';
  // While the button is not on the page, `drawn` stays as it was, so the next frame tries again.
  const button = verb === drawn ? null : $('btn-act');
  if (!button) return;
  // Before the first drawing the button is emptied, so that nothing the page put there stays
  // beside the icon.
  if (!drawn) button.replaceChildren();
  drawn = verb;
  button.classList.toggle('ready', verb !== 'action');
  button.classList.toggle('idle', verb === 'action');
  const icon = verb === 'action' ? AXE : VERB_ICONS[verb];
  render(
    html`<span class="ab-ic">${icon}</span><span class="ab-tx">${verb.toUpperCase()}</span>`,
    button,
  );
}

/** Gathers the nearest resource of the whole map, or walks there; replants when the quest waits for a tree. */
export function act() {
  if (!player.hero) return 'no-hero';
  const wanted = wantedNode();
  // A node the quest wants is taken here only as a stump to replant; otherwise the nearest one
  // that can be gathered will do.
  const node = wanted?.choppedDown ? wanted : nearestNode(canGather);
  if (!node) return 'nothing nearby';
  if (toHero(node.g.position) <= 3.8) {
    if (node.choppedDown) replantTree(node);
    else gatherChallenge(node);
    return { acted: node.kind };
  }
  sendToGather(node);
  // Kinds without a name of their own, neither wood nor food, are announced as a mine.
  const destination = node.choppedDown ? 'stump' : (DESTINATIONS[node.kind] ?? 'mine');
  roomPop(`▸ Heading to the ${destination}…`);
  return { walkingTo: node.kind };
}

/** The ACTION button and the E key. */
export function doActionCtx(): Verb | 'walk' | null {
  // The key still arrives while a sum is open, and must not swap it for an easier one.
  if (padIsOpen()) return null;
  const context = nearestContext();
  if (context) context.run();
  else act();
  // `walk` means only that nothing was in reach: `act` may have found no node, or gathered one at
  // once.
  return context?.verb ?? 'walk';
}
