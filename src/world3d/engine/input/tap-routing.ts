/*
 * Offers a tap to the claimants, then to the camera while it shows the overview, and last to the
 * hero, who is selected or, if selected already, sent to the tapped tile.
 */
import { CameraManager } from '../cameras/two-mode-camera';
import { heroMarker, selectHero } from '../hero/hero-marks';
import { aimAt, hits } from '../screen-points';
import { tapClaimants } from '../slots';
import { cam, player, walkTo } from '../view-state';
import { snap } from '../world-layout';

/** A clean tap goes to the first that wants it. */
export function onTap(x: number, y: number): void {
  // `some` stops at the first claim that answers true, so the list's order is the order of
  // precedence.
  if (tapClaimants.some(claim => claim(aimAt(x, y)))) return;
  if (cam.overview && CameraManager.handleMacroTap(x, y)) return;
  const { hero } = player;
  if (!hero) return;
  const { ray, ground } = aimAt(x, y);
  if (hits(ray, hero) || hits(ray, heroMarker)) selectHero();
  else if (ground && player.heroSel) walkTo(snap(ground.x), snap(ground.z));
}
