import { view } from '../main-view/view';
import { API_BASE } from './build-settings';

/** Asks the server for what anybody with the app may read: boards, class lists, a parent's view. */
export const readSync = async <Answer>(
  query: Record<string, string>,
): Promise<Answer | undefined> =>
  (await view.ZQHttp?.getJson(`${API_BASE}?${new URLSearchParams(query)}`)) as Answer | undefined;
