import { view } from '../../main-view/view';
import { keepMentor } from './keep-mentor';
import { state, tableMastery } from './player-state';
import { mendRecord } from './stored-record';

type CloudLoad = NonNullable<typeof view.DB>['load'];
export type CloudAnswer = Parameters<Parameters<CloudLoad>[0]>;

/** Merges what the server holds, if anything came, into the player's record. */
export function takeCloudSave(...[cloudState, cloudMastery]: CloudAnswer): void {
  if (!cloudState) return;
  view.DB?.merge(state, tableMastery, cloudState, cloudMastery);
  mendRecord(state);
  keepMentor();
}
