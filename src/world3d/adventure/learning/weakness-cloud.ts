import type { CloudSaveRecord } from '../../../../contract/sync-messages';
import { isRecord } from '../../../shared/stored';
import type { WeaknessMap } from './weakness-map';

export const GUEST = 'guest';

/** The game server's saves. Both calls may fail. */
export interface SaveServer {
  load(userKey: string): Promise<unknown>;
  store(record: CloudSaveRecord): Promise<unknown>;
}

/** Keeps the weakness map in the player's cloud save, for a view that runs without the main view. */
export function makeWeaknessCloud(
  server: SaveServer,
  userKey: () => string,
  hydrate: (incoming: unknown) => void,
) {
  let busy = false;
  let pending: WeaknessMap | undefined;

  async function loadSave(key: string) {
    // Being offline is no event: the map stays on the device.
    const answer = await server.load(key).catch(() => undefined);
    if (!isRecord(answer) || answer.ok !== true || !isRecord(answer.state)) return undefined;
    return { state: answer.state, mastery: isRecord(answer.mastery) ? answer.mastery : {} };
  }

  /** A save is replaced whole, so all that was read goes back; without a save nothing is written. */
  async function push(map?: WeaknessMap): Promise<void> {
    const key = userKey();
    if (!map || key === GUEST) return;
    if (busy) {
      pending = map;
      return;
    }
    busy = true;
    const save = await loadSave(key);
    if (save) {
      const name = typeof save.state.name === 'string' ? save.state.name : '';
      const state = { ...save.state, cognitiveWeaknesses: map };
      // The next attempt sends the whole map again.
      await server.store({ user_key: key, name, state, mastery: save.mastery }).catch(() => {});
    }
    busy = false;
    const next = pending;
    pending = undefined;
    await push(next);
  }

  async function pull(): Promise<Record<string, unknown> | null> {
    const key = userKey();
    const incoming = key === GUEST ? null : (await loadSave(key))?.state.cognitiveWeaknesses;
    if (!isRecord(incoming)) return null;
    hydrate(incoming);
    return incoming;
  }

  return { push, pull, userKey };
}
