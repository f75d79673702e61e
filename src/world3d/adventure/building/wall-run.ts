import { BoxGeometry, Group, Mesh, MeshLambertMaterial } from 'three';
import { GHOST_COLOURS } from '../../engine/building-ghost';
import { buzz } from '../../engine/effects/feedback';
import { roomPop, setHint } from '../../engine/messages';
import { sfx } from '../../engine/sound/effects';
import { terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import type { WorldPoint } from '../../engine/world-layout';
import { goldAfford } from '../treasury';
import { buyBuilding } from './construction';
import { wallSet } from './kingdom';
import type { PlacementDefinition } from './placement-definition';
import { siteBlock } from './placement-rules';
import { cellAt, cellLine, WALL_CELL, wKey } from './wall-grid';
import { standWallPiece } from './walls';

interface RunCell extends WorldPoint {
  cx: number;
  cz: number;
  ok: boolean;
}

/** A wall is laid between two taps of ✓: the first sets the anchor, the second raises the run. */
export const wallRun = { anchor: null as WorldPoint | null, cells: [] as RunCell[] };

const preview = new Group();
let anchorPost: Group | undefined;

const BOX = new BoxGeometry(WALL_CELL * 0.82, 1.5, WALL_CELL * 0.82).translate(0, 0.75, 0);
const boxLook = (color: number) =>
  new MeshLambertMaterial({
    color,
    emissive: color,
    emissiveIntensity: 0.2,
    opacity: 0.7,
    transparent: true,
    depthWrite: false,
    toneMapped: false,
  });
const [FREE, TAKEN] = [boxLook(GHOST_COLOURS.free), boxLook(GHOST_COLOURS.taken)];

export const previewBox = (ok: boolean): Mesh => new Mesh(BOX, ok ? FREE : TAKEN);

const segments = (count: number) => `segment${count === 1 ? '' : 's'}`;

export function refreshWallLine(def: PlacementDefinition, end: WorldPoint): void {
  const { anchor } = wallRun;
  if (!anchor) return;
  wallRun.cells = cellLine(cellAt(anchor.x, anchor.z), cellAt(end.x, end.z)).map(([cx, cz]) => {
    const [x, z] = [cx * WALL_CELL, cz * WALL_CELL];
    return { cx, cz, x, z, ok: !wallSet.has(wKey(cx, cz)) && !siteBlock(def, { x, z }) };
  });
  scene.add(preview.clear());
  for (const { x, z, ok } of wallRun.cells) {
    const box = previewBox(ok);
    box.position.set(x, terrainH(x, z), z);
    preview.add(box);
  }
  const count = wallRun.cells.filter(cell => cell.ok).length;
  setHint(
    `🛡️ Wall run: ${count} ${segments(count)} · ${count * def.costGold} 🪙 — tap ✓ to raise it, ✕ to cancel`,
  );
}

export function anchorWallRun(def: PlacementDefinition, { x, z }: WorldPoint): void {
  wallRun.anchor = { x, z };
  anchorPost = standWallPiece(0, x, z);
  refreshWallLine(def, wallRun.anchor);
  sfx('tap');
  buzz(20);
  setHint('🛡️ Anchor set — move to stretch the wall, then tap ✓ to raise the whole run');
}

export function dropWallRun(): void {
  preview.clear().removeFromParent();
  anchorPost?.removeFromParent();
  Object.assign(wallRun, { anchor: null, cells: [] });
}

/** Answers how many pieces were paid for and begun. */
export function commitWallLine(def: PlacementDefinition): number {
  let [built, skipped] = [0, 0];
  const news: string[] = [];
  for (const { x, z, ok } of wallRun.cells) {
    if (!ok) skipped++;
    else if (goldAfford(def)) {
      buyBuilding({ def, x, z, ry: 0 });
      built++;
    } else {
      news.push(`🪙 Out of gold after ${built} segments`);
      break;
    }
  }
  if (built > 0)
    news.unshift(
      `🔨 Raising ${built} wall ${segments(built)}${skipped ? ` (${skipped} spots skipped)` : ''}…`,
    );
  // There is one toast, so they share it.
  if (news.length > 0) roomPop(news.join('\n'));
  dropWallRun();
  return built;
}
