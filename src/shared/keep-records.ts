import { startAnew } from '../platform/open-page';
import { readStored, writeStored } from './stored';

export interface Keeper {
  /** Called as the page reads its records. What it saved before would take their place. */
  begin(): void;
  save(): void;
}

/**
 * Keeps what a page shows in the store, by key and all together, while other windows may show the same.
 * One that was left behind never writes over what has been played, or deleted, since: it takes that up
 * as soon as the player is back.
 */
export function keepRecords(texts: Record<string, (now: number) => string>): Keeper {
  const keys = Object.keys(texts);
  const storedNow = () => JSON.stringify(keys.map(readStored));
  const describe = (now: number) => Object.values(texts).map(textAt => textAt(now));

  /** The records as this page last read or wrote them; undefined until it has read them. */
  let known: string | undefined;
  /** What was last saved, without its time. */
  let saved = '';
  let isLeaving = false;

  const isOvertaken = () => known !== undefined && storedNow() !== known;
  const isInUse = () => !document.hidden && document.hasFocus();

  function catchUp(): void {
    if (!isLeaving && isInUse() && isOvertaken()) void startAnew();
  }

  function write(): void {
    if (known === undefined || isOvertaken()) return;
    // A window that is closed in the background has no news, and must not overtake the one in play.
    const state = describe(0).join();
    if (state === saved) return;
    const written = describe(Date.now());
    if (keys.every((key, i) => writeStored(key, written[i] as string))) saved = state;
    known = storedNow();
  }

  function leave(): void {
    isLeaving = true;
    write();
  }

  addEventListener('pagehide', leave);
  addEventListener('pageshow', () => {
    isLeaving = false;
    catchUp();
  });
  addEventListener('focus', catchUp);
  addEventListener('storage', ({ key, newValue }) => {
    // An empty store looks the same as before the first save.
    const isDeleted = newValue === null && (key === null || keys.includes(key));
    if (isDeleted && known !== undefined) known = 'deleted';
    catchUp();
  });
  document.addEventListener('visibilitychange', () => (document.hidden ? write() : catchUp()));

  return {
    begin() {
      known = storedNow();
    },
    save() {
      catchUp();
      // What goes on by itself in a window that nobody uses must not make the one in play start anew.
      if (isInUse()) write();
    },
  };
}
