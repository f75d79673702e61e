import { createHash, timingSafeEqual } from 'node:crypto';
import type { FastifyReply, FastifyRequest } from 'fastify';
import type { Refusal } from '../../contract/sync-messages';
import { isRecord } from '../../src/shared/stored';
import { refuse } from '../answers';
import { isAccountKey } from '../fields';
import type { AccountStore } from './account-store';
import type { Guesses } from './guesses';
import type { TokenReader } from './id-token';

/** Compares without telling by its duration how much was right. */
export function isSameSecret(given: unknown, expected: string): boolean {
  const digest = (text: string) => createHash('sha256').update(text).digest();
  return typeof given === 'string' && timingSafeEqual(digest(given), digest(expected));
}

/** Lets only the app through: its secret stands in a header, the query or the body. */
export const makeSecretCheck =
  (appSecret: string) => async (request: FastifyRequest, reply: FastifyReply) => {
    const inQuery = isRecord(request.query) ? request.query.secret : undefined;
    const inBody = isRecord(request.body) ? request.body.secret : undefined;
    const given = request.headers['x-app-secret'] ?? inQuery ?? inBody;
    if (isSameSecret(given, appSecret)) return;
    // Not all of the body may have come. Some proxies would send another player's request after such a part.
    return reply.code(403).header('Connection', 'close').send(refuse('unauthorized'));
  };

export interface Access {
  /** Why the request is not let through. */
  refusal?: Refusal;
  /** For the device to keep, after a sign-in that it has just proven. */
  session?: string;
}

/** What else the request tells. Both are asked only where it matters, since their time would tell something. */
export interface Purpose {
  /** Whether it would begin something under the key: a save, a class or a place in one. */
  begins?: () => boolean;
  /** Whether it knows more of the key's player than the key. */
  knowsPlayer?: () => boolean;
}

export type AccessCheck = (
  request: FastifyRequest,
  userKey: string,
  purpose?: Purpose,
) => Promise<Access>;

/**
 * A random key is its own password. An e-mail address is not, so only a sign-in, or a
 * session that came of one, begins anything under it. What lay there before the server
 * knew sign-ins stays open until its owner has signed in once.
 */
export function makeAccessCheck(
  accounts: AccountStore,
  guesses: Guesses,
  readToken: TokenReader,
  canSignIn: boolean,
): AccessCheck {
  return async (request, userKey, { begins, knowsPlayer } = {}) => {
    const isAccount = isAccountKey(userKey);
    if (isAccount) {
      const isOwner = (await readToken(request.headers.authorization)) === userKey;
      if (isOwner) accounts.markProven(userKey);
      const session = request.headers['x-session'];
      if (typeof session === 'string' && accounts.hasSession(userKey, session)) return {};
      if (isOwner) return { session: accounts.openSession(userKey) };
    } else if (knowsPlayer?.()) {
      return {};
    }
    if (!guesses.admitKey(request.ip, userKey)) return { refusal: 'too_many' };
    const isShut = isAccount && (accounts.isProven(userKey) || (canSignIn && begins?.()));
    return isShut ? { refusal: 'sign_in_required' } : {};
  };
}
