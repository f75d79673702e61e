/**
 * Versions of the installed build. They live in the page, which no live update
 * replaces, so a newer main script still reads the version it really runs in.
 */
export const NATIVE_VERSION = '7.0.0';

/** A stored live set runs only when it is newer than this. */
export const APP_VERSION_NAME = '6.5.8';
