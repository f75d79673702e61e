import { gridToWorld, type Point, worldToGrid } from '../map/grid';
import { link } from '../page-link';
import { type BuildingDefinition, definitionOf } from '../rules/catalogue';
import { _canBuild, isOpenGround, placementPreview, plotTiles, tryPlace } from '../rules/placement';
import { footOfBuilding } from '../rules/positions';
import type { World } from '../rules/world';
import { _fitBuildingSprite } from './building-sprites';
import { _diamondPts } from './ground';
import { DEPTH } from './layers';

interface Placing {
  def: BuildingDefinition;
  sprite: Phaser.GameObjects.Image;
  spot?: Point;
  /** The spot and verdict that the page was last told of. */
  previewed?: string;
}

/** The building that follows the pointer until it is put down. */
export function addGhost(scene: Phaser.Scene, world: World) {
  const tiles = scene.add.graphics().setDepth(DEPTH.ghostTiles);
  let placing: Placing | undefined;

  function cancelPlacement(): void {
    placing?.sprite.destroy();
    placing = undefined;
    tiles.clear();
  }

  function selectBuilding(id: string): void {
    const def = definitionOf(id);
    if (!def) return;
    cancelPlacement();
    placing = { def, sprite: _fitBuildingSprite(scene, def).setAlpha(0.7).setDepth(DEPTH.top) };
  }

  function moveTo(point: Point): void {
    if (!placing) return;
    const { def, sprite } = placing;
    const spot = worldToGrid(point.x, point.y);
    const ok = _canBuild(world, def, spot);
    const foot = footOfBuilding({ id: def.id, ox: spot.x, oy: spot.y });
    placing.spot = spot;
    sprite.setPosition(foot.x, foot.y).setTint(ok ? 0x9effa0 : 0xff8080);

    tiles.clear();
    for (const tile of plotTiles(def, spot)) {
      tiles.fillStyle(isOpenGround(world, tile) ? 0x35e06a : 0xe03535, 0.35);
      tiles.fillPoints(_diamondPts(gridToWorld(tile.x, tile.y)), true);
    }

    const verdict = `${spot.x} ${spot.y} ${ok}`;
    if (verdict === placing.previewed) return;
    placing.previewed = verdict;
    link.ZQonPlacePreview?.(placementPreview(world, def, spot));
  }

  function confirmPlacement(): boolean {
    const placed = tryPlace(world, placing?.def, placing?.spot);
    if (placed) cancelPlacement();
    return placed;
  }

  return {
    selectBuilding,
    cancelPlacement,
    confirmPlacement,
    moveTo,
    isShown: () => Boolean(placing),
  };
}
