import type {
  ClassroomAction,
  ClassroomAnswers,
  ClassroomRequests,
} from '../../../contract/classroom-messages';
import { APP_SECRET_VAL, CLASSROOM_API } from '../../platform/build-settings';
import { view } from '../../shell/ground/view';
import { keepSession, sessionHeader } from '../identity/session';
import { _zqUserKey } from '../identity/user-key';

/** Asks the server about classes. Rejects when it is out of reach. */
export async function _classroomFetch<Action extends ClassroomAction>(
  action: Action,
  params: ClassroomRequests[Action],
  method: 'GET' | 'POST' = 'POST',
): Promise<ClassroomAnswers[Action] | undefined> {
  await settleKey();
  const fields = { ...params, action, user_key: _zqUserKey(), secret: APP_SECRET_VAL };
  const answer = await (method === 'GET' ? get({ ...fields }) : post(fields));
  keepSession(answer);
  return answer as ClassroomAnswers[Action] | undefined;
}

/** A new player may ask before the first save has settled the cloud key; a class must not belong to "guest". */
const settleKey = () =>
  new Promise<unknown>(resolve => {
    if (view.DB) view.DB.getUserKey(resolve);
    else resolve(undefined);
  });

/** Right after a sign-in there may be no session yet. */
function proof(): Record<string, string> {
  const idToken = view.DB?.getIdToken();
  return { ...sessionHeader(), ...(idToken && { Authorization: `Bearer ${idToken}` }) };
}

const get = (fields: Record<string, unknown>) =>
  view.ZQHttp?.getJson(
    `${CLASSROOM_API}?${new URLSearchParams(fields as Record<string, string>)}`,
    proof(),
  );

const post = (fields: object) =>
  view.ZQHttp?.postJson(CLASSROOM_API, { 'Content-Type': 'application/json', ...proof() }, fields);
