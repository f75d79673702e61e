import type { AdminAction, AdminAnswers, AdminRequests } from '../../../contract/admin-messages';
import { ADMIN_API } from '../../platform/build-settings';
import { view } from '../../shell/ground/view';

/** Typed by the operator and never stored, so that it ends with the page. */
let adminKey = '';

export const hasAdminKey = (): boolean => adminKey !== '';

export const takeAdminKey = (typed: string): void => {
  adminKey = typed;
};

export type Done<Action extends AdminAction> = Extract<AdminAnswers[Action], { ok: true }>;

/** Calls back once: with the answer, or with what went wrong in words. */
export async function _adminFetch<Action extends AdminAction>(
  body: { action: Action } & AdminRequests[Action],
  onOk: (answer: Done<Action>) => void,
  onErr: (error: string) => void,
): Promise<void> {
  const token = view.DB?.getIdToken();
  const headers = {
    'Content-Type': 'application/json',
    'X-Admin-Key': adminKey,
    ...(token && { Authorization: `Bearer ${token}` }),
  };
  let answer: AdminAnswers[Action] | undefined;
  try {
    answer = (await view.ZQHttp?.postJson(ADMIN_API, headers, body)) as AdminAnswers[Action];
  } catch {
    onErr(`Request failed — check connection or that admin.php is uploaded.\n${ADMIN_API}`);
    return;
  }
  if (answer?.ok) onOk(answer as Done<Action>);
  else onErr(answer?.error || 'error');
}
