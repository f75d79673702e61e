import { startAnew } from '../../platform/open-page';

/** What this view uses of the main view that shows it in a frame. */
export interface Host {
  document: Document;
  ruvNav?: (tab: string) => void;
  __zqMergeState?: (partial: object) => void;
  /** True from the tap on the Empire tab until the main view has taken the coins back. */
  _e3dActive?: boolean;
  /** Coins that a full store has not heard of. */
  _unstoredCoins?: number;
}

/** The main view around this one; none when the view stands alone or in a stranger's page. */
export function findHost(): Host | undefined {
  try {
    const host = window.parent as unknown as Host;
    return window.parent !== window && host.document ? host : undefined;
  } catch {
    // A page of another origin does not let us look.
    return undefined;
  }
}

/** The coins have one owner at a time: this view from its showing until the main view takes them back. */
export const weHoldThePurse = (): boolean => findHost()?._e3dActive !== false;

/**
 * The main view opens no frame from which it never hears that the world has started, and fetches
 * one anew whose world has ended.
 */
export const tellFrame = (news: 'worldstart' | 'worldend'): void =>
  void window.frameElement?.dispatchEvent(new Event(news));

let hasEnded = false;

/** For a world that cannot go on, or was left behind by the one of another tab. */
export function startWorldAnew(): void {
  if (hasEnded) return;
  hasEnded = true;
  if (findHost()) tellFrame('worldend');
  else void startAnew();
}
