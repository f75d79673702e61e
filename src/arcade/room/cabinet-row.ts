import { PointLight, type Scene } from 'three';
import { fetchModel } from '../../shared-3d/downloads';
import { fitOnGround } from '../../shared-3d/fit';
import { view } from '../../shell/ground/view';
import { ACCENT, CABS, type Cabinet } from '../cabinets';
import { SPACING } from './browsing';
import { makeLockLook } from './lock-look';

const CAB_HEIGHT = 1.8;
/** The light hangs a hand from the marquee, and would bleach it if it faded as real light does. */
const LIGHT_DECAY = 0.3;

/** A place in the row. */
export interface Slot extends Cabinet {
  /** Not settled while the model is on its way, and never if there is none. */
  _unlocked?: boolean;
  applyLock?: () => void;
}

/** Without a rule to ask, every cabinet is open. */
export function isUnlocked(cabinet: Cabinet): boolean {
  try {
    return view.arcadeIsUnlocked?.(cabinet.key) ?? true;
  } catch {
    return true;
  }
}

/** The slots stand at once; their models follow one by one. */
export function addCabinets(scene: Scene, onArrival: () => void): Slot[] {
  async function fill(slot: Slot, x: number): Promise<void> {
    // It hangs there dark from the start, since a new light would recompile every material.
    const light = new PointLight(ACCENT[slot.key], 0, 4, LIGHT_DECAY);
    light.position.set(x, 1.5, 0.8);
    scene.add(light);

    const { scene: model } = await fetchModel(slot.file);
    fitOnGround(model, size => CAB_HEIGHT / (size.y || 1));
    model.position.x += x;
    scene.add(model);
    const setLook = makeLockLook(model);
    slot.applyLock = () => {
      slot._unlocked = isUnlocked(slot);
      setLook(slot._unlocked);
      light.intensity = slot._unlocked ? 7 : 1.2;
    };
    slot.applyLock();
    onArrival();
    console.log('[Arcade] loaded', slot.file, slot._unlocked ? '(unlocked)' : '(LOCKED)');
  }

  return CABS.map((cabinet, i) => {
    const slot: Slot = { ...cabinet };
    fill(slot, i * SPACING).catch(error =>
      console.warn('[Arcade] load FAIL', slot.file, error?.message),
    );
    return slot;
  });
}
