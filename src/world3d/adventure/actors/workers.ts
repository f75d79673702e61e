/*
 * Gives the errand rules a body in the scene. Once a frame each worker takes his position from his
 * figure, is stepped by the rules and drawn again, and the news of that step becomes sounds,
 * messages and the treasury notice. A worker waiting for an answer gets a badge; tapping it opens
 * a challenge, and solving that hands in the pack, pays the gold and sends him off again. The
 * shared list of workers also settles how badges are spread and when the notice may go.
 */
import { MathUtils } from 'three';
import { confettiBurst } from '../../engine/effects/feedback';
import { roomPop } from '../../engine/messages';
import { vScreen } from '../../engine/screen-points';
import { chime, sfx } from '../../engine/sound/effects';
import { inWater, terrainH, tooSteep } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { BRIDGE_DECK, groundDistance, inBridgeCircle } from '../../engine/world-layout';
import { gatherNodes } from '../adventure-state';
import { townHalls } from '../building/kingdom';
import { gatherChallenge } from '../gathering/gather-challenge';
import { grantAvatarPoints } from '../learning/avatar';
import { hideNotice, showNotice } from '../notice';
import { grantGold, treasuryIsFull } from '../treasury';
import { RES } from '../wallet';
import { spawnAnomaly } from './anomalies';
import { loadRoleClips, makeWorkerFigure } from './worker-figure';
import { type Errand, handInPack, newErrand, stepErrand, type Workplace } from './worker-rules';

const VILLAGE_GREEN = { x: 0, z: 12 };
const BANNER = 'treasury-banner';
const BADGE_PX = 48;
/**
 * Food has no entry, so a worker without a role of his own gets no role at a food node.
 */
const ROLES: Record<string, string> = { wood: 'chop', gold: 'mine', stone: 'mine' };

export interface Worker extends Errand {
  figure: ReturnType<typeof makeWorkerFigure>;
  o: Worker['figure']['group'];
  /** Without one he works as his node demands. */
  role?: string;
  /** Over his head while his pack waits for an answer. */
  badge?: HTMLElement;
  /** Keeps the waiting workers from bobbing in step. */
  ph: number;
}

export const WORKERS: Worker[] = [];

const WORKPLACE: Workplace = {
  nodes: gatherNodes,
  // Asked again on each step of the way back, so a hall added to the end of the list redirects
  // workers already walking. With no hall at all they go to the green.
  dropOff: () => townHalls().at(-1) ?? VILLAGE_GREEN,
  treasuryIsFull,
  heightAt: terrainH,
  inWater,
  tooSteep,
};

export const workerRoleFor = (worker: Worker): string | null =>
  worker.role ?? ROLES[worker.node?.kind ?? ''] ?? null;

/**
 * The errand's fields are spread into the worker himself, so the rules change this very object and
 * no copying back is needed. The figure starts on the ground at the same x and z, because the next
 * tick reads the position from there.
 */
export function spawnWorker(x: number, z: number): Worker {
  const figure = makeWorkerFigure();
  const worker = { ...newErrand(x, z), figure, o: figure.group, ph: Math.random() * 2 * Math.PI };
  worker.o.position.set(x, terrainH(x, z), z);
  scene.add(worker.o);
  WORKERS.push(worker);
  return worker;
}

export function installWorkers(): void {
  loadRoleClips();
  spawnWorker(-3, 12);
  spawnWorker(2.5, 13.5);
}

/**
 * The pack is handed in first: that clears the waiting flag, so the redraw at the end removes the
 * badge. Role, figure and badge are not part of a new errand and survive the reset. A full pack of
 * 5 asks for 10 gold and earns 5 avatar points; the points are granted even when no gold is paid.
 */
function workerComplete(worker: Worker): void {
  const payload = handInPack(worker);
  const paid = grantGold(2 * payload);
  grantAvatarPoints(payload);
  confettiBurst(0xffd23d, 16);
  roomPop(paid > 0 ? `📦 +${paid} 🪙 to the vaults!` : '📦 The treasury is full.');
  drawBadge(worker);
}

