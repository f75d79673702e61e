import { roomPop } from '../../engine/messages';
import { sfx } from '../../engine/sound/effects';
import { regionState } from '../regions/regions';
import type { BuildingSlot } from './building-registry';

export function refuse(reason: string): void {
  roomPop(reason);
  sfx('wrong');
}

export const buildSectorOk = (slot: BuildingSlot): boolean =>
  regionState.sectorUnlocked >= slot.requiredSector;

export const architecturalLock = ({ requiredSector }: BuildingSlot): void =>
  refuse(
    `✦ ARCHITECTURAL LOCK ✦ Advance to Sector ${requiredSector} along the Hero’s Journey to decode this blueprint.`,
  );
