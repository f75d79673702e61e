/*
 * Gives tests a real game server and the means to speak to it over HTTP. A fresh RS256 key pair
 * signs ID tokens, and its public half goes into the server's settings, so sign-in needs no
 * outside issuer. The helpers share the server's address and the app secret: save goes through
 * post, load and restore through get. A test has to call end, which stops the server and deletes
 * its data folder.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createLocalJWKSet, exportJWK, generateKeyPair, SignJWT } from 'jose';
import { startServer } from './server';
import type { ServerSettings } from './settings';

const ISSUER = 'https://issuer.test';
const CLIENT_ID = 'test-client';
export const OPERATOR = 'operator@example.com';
export const ADMIN_KEY = 'test_admin_key_01';
const SECRET = 'test_secret1';

type Headers = Record<string, string>;
type Body = Record<string, unknown>;
// Tests look into answers as they come.
// biome-ignore lint/suspicious/noExplicitAny: see above
type Answer = any;

/** A signer of ID tokens, and the settings with which a server trusts it and knows its operator. */
export async function makeTestIssuer() {
  const { publicKey, privateKey } = await generateKeyPair('RS256');
  const keys = createLocalJWKSet({ keys: [{ ...(await exportJWK(publicKey)), alg: 'RS256' }] });
  return {
    settings: {
      googleClientId: CLIENT_ID,
      adminEmail: OPERATOR,
      adminKey: ADMIN_KEY,
      testIssuer: { issuer: [ISSUER], keys },
    },
    // Claims come last, so a test can replace the defaults, for example with email_verified:
    // false. The expiry is set afterwards and stays one hour.
    signToken: (email: string, claims: Body = {}): Promise<string> =>
      new SignJWT({ email, email_verified: true, iss: ISSUER, aud: CLIENT_ID, ...claims })
        .setProtectedHeader({ alg: 'RS256' })
        .setExpirationTime('1h')
        .sign(privateKey),
  };
}

/** A game server on a free port with an empty folder, and a signer of ID tokens that it trusts. */
export async function startTestServer(settings: Partial<ServerSettings> = {}) {
  const dataFolder = settings.dataFolder ?? (await mkdtemp(join(tmpdir(), 'calcarion-')));
  const { signToken, ...issuer } = await makeTestIssuer();
  const server = await startServer({
    port: 0,
    dataFolder,
    appSecret: SECRET,
    ...issuer.settings,
    ...settings,
  });

  async function get(path: string, query: Body = {}, headers: Headers = {}): Promise<Answer> {
    // The secret comes after the query's own fields, so a query cannot replace it. Values go out
    // as text: 7 as "7".
    const fields = Object.entries({ ...query, secret: SECRET }).map(([k, v]) => [k, String(v)]);
    const url = `${server.address}${path}?${new URLSearchParams(fields)}`;
    return (await fetch(url, { headers })).json();
  }

  // A string body is sent as it is, which allows malformed JSON. The caller's headers come last
  // and can replace the secret.
  async function post(path: string, body: unknown, headers: Headers = {}): Promise<Answer> {
    const response = await fetch(server.address + path, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', 'X-App-Secret': SECRET, ...headers },
      body: typeof body === 'string' ? body : JSON.stringify(body),
    });
    return response.json();
  }

  return {
    ...server,
    dataFolder,
    signToken,
    bearer: async (email: string, claims?: Body): Promise<Headers> => ({
      Authorization: `Bearer ${await signToken(email, claims)}`,
    }),
    get,
    post,
    save: (userKey: string, state: Body, headers?: Headers, more: Body = {}): Promise<Answer> =>
      post('/api/sync.php', { user_key: userKey, name: '', state, mastery: {}, ...more }, headers),
    load: (userKey: string, headers: Headers = { 'X-App-Secret': SECRET }): Promise<Answer> =>
      get('/api/sync.php', { key: userKey }, headers),
    restore: (code: string): Promise<Answer> =>
      get('/api/sync.php', { action: 'restore_code', code }),
    async end(): Promise<void> {
      await server.close();
      // The folder goes only after the server has closed, and it goes even where the test named it
      // in its settings.
      await rm(dataFolder, { recursive: true, force: true });
    },
  };
}

export type TestServer = Awaited<ReturnType<typeof startTestServer>>;
