/*
 * Sets up light, sky, ground, hover marker and forest floor, then publishes three of the land's
 * functions by name. Outside the adventure it also fetches the tree cards.
 */
import { reportOnce } from '../guarded';
import { publish } from '../hooks/publish';
import { ADV } from '../mode';
import { addHoverMarker } from './decals';
import { _procScatter, addForestFloor } from './forest-floor';
import { addGround, buildShoreField, growGround } from './ground';
import { addLightAndSky } from './light-and-sky';

/** What both modes stand on. The adventure dresses it further, in `adventure/decoration/`. */
export function startLand(): void {
  addLightAndSky();
  addGround();
  addHoverMarker();
  addForestFloor();
  publish({ __shoreField: buildShoreField, __growGround: growGround, __procScatter: _procScatter });
  // Read at call time, once the mode is settled; a failed import is only reported.
  if (ADV) return;
  import('./village-tree-cards')
    .then(({ addTreeCards }) => addTreeCards())
    .catch(error => reportOnce('[Trees]', error));
}
