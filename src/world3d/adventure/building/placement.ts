import { Group } from 'three';
import { $ } from '../../../shared/element';
import { asGhost, tintGhost } from '../../engine/building-ghost';
import { roomPop, setHint } from '../../engine/messages';
import { sfx } from '../../engine/sound/effects';
import { terrainH } from '../../engine/terrain-height';
import { player, scene } from '../../engine/view-state';
import { snap, type WorldPoint } from '../../engine/world-layout';
import { goldAfford } from '../treasury';
import { lowerCamera, raiseCamera } from './aerial-view';
import { loadFitted } from './building-body';
import { buyBuilding } from './construction';
import type { PlacementDefinition } from './placement-definition';
import { advCanPlace, scaleOf } from './placement-rules';
import { architecturalLock, buildSectorOk, refuse } from './refusals';
import { buildWallGroup } from './timber-shapes';
import { cellAt } from './wall-grid';
import { anchorWallRun, commitWallLine, dropWallRun, refreshWallLine, wallRun } from './wall-run';
import { wallMaskAt } from './walls';

interface Placement {
  def: PlacementDefinition;
  /** The middle of the tile that the player last tapped. */
  spot: WorldPoint;
  turnRad: number;
  /** Absent while its model is on the way. */
  ghost?: Group;
}

let placement: Placement | undefined;

export const beingPlaced = (): PlacementDefinition | undefined => placement?.def;

export function showPalette(open: boolean): void {
  $('bld-palette')?.toggleAttribute('hidden', !open);
  $('bld-btn')?.setAttribute('aria-expanded', String(open));
}

function advRefreshGhost(): void {
  if (!placement?.ghost) return;
  const { def, spot, turnRad, ghost } = placement;
  const { ok, reason, x, z } = advCanPlace(def, spot);
  if (def.wall) ghost.clear().add(asGhost(buildWallGroup(wallMaskAt(...cellAt(x, z)))));
  else ghost.rotation.y = turnRad;
  ghost.position.set(x, terrainH(x, z), z);
  tintGhost(ok && goldAfford(def));
  if (goldAfford(def)) setHint(ok ? `Tap ✓ to build ${def.label}` : reason);
  else setHint(`Need ${def.costGold} 🪙 gold — earn more in Math Rooms`);
  refreshWallLine(def, spot);
}

export function advGhostMove(x: number, z: number): void {
  if (placement) placement.spot = { x: snap(x), z: snap(z) };
  advRefreshGhost();
}

export function turnGhost(): void {
  if (placement) placement.turnRad += Math.PI / 2;
  advRefreshGhost();
}

export function advCancel(): void {
  placement?.ghost?.removeFromParent();
  placement = undefined;
  $('bld-ctrls')?.toggleAttribute('hidden', true);
  showPalette(false);
  setHint('Tap ⚒ Build to raise walls or place mines on deposits.');
  dropWallRun();
  lowerCamera();
}

export function advStartBuild(def: PlacementDefinition): void {
  advCancel();
  const { x, z } = player.hero?.position ?? { x: 0, z: 0 };
  const started: Placement = { def, spot: { x: snap(x), z: snap(z - 3) }, turnRad: 0 };
  const showGhost = (shape: Group) => {
    if (placement !== started) return;
    started.ghost = new Group().add(asGhost(shape));
    started.ghost.scale.setScalar(scaleOf(def));
    scene.add(started.ghost);
    advRefreshGhost();
  };
  placement = started;
  raiseCamera();
  if (def.wall) showGhost(buildWallGroup(0));
  else loadFitted(def, showGhost);
  sfx('build');
  $('bld-ctrls')?.toggleAttribute('hidden', false);
}

export function advConfirm(): void {
  if (!placement?.ghost) return;
  const { def, spot, turnRad } = placement;
  const { ok, reason, x, z } = advCanPlace(def, spot);
  if (!buildSectorOk(def)) {
    architecturalLock(def);
    advCancel();
  } else if (wallRun.anchor && def.wall) {
    commitWallLine(def);
    advCancel();
  } else if (!ok) refuse(reason);
  else if (def.wall) anchorWallRun(def, { x, z });
  else if (!goldAfford(def)) refuse(`Need ${def.costGold} 🪙 — earn gold in Math Rooms`);
  else {
    buyBuilding({ def, x, z, ry: turnRad });
    roomPop(`🔨 Building ${def.label}…`);
    advCancel();
  }
}