function workerMathClear(worker: Worker): void {
  if (!worker.requiresMathClear) return;
  gatherChallenge({
    kind: worker.node?.kind ?? 'wood',
    count: MathUtils.clamp(Math.round(worker.pack), 2, 9),
    deliver: () => workerComplete(worker),
  });
}

function addBadge(worker: Worker): HTMLElement {
  const badge = document.createElement('button');
  badge.className = 'worker-badge tile disc ivory';
  badge.ariaLabel = 'Clear the worker’s math';
  badge.textContent = '🧮';
  badge.addEventListener('click', () => workerMathClear(worker));
  return document.body.appendChild(badge);
}

/**
 * Creates the badge on the first draw that needs it, keeps it while the worker waits, and drops it
 * once the flag is gone. Clearing the field matters, since a later wait must create a new element.
 */
export function drawBadge(worker: Worker): void {
  if (!worker.requiresMathClear) {
    worker.badge?.remove();
    worker.badge = undefined;
    return;
  }
  const badge = (worker.badge ??= addBadge(worker));
  const { x, y, vis } = vScreen(worker.o);
  // Workers wait shoulder to shoulder, and each badge must be there to tap.
  const before = WORKERS.slice(0, WORKERS.indexOf(worker));
  // Counts only workers earlier in the list, so neighbours get different shifts. The third of
  // three standing together has two before him and moves 2 × 48 = 96 px to the right.
  const crowd = before.filter(other => other.badge && groundDistance(other, worker) < 2).length;
  badge.hidden = !vis || x < 0 || x > innerWidth || y < 0 || y > innerHeight;
  badge.style.left = `${Math.round(x + crowd * BADGE_PX)}px`;
  badge.style.top = `${Math.round(y - 30)}px`;
}

/**
 * Runs once per wait, not once per frame: a blocked worker reports it on arrival and is silent
 * until there is room.
 */
export function treasuryFull(): void {
  sfx('wrong');
  showNotice(BANNER, {
    heading: '✦ CENTRAL TREASURY CAP REACHED ✦',
    line: 'Upgrade your Town Hall or consecrate a Shrine to expand your gold capacity.',
  });
  spawnAnomaly();
}

/**
 * A waiting worker sways by 0.02 either way, offset by his own phase. One who gathers while his
 * figure plays no role hops up to 0.06 instead, and the absolute value keeps him from sinking into
 * the ground.
 */
function bobOf(worker: Worker, now: number): number {
  if (worker.blocked || worker.requiresMathClear) return Math.sin(now * 0.004 + worker.ph) * 0.02;
  return worker.state === 'gather' && !worker.figure.role()
    ? Math.abs(Math.sin(now * 0.006)) * 0.06
    : 0;
}

function drawWorker(worker: Worker, dt: number, walking: boolean): void {
  const { x, z } = worker;
  const atWork = worker.state === 'gather' && !worker.requiresMathClear && !worker.blocked;
  const ground = terrainH(x, z) + (inBridgeCircle(x, z) ? BRIDGE_DECK : 0);
  worker.figure.animate(dt, walking, atWork ? workerRoleFor(worker) : null);
  worker.o.position.set(x, ground + bobOf(worker, performance.now()), z);
  // The heading is applied only when he walks or works, so a waiting worker keeps the way he was
  // facing.
  if (walking || atWork) worker.o.rotation.y = worker.headingRad;
  drawBadge(worker);
}

/**
 * Workers are stepped and drawn one after another. If two are blocked and both find room in the
 * same tick, the first still sees the other blocked and leaves the notice up; the second then
 * hides it.
 */
export function tickWorkers(dt: number): void {
  for (const worker of WORKERS) {
    // He stands where his figure does, also when somebody else has moved it.
    ({ x: worker.x, z: worker.z } = worker.o.position);
    const news = stepErrand(worker, dt, WORKPLACE);
    drawWorker(worker, dt, news === 'walking');
    if (news === 'blocked') treasuryFull();
    else if (news === 'unblocked' && !WORKERS.some(other => other.blocked)) hideNotice(BANNER);
    // A child who has solved nothing yet is listening to the coach; the badge waits for later.
    else if (news === 'arrived' && RES.knowledge > 0) {
      chime(true);
      roomPop('📦 A worker reached the drop-off — clear the math to deliver!');
    }
  }
}
