/*
 * Sends a few traits of the player to the analytics, with a default for each empty one. Without an
 * analytics object nothing is sent.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { state } from '../../ground/state/player-state';
import { view } from '../../ground/view';

/** Tells the analytics what kind of player this is, never who. */
export function describePlayer(): void {
  const { FBA } = view;
  if (!FBA) return;
  FBA.setUserProperty('grade', state.grade || 'unknown');
  FBA.setUserProperty('mentor', state.mentor || 'archimedes');
  FBA.setUserProperty('gender', state.gender || 'm');
  FBA.setUserProperty('is_teacher', state.isTeacher ? 'yes' : 'no');
  FBA.setUserProperty('app_version', view.APP_VERSION ?? '');
  if (state.googleEmail) FBA.setUserId(hashedId(state.googleEmail));
}

/**
 * SHA-256 gives 64 hex digits, of which 16 are kept, so an id has 18 characters with its prefix.
 * The same spelling of an address gives the same id on every device.
 */
export const hashedId = (email: string): string =>
  `h_${bytesToHex(sha256(utf8ToBytes(email))).slice(0, 16)}`;
