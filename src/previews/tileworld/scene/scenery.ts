import { TILE_W } from '../map/grid';
import { footOfDecor, footOfMarker } from '../rules/positions';
import type { World } from '../rules/world';
import { depthAt } from './layers';

/** More than the largest tree. */
const MARGIN = 2 * TILE_W;

/** Trees, rocks and the markers of what was found. Answers their step of the frame. */
export function addScenery(scene: Phaser.Scene, world: World): () => void {
  const decor = world.decor.map(each => {
    const { x, y } = footOfDecor(each);
    const sprite = scene.add.image(x, y, `d_${each.name}`).setOrigin(0.5, 0.88);
    sprite.setScale((each.scale * TILE_W) / sprite.width);
    return sprite.setDepth(depthAt(each.x, each.y, 'decor'));
  });
  const markers = world.discoveries.map(site => {
    const { x, y } = footOfMarker(site);
    const marker = scene.add.text(x, y, site.icon, {
      fontSize: 24,
      padding: { y: 4 },
      resolution: 2,
    });
    return marker.setOrigin(0.5, 0.95).setDepth(depthAt(site.x, site.y, 'marker'));
  });

  return () => {
    for (const [i, marker] of markers.entries()) marker.visible = world.discoveries[i].found;
    // The engine draws every visible sprite, whether it is on the screen or not.
    const { scrollX, scrollY, width, height, zoom } = scene.cameras.main;
    const reachX = width / zoom / 2 + MARGIN;
    const reachY = height / zoom / 2 + MARGIN;
    for (const sprite of decor) {
      sprite.visible =
        Math.abs(sprite.x - scrollX - width / 2) < reachX &&
        Math.abs(sprite.y - scrollY - height / 2) < reachY;
    }
  };
}
