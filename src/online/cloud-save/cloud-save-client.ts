import type { CloudSaveRecord, MasteryRecord, StateRecord } from '../../../contract/sync-messages';
import { withNews } from '../../shared/copies/gifts';
import { isMasteryLost, setMasteryLost } from '../../shared/lost-mastery';
import { isRecord } from '../../shared/stored';
import { within } from '../../shared/within';
import type { MasteryMap, PlayerState } from '../../shell/ground/state/player-state';
import { view } from '../../shell/ground/view';
import { keepSession } from '../identity/session';
import { makeCloudKey } from './cloud-key';
import { clearQueue, queuedBody, queueSave, showOffline } from './offline-queue';
import { makeSyncRequests } from './sync-requests';

const DEBOUNCE_MS = 5000;
const LOCK_MS = 8000;
/** After this a failed save is tried again, and a player who never pauses is saved all the same. */
const LONGEST_WAIT_MS = 30_000;
const LONGEST_DELETION_MS = 12_000;
/** Another device can save again while this one merges. */
const MOST_TRIES = 3;

type Loaded = [state?: StateRecord, mastery?: MasteryRecord];

export function makeCloudSaveClient() {
  const cloudKey = makeCloudKey();
  const { askForSave, postSave, askToDelete } = makeSyncRequests(() => idToken);
  let idToken = '';
  /** The key of which the server has said whether it holds a save. */
  let answeredKey = '';
  /** The save that waits for the player to pause, until `latest` at the most. */
  let queued:
    | { timer: ReturnType<typeof setTimeout>; start: () => Promise<void>; latest: number }
    | undefined;
  /** The save under way. It gives way after a while, answered or not. */
  let lock: Promise<void> | undefined;
  /** The queued save on its way, which no lock holds. */
  let resending: Promise<void> | undefined;
  let hasLastSaveArrived = true;
  /** The player is being deleted, or has left this page. */
  let isStopped = false;

  /** An account may hold years of play, and the server the only mastery map: neither is written over unseen. */
  const mustAskFirst = (key: string) =>
    answeredKey !== key && (key.includes('@') || isMasteryLost());

  /** An answer that comes after its player has gone is nobody's. */
  const isStillWanted = (key: string) => !isStopped && key === cloudKey.current();

  function load(callback: (...loaded: Loaded) => void): void {
    cloudKey.get(async key => callback(...(await fetchSave(key))));
  }

  async function fetchSave(key: string): Promise<Loaded> {
    const answer = await askForSave(key);
    if (!answer) showOffline(true);
    if (!answer || !isStillWanted(key)) return [];
    clearQueue();
    keepSession(answer);
    const { ok, error, state, mastery, adjust, gift } = answer;
    if (error === 'not_found') {
      answeredKey = key;
      setMasteryLost(false);
    }
    if (ok !== true || !isRecord(state)) return [];
    answeredKey = key;
    const current = withNews(state, Number(gift) || 0, isRecord(adjust) ? adjust : {});
    return [current, isRecord(mastery) ? mastery : {}];
  }

  /** Starts a save, unless one is under way: that is dropped, since every change asks for another. */
  async function sync(state: PlayerState, mastery: MasteryMap): Promise<void> {
    if (isStopped || lock) return;
    cancelQueued();
    hasLastSaveArrived = false;
    const work = new Promise<void>(resolve =>
      cloudKey.get(key => resolve(save(key, state, mastery))),
    );
    lock = within(LOCK_MS, work).finally(() => {
      lock = undefined;
    });
    await lock;
  }

  async function save(key: string, state: PlayerState, mastery: MasteryMap): Promise<void> {
    let mustAsk = mustAskFirst(key);
    for (let tries = 0; tries < MOST_TRIES; tries++) {
      if (mustAsk && !(await catchUp(key, state, mastery))) return;
      mustAsk = (await send(key, state, mastery)) === 'outdated';
      if (!mustAsk) return;
    }
    queueCloudSave(state, mastery, LONGEST_WAIT_MS);
  }

  /** A save that fails waits for a better moment. One that is outdated has to be merged first. */
  async function send(key: string, state: PlayerState, mastery: MasteryMap): Promise<unknown> {
    // All that waits goes along.
    cancelQueued();
    // It stays in the player's record until the server has heard of it.
    const { pendingRef = '', ...sentState } = state;
    const friend = pendingRef.split(' ')[0] as string;
    const record: CloudSaveRecord = {
      user_key: key,
      name: state.name || '',
      state: sentState as unknown as StateRecord,
      mastery,
      merges: true,
      ...(friend && { claim_ref: friend }),
    };
    const body = JSON.stringify(record);
    const answer = await postSave(body);
    hasLastSaveArrived = answer?.ok === true;
    if (!isStillWanted(key)) return undefined;
    if (hasLastSaveArrived) {
      keepSession(answer);
      clearQueue();
      if (friend) forgetFriend(friend, state, mastery);
      return undefined;
    }
    if (!answer) {
      queueSave({ key, body, ts: Date.now() });
      // The browser says when it is online again, but nobody when the server is.
      if (!queued) queueCloudSave(state, mastery, LONGEST_WAIT_MS);
    }
    return answer?.error;
  }

  /** Codes that were typed offline wait in a row, and each save takes one along. */
  function forgetFriend(friend: string, state: PlayerState, mastery: MasteryMap): void {
    const waiting = (state.pendingRef ?? '').split(' ').filter(code => code && code !== friend);
    if (waiting.length === 0) {
      delete state.pendingRef;
    } else {
      state.pendingRef = waiting.join(' ');
      queueCloudSave(state, mastery);
    }
  }

  /** Makes up for a load that failed. Answers whether the save may go. */
  async function catchUp(key: string, state: PlayerState, mastery: MasteryMap): Promise<boolean> {
    const loaded = await fetchSave(key);
    if (!isStillWanted(key)) return false;
    if (answeredKey !== key) {
      showOffline(true);
      if (!queued) queueCloudSave(state, mastery, LONGEST_WAIT_MS);
      return false;
    }
    if (view.takeCloudSave) view.takeCloudSave(...loaded);
    else merge(state, mastery, ...loaded);
    return true;
  }

  function resendQueued(): Promise<void> {
    resending = within(LOCK_MS, resend());
    return resending;
  }

  async function resend(): Promise<void> {
    if (isStopped) return;
    if (mustAskFirst(cloudKey.current() ?? '')) return queued?.start();
    const body = queuedBody();
    const answer = body ? await postSave(body) : undefined;
    if (body && answer) {
      // A newer save may have failed meanwhile and waits now.
      if (queuedBody() === body) clearQueue();
      if (answer.ok === true && isStillWanted(JSON.parse(body).user_key)) keepSession(answer);
    }
    // Another tab may have sent it already, and another device may have played on.
    const isNewsDue = body ? answer?.error === 'outdated' : view.state?.name;
    if (isNewsDue) load((...loaded) => view.takeCloudSave?.(...loaded));
  }

  function merge(
    state: PlayerState,
    mastery: MasteryMap,
    serverState?: StateRecord,
    serverMastery: MasteryRecord = {},
  ): void {
    if (!serverState || !view.mergeCopies?.(state, mastery, serverState, serverMastery)) return;
    console.log('[DB] Local save is ahead — pushing to server');
    void sync(state, mastery);
  }

  function queueCloudSave(state: PlayerState, mastery: MasteryMap, delayMs = DEBOUNCE_MS): void {
    const latest = queued?.latest ?? Date.now() + LONGEST_WAIT_MS;
    cancelQueued();
    if (isStopped) return;
    const start = async () => {
      await lock;
      // What the kingdom has won since is stored before the server hears of it: a restart would count it anew.
      view.saveState?.();
      await sync(state, mastery);
    };
    const waitMs = Math.min(delayMs, latest - Date.now());
    queued = { timer: setTimeout(start, waitMs), start, latest };
  }

  function cancelQueued(): void {
    clearTimeout(queued?.timer);
    queued = undefined;
  }

  /** Sends what waits now, for a page that is about to go. Answers whether the server has it. */
  async function flush(): Promise<boolean> {
    await queued?.start();
    await lock;
    return hasLastSaveArrived;
  }

  /** Nothing more is sent or taken. */
  function stop(): void {
    isStopped = true;
    cancelQueued();
  }

  /** A save on its way would bring back what is being erased, so none runs beside a deletion. */
  async function deleteAccount(
    onSuccess: () => void,
    onFailure: (reason: string) => void,
  ): Promise<void> {
    stop();
    await Promise.all([lock, resending]);
    cloudKey.get(async key => {
      const guestSaves = view.state?.guestSaves;
      const request = { user_key: key, ...(guestSaves && { guest_saves: guestSaves }) };
      const fault = (await within(LONGEST_DELETION_MS, askToDelete(request))) ?? 'network';
      if (!fault) {
        onSuccess();
        return;
      }
      isStopped = false;
      onFailure(fault);
    });
  }

  const DB = {
    load,
    sync,
    merge,
    queueCloudSave,
    getUserKey: cloudKey.get,
    /** Also takes the key that came with a restored save. */
    setEmailKey(email: string): void {
      if (!email) return;
      // What waits belongs to the player before, not to this account.
      cancelQueued();
      cloudKey.set(email);
    },
    getKey: cloudKey.current,
    setIdToken(token?: string | null): void {
      idToken = token || '';
    },
    getIdToken: (): string | null => idToken || null,
    deleteAccount,
    flush,
    stop,
    /** A save that the server has just handed over by its player code is as good as a loaded one. */
    noteRestored(key: string, _restored: StateRecord): void {
      answeredKey = key;
    },
  };
  return { DB, resendQueued };
}

const client = makeCloudSaveClient();

export const { DB } = client;

export const resendWhenOnline = (): void =>
  window.addEventListener('online', () => void client.resendQueued());
