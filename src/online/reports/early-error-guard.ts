import type { EarlyErrorReport } from '../../../contract/report-messages';
import { ERROR_ENDPOINT } from '../../platform/build-settings';
import { ZQHttp } from '../../platform/http-bridge';
import { $ } from '../../shared/element';

/** A promise that fails again and again must not flood the server. */
const MOST_REPORTS = 50;

/** Catches errors before any module exists, so that a broken script never leaves the splash standing. */
export function installEarlyErrorGuard(): void {
  let reports = 0;
  const report = (fault: EarlyErrorReport) => {
    if (++reports > MOST_REPORTS) return;
    // Unless it is caught, a failed post is an unhandled rejection itself, and posts again.
    ZQHttp.postJson(ERROR_ENDPOINT, undefined, fault).catch(() => {});
  };

  window.onerror = (event, source, line) => {
    const message = String(event);
    console.error('[Boot]', message, line);
    const splash = $('boot');
    if (splash) splash.hidden = true;
    const welcome = $('screen-welcome');
    if (welcome) welcome.className = 'screen active';
    report({
      type: 'window_error',
      message: message.slice(0, 400),
      src: (source ?? '').slice(0, 100),
      line: line ?? 0,
      ts: Date.now(),
    });
  };

  window.addEventListener('unhandledrejection', ({ reason }) => {
    console.warn('[Boot] unhandled rejection:', reason);
    const message = String(reason?.message ?? reason).slice(0, 400);
    report({ type: 'unhandled_rejection', message, ts: Date.now() });
  });
}
