/*
 * Carries one building at a time from the player's choice to its site. advStartBuild opens a
 * placement and obtains its ghost; taps and turns change the spot or angle, and advRefreshGhost
 * redraws from them. advConfirm checks the site afresh and then buys the building, or for a wall
 * first anchors a run and commits it at a later confirm. All share `placement`, which advCancel
 * clears together with the controls, the wall run and the raised camera.
 */
import { Group } from 'three';
import { $ } from '../../../shared/element';
import { asGhost, isLeftBehind, tintGhost } from '../../engine/building-ghost';
import { nearestSpot } from '../../engine/footprint';
import { roomPop, setHint } from '../../engine/messages';
import { sfx } from '../../engine/sound/effects';
import { terrainH } from '../../engine/terrain-height';
import { player, scene, target } from '../../engine/view-state';
import { snap, type WorldPoint } from '../../engine/world-layout';
import { lookAwayFromHero } from '../follow-camera';
import { stepAside } from '../quests/clear-site';
import { goldAfford } from '../treasury';
import { lowerCamera, raiseCamera } from './aerial-view';
import { loadFitted } from './building-body';
import { buyBuilding } from './construction';
import type { PlacementDefinition } from './placement-definition';
import { advCanPlace, scaleOf } from './placement-rules';
import { architecturalLock, buildSectorOk, refuse } from './refusals';
import { buildWallGroup } from './timber-shapes';
import { cellAt, WALL_CELL } from './wall-grid';
import { anchorWallRun, commitWallLine, dropWallRun, refreshWallLine, wallRun } from './wall-run';
import { wallMaskAt } from './walls';

interface Placement {
  def: PlacementDefinition;
  /** The middle of the tile, or of the wall's cell, that the player last tapped. */
  spot: WorldPoint;
  turnRad: number;
  /** Absent while its model is on the way. */
  ghost?: Group;
}

let placement: Placement | undefined;

/** A wall keeps to its own grid, or it would be refused in a gap between two pieces. */
function middleOf(def: PlacementDefinition, x: number, z: number): WorldPoint {
  if (!def.wall) return { x: snap(x), z: snap(z) };
  const [cx, cz] = cellAt(x, z);
  return { x: cx * WALL_CELL, z: cz * WALL_CELL };
}

export const beingPlaced = (): PlacementDefinition | undefined => placement?.def;

export function showPalette(open: boolean): void {
  $('bld-palette')?.toggleAttribute('hidden', !open);
  $('bld-btn')?.setAttribute('aria-expanded', String(open));
}

function advRefreshGhost(): void {
  if (!placement?.ghost) return;
  const { def, spot, turnRad, ghost } = placement;
  // The answer's x and z can differ from the spot, as a mine is drawn onto its deposit. The spot
  // stays as tapped, so the pull is worked out anew each time.
  const { ok, reason, x, z } = advCanPlace(def, spot, turnRad);
  // A wall's shape follows from the mask of its cell, so its ghost is rebuilt at each refresh and
  // never turned.
  if (def.wall) ghost.clear().add(asGhost(buildWallGroup(wallMaskAt(...cellAt(x, z)))));
  else ghost.rotation.y = turnRad;
  ghost.position.set(x, terrainH(x, z), z);
  tintGhost(ok && goldAfford(def));
  // Missing gold outranks a blocked site in the hint.
  if (goldAfford(def)) setHint(ok ? `Tap ✓ to build ${def.label}` : reason);
  else setHint(`Need ${def.costGold} 🪙 gold — earn more in Math Rooms`);
  refreshWallLine(def, spot);
}

export function advGhostMove(x: number, z: number): void {
  if (placement) placement.spot = middleOf(placement.def, x, z);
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

/** Beside the hero, or in the midst of the town the nearest ground that has room. */
function firstSpot(def: PlacementDefinition): WorldPoint {
  const { x, z } = player.hero?.position ?? { x: 0, z: 0 };
  const beside = middleOf(def, x, z - 3);
  // The player looks for the deposit.
  if (def.deposit) return beside;
  // Searched with no turn, which is how the placement starts. If no spot is found, the ghost
  // stands beside the hero and the hint gives the reason.
  return nearestSpot(beside, spot => advCanPlace(def, spot).ok) ?? beside;
}

export function advStartBuild(def: PlacementDefinition): void {
  // Comes first, because it would otherwise wipe out the new placement and its hint.
  advCancel();
  setHint(`${def.label} has not arrived yet`);
  const started: Placement = { def, spot: firstSpot(def), turnRad: 0 };
  const showGhost = (shape: Group) => {
    // A model may arrive after a cancel or another choice. Comparing the placement itself, not its
    // definition, also turns away a late ghost when the same building was chosen twice.
    if (placement !== started) return;
    started.ghost = new Group().add(asGhost(shape));
    started.ghost.scale.setScalar(scaleOf(def));
    scene.add(started.ghost);
    advRefreshGhost();
  };
  // Set before showGhost can run: for a wall it runs at once, and would give up if `placement`
  // were not yet this one.
  placement = started;
  raiseCamera(started.spot);
  if (def.wall) showGhost(buildWallGroup(0));
  else loadFitted(def, showGhost);
  sfx('build');
  $('bld-ctrls')?.toggleAttribute('hidden', false);
}

/** The player sees the work begin, wherever the hero is. */
function leaveSite(): void {
  advCancel();
  lookAwayFromHero();
}

/** The ✓ button. A ghost that was left behind comes into view first. */
export function pressConfirm(): void {
  if (placement?.ghost && isLeftBehind(placement.ghost)) advGhostMove(target.x, target.z);
  else if (placement && !placement.ghost) roomPop('You can build it as soon as it is here');
  else advConfirm();
}

export function advConfirm(): void {
  if (!placement?.ghost) return;
  const { def, spot, turnRad } = placement;
  const { ok, reason, x, z } = advCanPlace(def, spot, turnRad);
  if (!buildSectorOk(def)) {
    architecturalLock(def);
    advCancel();
  } else if (wallRun.anchor && def.wall) {
    // Committed before leaveSite, whose advCancel drops the run. This branch comes before the test
    // of `ok`, so the state of the last cell alone does not refuse the line here.
    commitWallLine(def);
    leaveSite();
  } else if (!ok) refuse(reason);
  else if (def.wall) anchorWallRun(def, { x, z });
  else if (!goldAfford(def)) refuse(`Need ${def.costGold} 🪙 — earn gold in Math Rooms`);
  else {
    // Uses the checked x and z, not the spot, so that a mine lands on its deposit.
    buyBuilding({ def, x, z, ry: turnRad });
    stepAside({ x, z }, def.foot);
    roomPop(`🔨 Building ${def.label}…`);
    leaveSite();
  }
}
