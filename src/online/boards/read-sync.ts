import { API_BASE } from '../../platform/build-settings';
import { view } from '../../shell/ground/view';

/** Asks the server for what anybody with the app may read: boards, class lists, a parent's view. */
export const readSync = async <Answer>(
  query: Record<string, string>,
): Promise<Answer | undefined> =>
  (await view.ZQHttp?.getJson(`${API_BASE}?${new URLSearchParams(query)}`)) as Answer | undefined;
