import { showError } from './error-box';

// A script that fails to load tells only those who listen on the way down to it.
addEventListener(
  'error',
  event => {
    const { target, error, message } = event;
    if (target === window) showError(`ERR: ${message || error}\n${error?.stack ?? ''}`);
    else if (target instanceof HTMLScriptElement && target.id === 'engine') {
      const path = target.getAttribute('src');
      showError(`Could not load the game engine (${path}). Check the connection and reload.`);
    }
  },
  true,
);
