/** Firs and berry bushes: how they are made, used up and grow back. */
import { Group, type Object3D } from 'three';
import { wholeBetween } from '../../../shared/random';
import { groundFit } from '../../engine/assets/ground-fit';
import { loadProto } from '../../engine/assets/model-loading';
import { makeSharedRing } from '../../engine/ground-ring';
import { addShadow } from '../../engine/land/decals';
import { removeTreesAt } from '../../engine/land/forests';
import { applyWind } from '../../engine/land/wind';
import { roomPop } from '../../engine/messages';
import { _reserve } from '../../engine/occupancy';
import { castShadows } from '../../engine/scene-graph';
import { sfx } from '../../engine/sound/effects';
import { terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { groundDistance } from '../../engine/world-layout';
import { type GatherNode, gatherNodes } from '../adventure-state';
import { makeBerryBush, makeFirStump } from './node-meshes';

export const NODE_ROOM = { wood: 1.8, food: 1.5 };
/** No forest tree stands near enough to hide a node. */
export const NODE_CLEARING = 3.5;
const SAPLING = 0.12;
const REGROWTH_MS = 42_000;
const RESPAWN_MS = 6000;
const MINE_COOLDOWN_MS = 4000;

const drawLoot = () => wholeBetween(3, 7, Math.random);

export const canGather = (node: GatherNode): boolean =>
  node.ready && node.canBeChopped && (node.kind !== 'wood' || node.species === 'fir');

export function makeSiteGroup(x: number, z: number): Group {
  const group = new Group();
  group.position.set(x, terrainH(x, z), z);
  group.rotation.y = Math.random() * 2 * Math.PI;
  return group;
}

function standFir(node: GatherNode, fir: Object3D): void {
  node.treeObj = groundFit(castShadows(fir), 3, 6);
  node._fullScale = fir.scale.x;
  fir.visible = !node.choppedDown;
  node.g.add(fir);
  applyWind(fir, 1);
}

/** Makes nothing where the ground is taken. */
export function addNode(kind: 'wood' | 'food', x: number, z: number): void {
  if (!_reserve(x, z, NODE_ROOM[kind])) return;
  removeTreesAt(x, z, NODE_CLEARING);
  const g = makeSiteGroup(x, z);
  // The woods are full of the same firs: the glow tells a child which ones give wood.
  const ring = makeSharedRing({
    inner: NODE_ROOM[kind] - 0.4,
    outer: NODE_ROOM[kind],
    color: 0xffd23d,
    opacity: 0,
    // Drawn after the fog of a locked region, which would put it out.
    renderOrder: 3,
  });
  const species = kind === 'wood' ? 'fir' : kind;
  const node: GatherNode = {
    g,
    ring,
    kind,
    species,
    ready: true,
    canBeChopped: true,
    count: drawLoot(),
  };
  if (kind === 'wood') {
    node.stumpObj = makeFirStump();
    node.stumpObj.visible = false;
    g.add(node.stumpObj);
    loadProto('tree_spruce.glb', fir => standFir(node, fir));
  } else {
    const bush = makeBerryBush();
    g.add(bush);
    applyWind(bush, 0.6);
  }
  addShadow(g, 0.85);
  scene.add(g.add(ring));
  gatherNodes.push(node);
}

function setFelled(node: GatherNode, felled: boolean): void {
  node.choppedDown = felled;
  node.ready = node.canBeChopped = false;
  if (node.treeObj) node.treeObj.visible = !felled;
  if (node.stumpObj) node.stumpObj.visible = felled;
}

function makeReady(node: GatherNode): void {
  node.ready = node.canBeChopped = node.g.visible = true;
  node.growing = false;
  node.count = drawLoot();
}

/** A gathered fir is felled for good; anything else is ready again after a while. */
export function spendNode(node: GatherNode): void {
  node.ready = false;
  if (node.treeObj) setFelled(node, true);
  else if (node.respawn === false) setTimeout(makeReady, node.cooldown ?? MINE_COOLDOWN_MS, node);
  else {
    node.g.visible = false;
    setTimeout(makeReady, RESPAWN_MS, node);
  }
}

/** For a saved stump. Where no fir stands at that spot any more, nothing happens. */
export function fellTreeNear(x: number, z: number): void {
  const fir = gatherNodes.find(
    node => node.kind === 'wood' && groundDistance(node.g.position, { x, z }) <= NODE_ROOM.wood,
  );
  if (fir) setFelled(fir, true);
}

export function replantTree(node: GatherNode): void {
  if (!node.choppedDown) return;
  setFelled(node, false);
  node.growing = true;
  node.growStart = performance.now();
  sfx('build');
  roomPop('🌱 Replanted — it will grow back');
}

function growTree(node: GatherNode, nowMs: number): void {
  const k = Math.min(1, (nowMs - (node.growStart ?? 0)) / REGROWTH_MS);
  node.treeObj?.scale.setScalar((node._fullScale ?? 1) * (SAPLING + (1 - SAPLING) * k));
  if (k === 1) makeReady(node);
}

export function tickNodes(nowMs: number): void {
  const pulse = 0.4 + 0.22 * Math.sin(0.004 * nowMs);
  for (const node of gatherNodes) {
    if (node.growing) growTree(node, nowMs);
    if (!node.ring) continue;
    node.ring.visible = node.ready;
    node.ring.material.opacity = node.isMine ? pulse : pulse + 0.35;
  }
}
