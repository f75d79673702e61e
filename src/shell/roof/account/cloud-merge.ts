import type { GuestSave } from '../../../../contract/sync-messages';
import { payJoinedDays } from '../../../rewards/daily-login/daily-visit';
import { mergeCopies } from '../../../shared/copies/merge-copies';
import { layOver } from '../../../shared/lay-over';
import { isRecord } from '../../../shared/stored';
import { within } from '../../../shared/within';
import { countChanges } from '../../ground/state/count-changes';
import { keepMentor } from '../../ground/state/keep-mentor';
import { state, tableMastery } from '../../ground/state/player-state';
import { storeRecord, withCurrentCoins } from '../../ground/state/save';
import { mendRecord } from '../../ground/state/stored-record';
import { view } from '../../ground/view';
import { attempt } from '../start/attempt';
import { followStore } from './other-tabs';
import { showPlayerAnew } from './show-player';

type CloudLoad = NonNullable<typeof view.DB>['load'];
export type CloudAnswer = Parameters<Parameters<CloudLoad>[0]>;

/** Longer than this no player is kept waiting for the server. */
export const LONGEST_WAIT_FOR_CLOUD_MS = 2500;

/** Loads and merges the server's save. Ends after a short while; a later answer is merged all the same. */
export function loadCloudSave(take = takeCloudSave): Promise<void> {
  const loaded = new Promise<void>(resolve =>
    view.DB?.load((...answer) => resolve(attempt(() => take(...answer), '[DB] cloud save:'))),
  );
  return within(LONGEST_WAIT_FOR_CLOUD_MS, loaded);
}

/** Merges what the server holds, if anything came, into the player's record, wherever the player is by now. */
export function takeCloudSave(...[cloudState, cloudMastery = {}]: CloudAnswer): void {
  if (!cloudState) return;
  // A page that slept can hear from the server before it hears from the other tabs.
  followStore();
  const { playerCode, guestSaves } = state;
  withCurrentCoins(() => {
    // A record that could not be read is behind any other, even one without a right answer.
    if (!state.name) {
      layOver(state, cloudState);
      layOver(tableMastery, cloudMastery);
    } else {
      countChanges(true);
    }
    const isNews = mergeCopies(state, tableMastery, cloudState, cloudMastery);
    rememberGuestSaves(guestSaves, cloudState.guestSaves);
    mendRecord(state);
    payJoinedDays(state);
    keepMentor();
    storeRecord();
    if (isNews) view.DB?.queueCloudSave(state, tableMastery);
  });
  showPlayerAnew(state.playerCode !== playerCode);
}

/** Whichever record wins a merge, the list of neither is lost. */
export function rememberGuestSaves(...lists: unknown[]): void {
  const saves = lists.flat().filter(isRecord) as unknown as GuestSave[];
  const byPlace = new Map(saves.map(save => [`${save.key} ${save.code}`, save]));
  if (byPlace.size > 0) state.guestSaves = [...byPlace.values()];
}
