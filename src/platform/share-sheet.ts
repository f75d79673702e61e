/*
 * Hands a text to the phone's share service or else to the browser's Web Share API, and reduces
 * success, failure and absence to a boolean.
 */
import { phonePlugin } from './phone-plugin';

export interface Shared {
  title: string;
  text: string;
  url?: string;
}

interface SharePlugin {
  share(shared: Shared & { dialogTitle?: string }): Promise<unknown>;
}

const phoneSheet = () => phonePlugin<SharePlugin>('Share');

export const hasShareSheet = (): boolean =>
  phoneSheet()?.share !== undefined || typeof navigator.share === 'function';

/** Answers whether something was shared; a player who closes the sheet has not. */
export async function openShareSheet(shared: Shared): Promise<boolean> {
  const sheet = phoneSheet();
  try {
    // The phone's own sheet goes first when both exist; the title also serves as its dialog title.
    if (sheet?.share) await sheet.share({ ...shared, dialogTitle: shared.title });
    else if (typeof navigator.share === 'function') await navigator.share(shared);
    else return false;
    return true;
  } catch {
    return false;
  }
}
