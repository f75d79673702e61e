import type { Point } from '../map/grid';
import { DEPTH } from './layers';

const SPARKS = 8;

export function _spawnPoof(scene: Phaser.Scene, { x, y }: Point): void {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return;
  for (let i = 0; i < SPARKS; i++) {
    const spark = scene.add.circle(x, y - 10, 3 + 3 * Math.random(), 0xffffff, 0.9);
    const angle = 2 * Math.PI * Math.random();
    const distance = 14 + 18 * Math.random();
    scene.tweens.add({
      targets: spark.setDepth(DEPTH.top),
      x: spark.x + Math.cos(angle) * distance,
      y: spark.y + Math.sin(angle) * distance,
      alpha: 0,
      duration: 420 + 200 * Math.random(),
      onComplete: () => spark.destroy(),
    });
  }
}
