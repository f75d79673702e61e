import { resolve } from 'node:path';
import { LOCAL_APP_SECRET } from '../src/platform/local-secret';
import type { TokenIssuer } from './access/id-token';

export interface ServerSettings {
  /** 0 takes a free port. */
  port: number;
  host: string;
  dataFolder: string;
  /** The built app. */
  appFolder: string;
  /** A newer set of live files, offered to installed apps in place of the built ones. */
  liveFolder: string;
  appSecret: string;
  /** Without all three the admin endpoint refuses everything. */
  adminEmail: string;
  adminKey: string;
  googleClientId: string;
  /** Player codes that one address may try in ten minutes, right or wrong. */
  unknownCodeLimit: number;
  /** Wrong class codes from one address in ten minutes; a whole school can share an address on its first day. */
  unknownClassLimit: number;
  /** New players, and keys of nobody, from one address in ten minutes. */
  unknownKeyLimit: number;
  /** A line on which nothing moves for this long, either way, is ended. */
  longestSilenceMs: number;
  /** Behind a proxy the player's address stands in a header. */
  trustProxy: boolean;
  /** Signs tokens for tests in place of the real issuer. */
  testIssuer?: TokenIssuer;
  now: () => number;
}

export const DEFAULT_SETTINGS: ServerSettings = {
  port: 8080,
  host: 'localhost',
  dataFolder: resolve('data'),
  appFolder: resolve('dist'),
  liveFolder: '',
  appSecret: LOCAL_APP_SECRET,
  adminEmail: '',
  adminKey: '',
  googleClientId: '',
  unknownCodeLimit: 100,
  unknownClassLimit: 100,
  unknownKeyLimit: 1000,
  longestSilenceMs: 120_000,
  trustProxy: false,
  now: Date.now,
};

type Environment = Record<string, string | undefined>;

/** Settings that the environment leaves out, or leaves empty, keep their default. */
export function readSettings(env: Environment): Partial<ServerSettings> {
  const settings: Partial<ServerSettings> = {
    port: wholeNumber('PORT', env),
    host: env.HOST,
    dataFolder: env.DATA_DIR && resolve(env.DATA_DIR),
    appFolder: env.APP_DIR && resolve(env.APP_DIR),
    liveFolder: env.LIVE_DIR && resolve(env.LIVE_DIR),
    appSecret: env.APP_SECRET,
    adminEmail: env.ADMIN_EMAIL,
    adminKey: env.ADMIN_KEY,
    googleClientId: env.GOOGLE_CLIENT_ID,
    unknownCodeLimit: wholeNumber('UNKNOWN_CODE_LIMIT', env),
    unknownClassLimit: wholeNumber('UNKNOWN_CLASS_LIMIT', env),
    unknownKeyLimit: wholeNumber('UNKNOWN_KEY_LIMIT', env),
    trustProxy: env.TRUST_PROXY === '1',
  };
  const given = Object.entries(settings).filter(([, value]) => value !== undefined && value !== '');
  return Object.fromEntries(given);
}

function wholeNumber(name: string, env: Environment): number | undefined {
  const text = env[name];
  if (!text) return undefined;
  if (!/^\d+$/.test(text)) throw new Error(`${name} must be a whole number`);
  return Number(text);
}
