import { LOCAL_APP_SECRET } from './local-secret';

/**
 * Where the game finds its services. In a browser that is the server that the page
 * came from; a build for phones, or for a host of its own, names others through the
 * environment. Nothing here is secret: every copy of the game holds it.
 */
const env = import.meta.env ?? {};

const ownServer = typeof location === 'undefined' ? '' : location.origin;
export const GAME_SERVER: string = env.VITE_GAME_SERVER || ownServer;
const SECOND_SERVER: string = env.VITE_SECOND_SERVER || GAME_SERVER;

export const APP_SECRET: string = env.VITE_APP_SECRET || LOCAL_APP_SECRET;
/** The same secret, under the name that the main script's screens use. */
export const APP_SECRET_VAL = APP_SECRET;

export const API_BASES = [`${GAME_SERVER}/api`, `${SECOND_SERVER}/calcarion/api`] as const;
export const API_BASE = `${GAME_SERVER}/api/sync.php`;
export const CLASSROOM_API = `${GAME_SERVER}/api/classroom.php`;
export const ADMIN_API = `${GAME_SERVER}/api/admin.php`;
export const FEEDBACK_API = `${GAME_SERVER}/api/feedback.php`;
export const TELEMETRY_ENDPOINT = `${GAME_SERVER}/api/telemetry.php`;
export const ERROR_ENDPOINT = `${GAME_SERVER}/api/log_error.php`;

/** Shows the operator the way to the console; the server decides who may use it. */
export const ADMIN_EMAIL: string = env.VITE_ADMIN_EMAIL || '';

export const VERSION_CHECK_URL = `${GAME_SERVER}/version.json`;
export const LIVE_JS_URL = `${GAME_SERVER}/play/js/game.js`;
export const LIVE_ISO_URL = `${GAME_SERVER}/play/js/empire-iso.js`;
export const LIVE_CSS_URL = `${GAME_SERVER}/play/style.css`;

/** The 3D city's large buildings, and the bird of its sky. */
export const OTA_BUILDINGS_URL = `${GAME_SERVER}/assets/buildings/v1/`;
export const BIRD_MODEL_URL: string = env.VITE_BIRD_MODEL_URL || 'img/empire/models/flamingo.glb';

/** Where the 3D world's Study button leads when no main view is around it. */
export const MAIN_VIEW_PATH: string = env.VITE_MAIN_VIEW_PATH || '/play/';

/** What invitations lead to. */
export const WEB_ADDRESS: string = env.VITE_WEB_ADDRESS || `${GAME_SERVER}/play/`;
export const PRIVACY_URL: string = env.VITE_PRIVACY_URL || `${GAME_SERVER}/play/privacy.html`;
export const WHATSAPP_SHARE_URL = 'https://wa.me/';

const PACKAGE_ID: string = env.VITE_PACKAGE_ID || 'com.calcarion.app';
export const STORE_APP_URL = `market://details?id=${PACKAGE_ID}`;
export const STORE_WEB_URL = `https://play.google.com/store/apps/details?id=${PACKAGE_ID}`;

/** The client that the server's `GOOGLE_CLIENT_ID` names; without one, phone builds have no sign-in. */
export const GOOGLE_CLIENT_ID: string = env.VITE_GOOGLE_CLIENT_ID || '';

/** Units of the ad network, for phone builds. */
export const ADMOB = {
  appId: env.VITE_ADMOB_APP_ID || '',
  bannerId: env.VITE_ADMOB_BANNER_ID || '',
  rewardId: env.VITE_ADMOB_REWARD_ID || '',
  isTesting: env.VITE_ADMOB_TESTING === '1',
  testDevices: String(env.VITE_ADMOB_TEST_DEVICES || '')
    .split(',')
    .filter(Boolean),
};
