import { type Point, TILE_H, TILE_W } from '../map/grid';
import { HERO_DIRECTIONS } from '../pictures';
import { standsStill } from '../rules/daily-life';
import { footOfWalker } from '../rules/positions';
import { HERO_FALLBACK } from '../rules/roles';
import type { Unit, World } from '../rules/world';
import { DEPTH, depthAt } from './layers';

type Sprite = Phaser.GameObjects.Image;

const HERO_HEIGHT = 1.85 * TILE_H;
const VILLAGER_WIDTH = 0.42 * TILE_W;
const TAP_REACH = 0.5 * TILE_W;
/** By frame. The hero has one picture a side, and rocks like a toy that is walked along. */
const HERO_SWAY_DEG = [0, 2.5, 0, -2.5];

function _tex(scene: Phaser.Scene, unit: Unit): string {
  if (!unit.isHero) return `v_girl_${unit.dir}_${unit.frame}`;
  const direction = standsStill(unit) ? 'down' : HERO_DIRECTIONS[unit.dir];
  const keys = [unit.heroAvatarId, HERO_FALLBACK].map(avatar => `v_hero_${avatar}_${direction}`);
  return keys.find(key => scene.textures.exists(key)) ?? `v_girl_${unit.dir}_1`;
}

function spriteFor(scene: Phaser.Scene, unit: Unit): Sprite {
  const sprite = scene.add.image(0, 0, _tex(scene, unit));
  return unit.isHero
    ? sprite.setOrigin(0.5, 0.95).setScale(HERO_HEIGHT / sprite.height)
    : sprite.setOrigin(0.5, 0.92).setScale(VILLAGER_WIDTH / sprite.width);
}

function _placeUnit(scene: Phaser.Scene, unit: Unit, sprite: Sprite): void {
  const { x, y } = footOfWalker(unit.gx, unit.gy);
  const depth = depthAt(unit.gx, unit.gy, 'unit');
  const key = _tex(scene, unit);
  sprite.setPosition(x, y);
  // Setting a depth, even the same one, makes the engine sort the whole scene.
  if (sprite.depth !== depth) sprite.setDepth(depth);
  if (sprite.texture.key !== key) sprite.setTexture(key);
  if (unit.isHero) sprite.setAngle(standsStill(unit) ? 0 : HERO_SWAY_DEG[unit.frame - 1]);
}

function _drawPaths(pen: Phaser.GameObjects.Graphics, world: World): void {
  pen.lineStyle(2, 0x6cf0ff, 0.85);
  for (const unit of world.selectedVillager ? [world.selectedVillager] : world.units) {
    if (unit.path.length === 0) continue;
    const start = footOfWalker(unit.gx, unit.gy);
    pen.beginPath().moveTo(start.x, start.y);
    for (const tile of unit.path) {
      const { x, y } = footOfWalker(tile.x, tile.y);
      pen.lineTo(x, y);
    }
    pen.strokePath();
  }
}

export function addUnits(scene: Phaser.Scene, world: World) {
  const sprites = new Map<Unit, Sprite>();
  const paths = scene.add.graphics().setDepth(DEPTH.paths).setVisible(false);
  const ring = scene.add.ellipse(0, 0, VILLAGER_WIDTH, 0.55 * TILE_H).setDepth(DEPTH.ring);
  ring.setStrokeStyle(3, 0xffe07a, 0.9);

  return {
    draw(): void {
      for (const unit of world.units) {
        if (!sprites.has(unit)) sprites.set(unit, spriteFor(scene, unit));
        _placeUnit(scene, unit, sprites.get(unit)!);
      }
      const selected = world.selectedVillager && sprites.get(world.selectedVillager);
      ring.setVisible(Boolean(selected));
      if (selected) ring.setPosition(selected.x, selected.y - 6);
      if (paths.visible) _drawPaths(paths.clear(), world);
    },

    showPaths(on: boolean): void {
      paths.clear().setVisible(on);
    },

    /** Whoever's chest is nearest to the point, if anybody is near. */
    unitAt(point: Point): Unit | undefined {
      let nearest: Unit | undefined;
      let least = TAP_REACH;
      for (const [unit, { x, y, displayHeight }] of sprites) {
        const distance = Math.hypot(x - point.x, y - 0.45 * displayHeight - point.y);
        if (distance >= least) continue;
        nearest = unit;
        least = distance;
      }
      return nearest;
    },
  };
}
