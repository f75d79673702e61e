import { type Point, TILE_W, worldToGrid } from '../map/grid';
import { BUILDINGS, type BuildingDefinition } from '../rules/catalogue';
import { footOfBuilding } from '../rules/positions';
import type { Building, World } from '../rules/world';
import { DEPTH, depthAt } from './layers';

type Sprite = Phaser.GameObjects.Image;

const BAR_WIDTH = 56;
const BAR_HEIGHT = 8;
const SOLID_ALPHA = 200;

/** A little wider than the building's plot. */
export function _fitBuildingSprite(scene: Phaser.Scene, def: BuildingDefinition): Sprite {
  const sprite = scene.add.image(0, 0, def.spriteKey).setOrigin(0.5, 0.82);
  const tiles = (def.footprint.width + def.footprint.height) / 2;
  return sprite.setScale((tiles * TILE_W * 1.05) / sprite.width);
}

function spriteFor(scene: Phaser.Scene, building: Building): Sprite {
  const def = BUILDINGS[building.id];
  const { x, y } = footOfBuilding(building);
  const lastX = building.ox + def.footprint.width - 1;
  const lastY = building.oy + def.footprint.height - 1;
  return _fitBuildingSprite(scene, def)
    .setPosition(x, y)
    .setDepth(depthAt(lastX, lastY, 'building'));
}

function _drawJobBar(pen: Phaser.GameObjects.Graphics, sprite: Sprite, progress: number): void {
  const left = sprite.x - BAR_WIDTH / 2;
  const top = sprite.y - 0.78 * sprite.displayHeight - 14;
  const done = BAR_WIDTH * Phaser.Math.Clamp(progress, 0, 1);
  pen
    .fillStyle(0x0e1830, 0.85)
    .fillRoundedRect(left - 2, top - 2, BAR_WIDTH + 4, BAR_HEIGHT + 4, 4);
  pen.fillStyle(0x3a527e).fillRoundedRect(left, top, BAR_WIDTH, BAR_HEIGHT, 3);
  // Corners that are wider than the fill would turn it inside out.
  if (done >= 1)
    pen.fillStyle(0x4fd07a).fillRoundedRect(left, top, done, BAR_HEIGHT, Math.min(3, done / 2));
}

/** The clear corners of a picture, and the shadow in it, cover nothing. */
function covers(sprite: Sprite, point: Point): boolean {
  const { x, y } = sprite.getLocalPoint(point.x, point.y);
  const alpha = sprite.scene.textures.getPixelAlpha(
    Math.floor(x),
    Math.floor(y),
    sprite.texture.key,
  );
  return (alpha ?? 0) > SOLID_ALPHA;
}

export function addBuildings(scene: Phaser.Scene, world: World) {
  const sprites = new Map<Building, Sprite>();
  const bars = scene.add.graphics().setDepth(DEPTH.top);
  return {
    /** One that is being built is pale and has a bar. */
    draw(): void {
      for (const building of world.placed) {
        if (!sprites.has(building)) sprites.set(building, spriteFor(scene, building));
        sprites.get(building)!.setAlpha(1);
      }
      bars.clear();
      for (const { building, startAt, endAt } of world.jobs) {
        const sprite = sprites.get(building)!.setAlpha(0.5);
        _drawJobBar(bars, sprite, (world.now() - startAt) / (endAt - startAt));
      }
    },

    /** By its plot, or else by its picture: a child taps the roof, which lies over the ground behind. */
    buildingAt(point: Point): Building | undefined {
      const { x, y } = worldToGrid(point.x, point.y);
      const frontFirst = [...sprites].sort(([, a], [, b]) => b.depth - a.depth);
      return (
        world.placed.find(({ uid }) => uid === world.grid.get(x, y)?.occupiedBy) ??
        frontFirst.find(([, sprite]) => covers(sprite, point))?.[0]
      );
    },
  };
}
