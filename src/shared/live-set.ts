import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { isRecord, readRecord, readStored, removeStored, writeStored } from './stored';

/** A newer main script, city renderer and style sheet, downloaded as one set. */
export interface LiveSet {
  js: string;
  iso: string;
  css: string;
}

/** The SHA-256 of each text, in hex, as the game server announces it. */
export type Integrity = LiveSet;

const TEXT_KEYS = { js: 'zq_live_js', iso: 'zq_live_iso', css: 'zq_live_css' } as const;
const FILES = ['js', 'iso', 'css'] as const;
const SUM_KEY = 'zq_live_sum';
const VERSION_KEY = 'zq_live_js_ver';
const TRIAL_KEY = 'zq_live_trial';

/** The loader has to know before the page goes on, and the browser's own digest answers later. */
export const digest = (text: string): string => bytesToHex(sha256(utf8ToBytes(text)));

export const isIntegrity = (value: unknown): value is Integrity =>
  isRecord(value) && FILES.every(file => typeof value[file] === 'string');

export const isSound = (set: LiveSet, integrity: Integrity): boolean =>
  FILES.every(file => digest(set[file]) === integrity[file].toLowerCase());

export const storedLiveVersion = (): string => readStored(VERSION_KEY) || '0';

/**
 * Stores a checked set; its version comes last and makes it valid. What the store
 * gives back is checked once more, or a damaged copy would be fetched at every start.
 */
export function storeLiveSet(set: LiveSet, integrity: Integrity, version: string): boolean {
  removeStored(VERSION_KEY);
  const stored =
    FILES.every(file => writeStored(TEXT_KEYS[file], set[file])) &&
    writeStored(SUM_KEY, JSON.stringify(integrity)) &&
    readSoundLiveSet() !== null &&
    writeStored(VERSION_KEY, version);
  if (stored) removeStored(TRIAL_KEY);
  return stored;
}

/** The stored set, or null when a text is missing or damaged. */
export function readSoundLiveSet(): LiveSet | null {
  const [js, iso, css] = FILES.map(file => readStored(TEXT_KEYS[file]));
  const integrity = readRecord(SUM_KEY);
  if (!js || !iso || !css || !isIntegrity(integrity)) return null;
  const set = { js, iso, css };
  return isSound(set, integrity) ? set : null;
}

/** A damaged set is dropped by its version, so that the next check downloads it again. */
export const forgetLiveVersion = (): void => removeStored(VERSION_KEY);

/** How many starts in a row the stored set has not brought to a first screen. */
export const failedTrials = (): number => Number(readStored(TRIAL_KEY)) || 0;

export const countTrial = (): void => {
  writeStored(TRIAL_KEY, String(failedTrials() + 1));
};

export const passTrial = (): void => removeStored(TRIAL_KEY);
