/** What the adventure and the village both have. Nothing here may import the adventure's land. */
import { type GLTF, loadHeroModel } from '../engine/assets/model-loading';
import { publish } from '../engine/hooks/publish';
import { frameSteps } from '../engine/slots';
import { type BuildingSlot, BuildingsRegistry, isSlotId } from './building/building-registry';
import { avatarHooks } from './learning/avatar-hooks';
import { AVATAR_TIERS } from './learning/avatar-tiers';
import { Cognitive } from './learning/cognitive';
import { SRS, SRSCloud, startLearningModel } from './learning/learning-model';
import { installStrikeKeys, StrikePad } from './learning/strike-pad';
import { CelestialGrade, tickLevitators } from './regions/celestial-light';
import { SectorAudio } from './regions/region-narrator';

function loadBuildingModel(
  id: string,
  onLoad: (model: GLTF, slot: BuildingSlot) => void,
  onError?: (error: unknown) => void,
): void {
  const slot: BuildingSlot | undefined = isSlotId(id) ? BuildingsRegistry[id] : undefined;
  if (slot?.modelPath) loadHeroModel(slot.modelPath, model => onLoad(model, slot), onError);
  else onError?.(new Error(`no model for building id: ${id}`));
}

export function startServices(): void {
  startLearningModel();
  installStrikeKeys();
  frameSteps.push(tickLevitators);
  publish({
    BuildingsRegistry,
    loadBuildingModel,
    AVATAR_TIERS,
    __avatar: avatarHooks,
    __ltr: StrikePad,
    SRS,
    SRSCloud,
    SectorAudio,
    Cognitive,
    CelestialGrade,
  });
}
