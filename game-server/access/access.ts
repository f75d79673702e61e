import { createHash, timingSafeEqual } from 'node:crypto';
import type { FastifyReply, FastifyRequest } from 'fastify';
import { isRecord } from '../../src/shared/stored';
import { refuse } from '../answers';
import { isAccountKey } from '../fields';
import type { AccountStore } from './account-store';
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
    if (!isSameSecret(given, appSecret)) return reply.code(403).send(refuse('unauthorized'));
  };

export interface Access {
  allowed: boolean;
  /** For the device to keep, after a sign-in that it has just proven. */
  session?: string;
}

/** `begins` says that the request would begin something under the key: a save, a class or a place in one. */
export type AccessCheck = (
  request: FastifyRequest,
  userKey: string,
  begins?: boolean,
) => Promise<Access>;

/**
 * A random key is its own password. An e-mail address is not, so only a sign-in, or a
 * session that came of one, begins anything under it. What lay there before the server
 * knew sign-ins stays open until its owner has signed in once.
 */
export function makeAccessCheck(
  accounts: AccountStore,
  readToken: TokenReader,
  canSignIn: boolean,
): AccessCheck {
  return async (request, userKey, begins = false) => {
    if (!isAccountKey(userKey)) return { allowed: true };
    const isOwner = (await readToken(request.headers.authorization)) === userKey;
    if (isOwner) accounts.markProven(userKey);
    const session = request.headers['x-session'];
    if (typeof session === 'string' && accounts.hasSession(userKey, session)) {
      return { allowed: true };
    }
    return isOwner
      ? { allowed: true, session: accounts.openSession(userKey) }
      : { allowed: !accounts.isProven(userKey) && !(begins && canSignIn) };
  };
}
