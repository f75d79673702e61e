import { keepMentor } from '../../ground/state/keep-mentor';
import { state, tableMastery } from '../../ground/state/player-state';
import { mendRecord } from '../../ground/state/stored-record';
import { view } from '../../ground/view';

type CloudLoad = NonNullable<typeof view.DB>['load'];
export type CloudAnswer = Parameters<Parameters<CloudLoad>[0]>;

/** Merges what the server holds, if anything came, into the player's record. */
export function takeCloudSave(...[cloudState, cloudMastery]: CloudAnswer): void {
  if (!cloudState) return;
  view.DB?.merge(state, tableMastery, cloudState, cloudMastery);
  mendRecord(state);
  keepMentor();
}
