import type {
  Adjustment,
  CloudSaveRecord,
  DeleteRequest,
  MasteryRecord,
  StateRecord,
} from '../../../contract/sync-messages';
import { API_BASES, APP_SECRET } from '../../platform/build-settings';
import { ZQHttp } from '../../platform/http-bridge';
import { isRecord } from '../../shared/stored';
import type { MasteryMap, PlayerState } from '../../shell/ground/state/player-state';
import { view } from '../../shell/ground/view';
import { keepSession, sessionHeader } from '../identity/session';
import { makeCloudKey } from './cloud-key';
import { applyAdjustment, mergeSaves } from './merge-saves';
import { clearQueue, queuedBody, queueSave, showOffline } from './offline-queue';

const DEBOUNCE_MS = 5000;
const LOCK_MS = 8000;

type Answer = Record<string, unknown>;

export function makeCloudSaveClient() {
  const cloudKey = makeCloudKey();
  /** What the operator corrected, by the loaded state that it came with. */
  const adjustments = new WeakMap<object, Adjustment>();
  let idToken = '';
  /** The save that waits for the player to pause. */
  let queued: { timer: ReturnType<typeof setTimeout>; start: () => Promise<void> } | undefined;
  /** The save under way. It gives way after a while, answered or not. */
  let lock: Promise<void> | undefined;
  /** The queued save on its way, which no lock holds. */
  let resending: Promise<void> | undefined;
  let isDeleting = false;

  const http = () => view.ZQHttp ?? ZQHttp;

  const headers = (): Record<string, string> => ({
    'Content-Type': 'application/json',
    'X-App-Secret': APP_SECRET,
    ...(idToken && { Authorization: `Bearer ${idToken}` }),
    ...sessionHeader(),
  });

  function load(callback: (state?: StateRecord, mastery?: MasteryRecord) => void): void {
    cloudKey.get(async key => {
      const query = new URLSearchParams({ key, secret: APP_SECRET });
      const answer = await askEitherBase(`/sync.php?${query}`);
      if (!answer) {
        showOffline(true);
        callback();
        return;
      }
      clearQueue();
      keepSession(answer);
      const { ok, state, mastery, adjust } = answer;
      if (ok !== true || !isRecord(state)) {
        callback();
        return;
      }
      if (isRecord(adjust)) adjustments.set(state, adjust);
      callback(state, isRecord(mastery) ? mastery : {});
    });
  }

  /** Any answer counts, whatever it says; only without one the second address is asked. */
  async function askEitherBase(path: string): Promise<Answer | undefined> {
    for (const base of API_BASES) {
      try {
        const answer = await http().getJson(base + path, headers());
        return isRecord(answer) ? answer : {};
      } catch {
        // Out of reach: the next address may answer.
      }
    }
    return undefined;
  }

  /** Starts a save, unless one is under way: that is dropped, since every change asks for another. */
  async function sync(state: PlayerState, mastery: MasteryMap): Promise<void> {
    if (isDeleting || lock) return;
    cancelQueued();
    lock = limited(save(state, mastery)).finally(() => {
      lock = undefined;
    });
    await lock;
  }

  const save = (state: PlayerState, mastery: MasteryMap): Promise<void> =>
    new Promise(resolve => {
      cloudKey.get(async key => {
        const { pendingRef } = state;
        delete state.pendingRef;
        const record: CloudSaveRecord = {
          user_key: key,
          name: state.name || '',
          state: state as unknown as StateRecord,
          mastery,
          ...(pendingRef && { claim_ref: pendingRef }),
        };
        const body = JSON.stringify(record);
        if (await postSave(body)) {
          clearQueue();
        } else {
          // The next save that arrives throws the queued one away, and the friend's code with it.
          if (pendingRef) state.pendingRef ||= pendingRef;
          queueSave({ key, body, ts: Date.now() });
        }
        resolve();
      });
    });

  async function postSave(body: string): Promise<boolean> {
    for (const base of API_BASES) {
      try {
        const answer = await http().postJson(`${base}/sync.php`, headers(), body);
        if (isRecord(answer) && answer.ok === true) {
          keepSession(answer);
          return true;
        }
        console.warn('[DB] sync error:', isRecord(answer) ? answer.error : answer);
      } catch {
        // Out of reach: the next address may answer.
      }
    }
    return false;
  }

  function resendQueued(): Promise<void> {
    resending = limited(resend());
    return resending;
  }

  async function resend(): Promise<void> {
    const body = queuedBody();
    if (!body || isDeleting || !(await postSave(body))) return;
    // A newer save may have failed meanwhile and waits now.
    if (queuedBody() === body) clearQueue();
  }

  function merge(
    state: PlayerState,
    mastery: MasteryMap,
    serverState?: StateRecord,
    serverMastery: MasteryRecord = {},
  ): void {
    if (!serverState) return;
    const isAhead = mergeSaves(state, mastery, serverState, serverMastery);
    const adjust = adjustments.get(serverState);
    if (adjust) {
      applyAdjustment(state, adjust);
      view.saveState?.();
    }
    if (isAhead) console.log('[DB] Local save is ahead — pushing to server');
    // A correction is done with once a save holds it.
    if (isAhead || adjust) void sync(state, mastery);
  }

  function queueCloudSave(state: PlayerState, mastery: MasteryMap): void {
    cancelQueued();
    if (isDeleting) return;
    const start = () => sync(state, mastery);
    queued = { timer: setTimeout(start, DEBOUNCE_MS), start };
  }

  function cancelQueued(): void {
    clearTimeout(queued?.timer);
    queued = undefined;
  }

  /** Sends what waits now, for a page that is about to go. */
  async function flush(): Promise<void> {
    await lock;
    await queued?.start();
  }

  /** A save on its way would bring back what is being erased, so none runs beside a deletion. */
  async function deleteAccount(
    onSuccess: () => void,
    onFailure: (reason: string) => void,
  ): Promise<void> {
    isDeleting = true;
    cancelQueued();
    await Promise.all([lock, resending]);
    cloudKey.get(async key => {
      const fault = await askToDelete({ user_key: key });
      if (!fault) {
        onSuccess();
        return;
      }
      isDeleting = false;
      onFailure(fault);
    });
  }

  /** Answers why it failed, or nothing. */
  async function askToDelete(request: DeleteRequest): Promise<string> {
    let fault = '';
    for (const base of API_BASES) {
      try {
        const answer = await http().postJson(`${base}/delete.php`, headers(), request);
        if (isRecord(answer) && answer.ok === true) return '';
        fault = (isRecord(answer) && String(answer.error || '')) || 'server';
      } catch {
        fault = 'network';
      }
    }
    return fault;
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
  };
  return { DB, resendQueued };
}

/** Ends with the work, or after a while without it: an answer may never come. */
function limited(work: Promise<void>): Promise<void> {
  let timer: ReturnType<typeof setTimeout>;
  const limit = new Promise<void>(resolve => {
    timer = setTimeout(resolve, LOCK_MS);
  });
  return Promise.race([work, limit]).finally(() => clearTimeout(timer));
}

const client = makeCloudSaveClient();

export const { DB } = client;

export const resendWhenOnline = (): void =>
  window.addEventListener('online', () => void client.resendQueued());
