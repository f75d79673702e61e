import { startAnew } from '../platform/open-page';
import { readStored, removeStored, writeStored } from './stored';

export interface Keeper {
  /** Called as the page reads its records. What it saved before would take their place. */
  begin(): void;
  save(): void;
}

/** A page that ends without a word, as on a phone that kills it, loses no more of what came in by itself. */
const SAVE_EVERY_MS = 10_000;
/** For so long after it was last heard of, another window counts as the holder. */
const HELD_MS = 3 * SAVE_EVERY_MS;
/** The same after it has left: it may only be loading anew. */
const LEFT_MS = 5000;

/**
 * Keeps what a page shows in the store, by key and all together, while other windows may show the same.
 * One window holds the records: the one that was opened or used last. Only the holder writes, so that
 * what comes in by itself everywhere counts once, and it saves all it has before another one takes over.
 * The others take up what was played there as soon as the player is back, or nobody holds the records.
 */
export function keepRecords(texts: Record<string, (now: number) => string>): Keeper {
  const keys = Object.keys(texts);
  const storedNow = () => JSON.stringify(keys.map(readStored));
  const describe = (now: number) => Object.values(texts).map(textAt => textAt(now));
  const others = new BroadcastChannel(keys.join());

  /** The records as this page last read or wrote them; undefined until it has read them. */
  let known: string | undefined;
  /** What was last saved, without its time. */
  let saved = '';
  let isHolder = false;
  let heldElsewhereUntil = 0;
  let isDeleted = false;
  let isLeaving = false;

  const isOvertaken = () => known !== undefined && (isDeleted || storedNow() !== known);

  function hold(): void {
    isHolder = true;
    others.postMessage('held');
  }

  function catchUp(): void {
    if (isLeaving || document.hidden) return;
    // Nobody begins a deleted record anew in a window that is not in use.
    const isOurs = !isDeleted && (isHolder || Date.now() > heldElsewhereUntil);
    if (!isOurs && !document.hasFocus()) return;
    if (isOvertaken()) void startAnew();
    else hold();
  }

  function write(): void {
    if (!isHolder || known === undefined || isOvertaken()) return;
    const state = describe(0).join();
    if (state === saved) return;
    const before = keys.map(readStored);
    const written = describe(Date.now());
    if (keys.every((key, i) => writeStored(key, written[i] as string))) saved = state;
    else {
      // A full store took only a part. A price without what it has bought is worse than neither.
      for (const [i, key] of keys.entries()) putBack(key, before[i]);
    }
    known = storedNow();
  }

  function save(): void {
    catchUp();
    write();
  }

  function leave(): void {
    write();
    if (isHolder) others.postMessage('left');
  }

  others.onmessage = ({ data }) => {
    const isHeld = data === 'held';
    heldElsewhereUntil = Date.now() + (isHeld ? HELD_MS : LEFT_MS);
    if (!isHeld) return;
    write();
    isHolder = false;
  };
  addEventListener('pagehide', () => {
    isLeaving = true;
    leave();
  });
  addEventListener('pageshow', () => {
    isLeaving = false;
    catchUp();
  });
  addEventListener('blur', write);
  addEventListener('focus', catchUp);
  addEventListener('storage', ({ key, newValue }) => {
    // An empty store looks the same as before the first save.
    if (newValue === null && (key === null || keys.includes(key))) isDeleted = known !== undefined;
    catchUp();
  });
  document.addEventListener('visibilitychange', () => (document.hidden ? leave() : catchUp()));
  setInterval(() => document.hidden || save(), SAVE_EVERY_MS);
  if (!document.hidden) hold();

  return {
    begin() {
      known = storedNow();
    },
    save,
  };
}

const putBack = (key: string, text: string | null | undefined) =>
  typeof text === 'string' ? writeStored(key, text) : removeStored(key);
