import { MathUtils } from 'three';
import { terrainH } from '../terrain-height';
import { cam, fpCamera, player } from '../view-state';
import { SEA_Y } from '../world-layout';

const EYE_HEIGHT = 1.55;
export const HEAD_HEIGHT = 1.4;
const ORBIT = 6;

/** Places the camera of the third- and first-person views. */
export function updateFPCamera(): void {
  if (!player.hero || cam.viewMode === 'iso') return;
  const { x, y, z } = player.hero.position;
  const aheadX = Math.sin(cam.fpYaw);
  const aheadZ = Math.cos(cam.fpYaw);
  const { position } = fpCamera;
  if (cam.viewMode === 'first') {
    const reach = 4 * Math.cos(cam.fpPitch);
    // A little before his face, so that the head never hides the view.
    position.set(x + 0.35 * aheadX, y + EYE_HEIGHT, z + 0.35 * aheadZ);
    fpCamera.lookAt(x + reach * aheadX, position.y + 4 * Math.sin(cam.fpPitch), z + reach * aheadZ);
  } else {
    const elevation = MathUtils.clamp(0.35 - cam.fpPitch, 0.05, 1);
    const behind = ORBIT * Math.cos(elevation);
    position.set(
      x - behind * aheadX,
      y + HEAD_HEIGHT + ORBIT * Math.sin(elevation),
      z - behind * aheadZ,
    );
    // At the foot of a slope the orbit would dip into the land or the sea.
    position.y = Math.max(position.y, Math.max(SEA_Y, terrainH(position.x, position.z)) + 0.4);
    fpCamera.lookAt(x, y + HEAD_HEIGHT, z);
  }
  fpCamera.aspect = innerWidth / innerHeight;
  fpCamera.updateProjectionMatrix();
}
