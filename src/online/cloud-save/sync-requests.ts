import type { DeleteRequest } from '../../../contract/sync-messages';
import { API_BASES, APP_SECRET } from '../../platform/build-settings';
import { ZQHttp } from '../../platform/http-bridge';
import { isRecord } from '../../shared/stored';
import { view } from '../../shell/ground/view';
import { sessionHeader } from '../identity/session';
import { showSignedOut } from './offline-queue';

type Answer = Record<string, unknown>;

const SIGNED_OUT = 'sign_in_required';

/** Any answer about a save tells whether the server still knows this device, unless too many were asked for. */
function noteSignIn(answer: unknown): unknown {
  if (isRecord(answer) && answer.error !== 'too_many') showSignedOut(answer.error === SIGNED_OUT);
  return answer;
}

/** The three requests about a player's save. Each tries the server's second address when the first one fails. */
export function makeSyncRequests(idToken: () => string) {
  const http = (): Pick<typeof ZQHttp, 'getJson' | 'postJson'> => {
    const { getJson, postJson } = view.ZQHttp ?? ZQHttp;
    return {
      getJson: async (...request) => noteSignIn(await getJson(...request)),
      postJson: async (...request) => noteSignIn(await postJson(...request)),
    };
  };

  const headers = (): Record<string, string> => ({
    'Content-Type': 'application/json',
    'X-App-Secret': APP_SECRET,
    ...(idToken() && { Authorization: `Bearer ${idToken()}` }),
    ...sessionHeader(),
  });

  /** Any answer counts, whatever it says; only without one the second address is asked. */
  async function askForSave(key: string): Promise<Answer | undefined> {
    const query = new URLSearchParams({ key, secret: APP_SECRET, merges: '1' });
    for (const base of API_BASES) {
      try {
        const answer = await http().getJson(`${base}/sync.php?${query}`, headers());
        return isRecord(answer) ? answer : {};
      } catch {
        // Out of reach: the next address may answer.
      }
    }
    return undefined;
  }

  /** Answers the server's yes, or that it holds a copy from elsewhere; else nothing. */
  async function postSave(body: string): Promise<Answer | undefined> {
    for (const base of API_BASES) {
      try {
        const answer = await http().postJson(`${base}/sync.php`, headers(), body);
        if (isRecord(answer) && (answer.ok === true || answer.error === 'outdated')) return answer;
        console.warn('[DB] sync error:', isRecord(answer) ? answer.error : answer);
      } catch {
        // Out of reach: the next address may answer.
      }
    }
    return undefined;
  }

  /** Answers why it failed, or nothing. */
  async function askToDelete(request: DeleteRequest): Promise<string> {
    let fault = '';
    for (const base of API_BASES) {
      try {
        const answer = await http().postJson(`${base}/delete.php`, headers(), request);
        if (isRecord(answer) && answer.ok === true) return '';
        fault = (isRecord(answer) && String(answer.error || '')) || 'server';
        if (fault === SIGNED_OUT) return fault;
      } catch {
        fault = 'network';
      }
    }
    return fault;
  }

  return { askForSave, postSave, askToDelete };
}
