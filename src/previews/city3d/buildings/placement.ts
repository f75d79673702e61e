/*
 * Leads one building from the menu choice to a paid entry in the city. startPlacement switches to
 * the top-down view and loads the model, pointer events move the ghost over the ground, and
 * confirmPlacement buys the building and hands its model to onBuilt. All steps share
 * _placementActive, and a load that finishes late compares itself with it to learn whether it
 * still counts. Giving up, succeeding and choosing anew all leave through cancelPlacement.
 */
import { type Mesh, type Object3D, Plane, Vector3 } from 'three';
import { $ } from '../../../shared/element';
import { freeObject } from '../../../shared-3d/meshes';
import type { BuiltBuilding, City } from '../city';
import { drawYields } from '../economy/economy-tick';
import { notify, tellOfDelay } from '../page/entries';
import { autoFit, type Fit, loadModel } from '../scene/models';
import type { Stage } from '../scene/stage';
import { rayThrough } from '../scene/taps';
import { _shadowSprite, seatBuilding } from './building-models';
import type { CatalogEntry } from './catalogue';
import { buyBuilding } from './construction';
import { _checkGhostValid } from './footprints';
import { makeGhostLook } from './ghost';
import { _enterTopDownView } from './top-down-view';

interface Placement {
  entry: CatalogEntry;
  _restoreIsoView(): void;
  /** Missing while its model is on the way. */
  ghost?: Fit & { shadow: Mesh; building: Object3D };
  x: number;
  z: number;
  rot: number;
  valid: boolean;
  /** A mouse leads the ghost until it clicks: else the ghost would follow it all the way to PLACE. */
  isSetDown: boolean;
}

/** From a choice in the build menu to a building that is paid for, and whose model is there. */
export function makePlacement(
  city: City,
  stage: Stage,
  onBuilt: (built: BuiltBuilding, model: Object3D) => void,
) {
  const look = makeGhostLook();
  const level = new Plane(new Vector3(0, 1, 0));
  const hit = new Vector3();
  let _placementActive: Placement | undefined;

  function showBar(shown: boolean): void {
    $('placement-bar')?.classList.toggle('visible', shown);
    document.body.classList.toggle('placing', shown);
  }

  function moveGhost(placement: Placement, { x, z }: Vector3): void {
    if (!placement.ghost) return;
    const valid = _checkGhostValid(city.buildings, { x, z });
    // Written before seatBuilding, which is handed the placement itself and not the new point.
    Object.assign(placement, { x, z, valid });
    seatBuilding(placement.ghost, placement.ghost.shadow, placement.entry, placement);
    look.tint(valid);
    $('pb-confirm')?.classList.toggle('disabled', !valid);
  }

  async function startPlacement(entry: CatalogEntry): Promise<void> {
    cancelPlacement();
    const placement: Placement = {
      entry,
      _restoreIsoView: _enterTopDownView(stage),
      x: 0,
      z: 0,
      rot: 0,
      valid: false,
      isSetDown: false,
    };
    _placementActive = placement;
    const giveUp = () => {
      // This may be called by the loader as well as by the check for a missing file below. After
      // the first call the placement is no longer active, so a second one neither notifies again
      // nor cancels a newer choice.
      if (_placementActive !== placement) return;
      tellOfDelay(entry.title);
      cancelPlacement();
    };
    const file = await loadModel(entry.url, 'Failed to load building ghost:', giveUp);
    // Another building has been chosen meanwhile.
    if (_placementActive !== placement) return;
    if (!file) return giveUp();

    const fit = autoFit(look.dressed(file.scene), entry.targetH);
    const shadow = _shadowSprite(1.3 * fit.halfW);
    placement.ghost = { ...fit, shadow, building: file.scene };
    // Starts the ghost where the camera looks. This also sets valid and the tint before the model
    // enters the scene.
    moveGhost(placement, stage.controls.target);
    stage.scene.add(fit.model, shadow);
    showBar(true);
  }

  function cancelPlacement(): void {
    if (!_placementActive) return;
    const { ghost, _restoreIsoView } = _placementActive;
    // Cleared at once, so a second call finds nothing and the view is restored once for each
    // placement.
    _placementActive = undefined;
    // This is the dressed copy. The loaded building itself is left alone, as confirmPlacement
    // still has to pass it on.
    if (ghost) freeObject(ghost.model);
    ghost?.shadow.removeFromParent();
    showBar(false);
    _restoreIsoView();
  }

  function rotatePlacement(): void {
    const placement = _placementActive;
    if (!placement?.ghost) return;
    // Quarter turns that wrap round: three quarters plus one gives 0 again, not a full turn.
    placement.rot = (placement.rot + Math.PI / 2) % (2 * Math.PI);
    // Validity is not checked again, because footprints are round and turning does not move the
    // centre.
    seatBuilding(placement.ghost, placement.ghost.shadow, placement.entry, placement);
  }

  function confirmPlacement(): void {
    const placement = _placementActive;
    if (!placement?.valid || !placement.ghost) return;
    const { entry, ghost } = placement;
    const built = buyBuilding(city, entry, placement);
    if (!built) {
      // The ghost stays: the city may earn the rest in a moment.
      notify('💰', `Not enough yet for the <b>${entry.title}</b>`);
      return;
    }
    // Leaves placing mode only once the purchase has gone through. The entry and ghost were taken
    // out above, since this call clears the active placement.
    cancelPlacement();
    drawYields(city);
    onBuilt(built, ghost.building);
    notify(entry.icon, `<b>${entry.title}</b> built!`);
  }

  function _updateGhost({ isPrimary, buttons, clientX, clientY }: PointerEvent): void {
    const placement = _placementActive;
    if (!placement?.ghost || !isPrimary) return;
    // Buttons is 1 while only the left button or a finger is down. After the first press a bare
    // hover stops here, while a drag still moves the ghost.
    if (buttons === 1) placement.isSetDown = true;
    else if (placement.isSetDown) return;
    // A ray that misses the ground plane gives null, and the ghost stays where it was.
    if (rayThrough(stage, clientX, clientY).intersectPlane(level, hit)) moveGhost(placement, hit);
  }
  stage.renderer.domElement.addEventListener('pointerdown', _updateGhost);
  stage.renderer.domElement.addEventListener('pointermove', _updateGhost);

  // False while the model is still loading, although the view has already changed.
  const isPlacing = () => _placementActive?.ghost !== undefined;
  return {
    startPlacement,
    isPlacing,
    entries: { cancelPlacement, rotatePlacement, confirmPlacement },
  };
}
