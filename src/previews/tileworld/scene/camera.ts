import { gridToWorld, type IsoGrid, type Point, TILE_W } from '../map/grid';
import { VILLAGE } from '../map/zones';

const ZOOM = { least: 0.22, start: 0.62, most: 1.4, perWheelStep: 0.0015 };
/** A press that ends this far from where it began was a drag. */
const DRAG_PX = 8;

export function aimCamera(scene: Phaser.Scene, grid: IsoGrid): void {
  const { x, y, width, height } = grid.worldBounds(3 * TILE_W);
  const village = gridToWorld(VILLAGE.x, VILLAGE.y);
  const camera = scene.cameras.main;
  camera.setBounds(x, y, width, height).setZoom(ZOOM.start).centerOn(village.x, village.y);
  // What was in the middle stays there when the phone is turned.
  scene.scale.on('resize', () => camera.centerOn(camera.midPoint.x, camera.midPoint.y));
}

/** Where the pointer is, or was last, on the map; before it ever was there, the middle of the view. */
export function pointedAt(scene: Phaser.Scene): Point {
  const camera = scene.cameras.main;
  const { x, y, event } = scene.input.activePointer;
  return event ? camera.getWorldPoint(x, y) : camera.midPoint;
}

export function _wireInput(scene: Phaser.Scene, onTap: (at: Point) => void): void {
  const camera = scene.cameras.main;
  let press: { x: number; y: number; scrollX: number; scrollY: number } | null = null;

  // Else a drag that ends over a button would never end, and the map would stick to the mouse.
  scene.game.canvas.addEventListener('pointerdown', event =>
    scene.game.canvas.setPointerCapture(event.pointerId),
  );
  scene.input.on('pointerdown', ({ x, y }: Phaser.Input.Pointer) => {
    press = { x, y, scrollX: camera.scrollX, scrollY: camera.scrollY };
  });
  scene.input.on('pointermove', ({ x, y, isDown }: Phaser.Input.Pointer) => {
    if (!press || !isDown) return;
    camera.scrollX = press.scrollX - (x - press.x) / camera.zoom;
    camera.scrollY = press.scrollY - (y - press.y) / camera.zoom;
  });
  scene.input.on('pointerup', ({ x, y, wasCanceled }: Phaser.Input.Pointer) => {
    const tapped = press && !wasCanceled && Math.hypot(x - press.x, y - press.y) < DRAG_PX;
    press = null;
    if (tapped) onTap(camera.getWorldPoint(x, y));
  });
  scene.input.on('wheel', ({ deltaY }: Phaser.Input.Pointer) => {
    const zoom = camera.zoom - ZOOM.perWheelStep * deltaY;
    camera.setZoom(Phaser.Math.Clamp(zoom, ZOOM.least, ZOOM.most));
  });
}
