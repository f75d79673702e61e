import { $ } from '../../../shared/element';

/** A fault during the start must not leave the player in front of the splash. */
export function installErrorHandler(): void {
  window.onerror = (message, _file, line) => {
    console.error('[Calcarion]', message, line);
    const splash = $('boot');
    if (!splash || splash.hidden) return;
    splash.hidden = true;
    const welcome = $('screen-welcome');
    if (welcome) welcome.className = 'screen active';
  };
}
