/*
 * Adds up the hourly yield of the city from the catalogue, not from what the stores hold, and
 * writes it beside the count of busy builders. The button for collecting everything goes by the
 * stores alone, so a city with a good income may still hide it.
 */
import { $ } from '../../shared/element';
import { state } from '../../shell/ground/state/player-state';
import { getBuildingLevelData } from '../catalogue/building-data';
import { getActiveBuilderCount, getBuilderCount } from '../economy/builders';

/** What the city yields and builds, and whether there is anything to collect. */
export function _renderEmpireStats(): void {
  // A building under upgrade still counts with its present level; only a new site yields nothing.
  // A level without catalogue data adds 0.
  const atWork = state.empireBuildings
    .filter(({ status }) => status !== 'building')
    .map(({ id, level }) => getBuildingLevelData(id, level));
  const gold = atWork.reduce((sum, level) => sum + (level?.goldPerHour ?? 0), 0);
  const knowledge = atWork.reduce((sum, level) => sum + (level?.kpPerHour ?? 0), 0);
  const sites = getActiveBuilderCount();

  $('est-income')?.replaceChildren(`+${gold}/hr`);
  $('est-food')?.replaceChildren(knowledge > 0 ? `+${knowledge} KP/hr` : '');
  $('est-builders')?.replaceChildren(`${sites}/${getBuilderCount()}`);
  $('est-building')?.replaceChildren(`${sites} building`);

  // Asks for complete buildings, as collectAllResources does, so a full store under upgrade does
  // not show the button.
  const isReady = state.empireBuildings.some(
    ({ status, storedGold, storedKP }) => status === 'complete' && (storedGold > 0 || storedKP > 0),
  );
  $('empire-collect-all-btn')?.toggleAttribute('hidden', !isReady);
}
