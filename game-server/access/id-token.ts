import { createRemoteJWKSet, customFetch, type JWTVerifyGetKey, jwtVerify } from 'jose';

export interface TokenIssuer {
  issuer: string[];
  keys: JWTVerifyGetKey;
}

const KEYS_ADDRESS = 'https://www.googleapis.com/oauth2/v3/certs';
const REST_AFTER_FAILURE_MS = 30_000;

/** Google's published keys. While they cannot be reached, saves must not wait for them each time. */
export function googleIssuer(now: () => number): TokenIssuer {
  let restsUntil = 0;
  const keys = createRemoteJWKSet(new URL(KEYS_ADDRESS), {
    timeoutDuration: 2000,
    [customFetch]: async (address, options) => {
      if (now() < restsUntil) throw new Error('The keys of the token issuer were out of reach');
      try {
        return await fetch(address, options);
      } catch (error) {
        restsUntil = now() + REST_AFTER_FAILURE_MS;
        throw error;
      }
    },
  });
  return { issuer: ['https://accounts.google.com', 'accounts.google.com'], keys };
}

/** The address that a bearer header proves, in lower case, or an empty text. */
export type TokenReader = (authorization: string | undefined) => Promise<string>;

export function makeTokenReader(
  clientId: string,
  { issuer, keys }: TokenIssuer,
  now: () => number,
): TokenReader {
  return async authorization => {
    const token = authorization?.match(/^Bearer (\S+)$/)?.[1];
    if (!token || !clientId) return '';
    try {
      const { payload } = await jwtVerify(token, keys, {
        issuer,
        audience: clientId,
        requiredClaims: ['exp'],
        currentDate: new Date(now()),
      });
      const isProven = payload.email_verified === true && typeof payload.email === 'string';
      return isProven ? (payload.email as string).toLowerCase() : '';
    } catch {
      // The app keeps a token past its end, so a stale one counts as none and refuses nothing.
      return '';
    }
  };
}
