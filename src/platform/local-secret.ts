/**
 * The app secret that game and server share until a host chooses another. It keeps
 * strangers' programs out of the logs, nothing more: every copy of the app holds it.
 */
export const LOCAL_APP_SECRET = 'calcarion_01';
