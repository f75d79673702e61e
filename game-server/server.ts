import { once } from 'node:events';
import { type AddressInfo, createServer } from 'node:net';
import compress from '@fastify/compress';
import fastify, { type FastifyInstance, type FastifyReply, type FastifyRequest } from 'fastify';
import { isRecord } from '../src/shared/stored';
import { makeAccessCheck, makeSecretCheck } from './access/access';
import { type Guesses, makeGuesses } from './access/guesses';
import { googleIssuer, makeTokenReader } from './access/id-token';
import { makeThrottle } from './access/throttle';
import { addAdminRoutes } from './admin/admin-routes';
import { refuse } from './answers';
import { addClassroomRoutes } from './classroom/classroom-routes';
import { openDatabase } from './database';
import { addStaticFiles } from './files/static-files';
import { makeLiveSet } from './files/version-file';
import { endFullLines } from './full-lines';
import { readBodiesAsJson } from './json-bodies';
import { makePace } from './pace';
import { addErrorRoute, addReportRoutes } from './reports/report-routes';
import { addSyncRoutes } from './saves/sync-routes';
import { DEFAULT_SETTINGS, type ServerSettings } from './settings';
import { makeStores } from './stores';

const LARGEST_BODY = 16 * 1024;
/** A phone on a very slow line needs minutes for a long game. */
const LONGEST_REQUEST_MS = 600_000;
const ERROR_REPORTS_AT_ONCE = 1000;
const FEEDBACKS_AT_ONCE = 100;
const DAY_MS = 86_400_000;

export interface GameServer {
  /** Without a slash at its end; the game itself lies under `/play/`. */
  address: string;
  port: number;
  close: () => Promise<void>;
}

export async function startServer(options: Partial<ServerSettings> = {}): Promise<GameServer> {
  const settings = { ...DEFAULT_SETTINGS, ...options };
  const { appFolder, liveFolder, now, testIssuer, googleClientId, longestSilenceMs } = settings;
  if (testIssuer && process.env.NODE_ENV === 'production') {
    throw new Error('A test issuer must never sign tokens for real players');
  }

  await makeSurePortIsFree(settings);
  const db = openDatabase(settings.dataFolder);
  const stores = makeStores(db);
  const { accounts, reports } = stores;
  const readToken = makeTokenReader(googleClientId, testIssuer ?? googleIssuer(now), now);
  const guesses = makeGuesses(stores, settings);
  const checkAccess = makeAccessCheck(accounts, guesses, readToken, googleClientId !== '');
  const feedbacks = makeThrottle(FEEDBACKS_AT_ONCE, now);
  const errorReports = makeThrottle(ERROR_REPORTS_AT_ONCE, now);

  const app = fastify({
    bodyLimit: LARGEST_BODY,
    // Only the last address in the header is the proxy's word; those before it anybody can write.
    trustProxy: settings.trustProxy && ((_address, hop) => hop === 0),
    forceCloseConnections: true,
    connectionTimeout: longestSilenceMs,
    requestTimeout: LONGEST_REQUEST_MS,
  });
  const pace = makePace(app);
  readBodiesAsJson(app, pace);
  endFullLines(app);
  answerFailures(app);
  allowOtherOrigins(app);
  tellHowLongToWait(app, guesses);
  // The build has packed the files. Behind `compress`, they would be packed anew for whoever asks for
  // another way of packing, and a few thousand such requests fill the memory.
  await addStaticFiles(app, { appFolder, liveSet: makeLiveSet(appFolder, liveFolder) });
  // The game packs no request, and a small packed one can hold gigabytes.
  await app.register(compress, {
    globalDecompression: false,
    // A stream for each answer would take a gigabyte when a school comes in.
    syncThreshold: Number.POSITIVE_INFINITY,
  });

  const takeTurn = async ({ body, ip, raw }: FastifyRequest, reply: FastifyReply) => {
    // What has a body had its turn when that was read.
    if (body !== undefined) return;
    await pace(ip);
    // Whoever has hung up meanwhile needs no answer.
    if (raw.socket.destroyed) reply.hijack();
  };
  const addSync = async (api: FastifyInstance) => {
    // A save can be megabytes long, so nobody else gets it read.
    api.addHook('onRequest', makeSecretCheck(settings.appSecret));
    api.addHook('preHandler', takeTurn);
    addSyncRoutes(api, { stores, checkAccess, guesses, now });
  };
  // A save that went to the second address is read back through the first.
  await app.register(addSync, { prefix: '/api' });
  await app.register(addSync, { prefix: '/calcarion/api' });
  await app.register(
    async api => {
      api.addHook('preHandler', makeSecretCheck(settings.appSecret));
      api.addHook('preHandler', takeTurn);
      addClassroomRoutes(api, { stores, checkAccess, guesses, now });
      addReportRoutes(api, { reports, feedbacks, now });
    },
    { prefix: '/api' },
  );
  await app.register(
    async api => {
      addErrorRoute(api, { reports, errorReports, now });
      addAdminRoutes(api, { stores, readToken, ...settings });
    },
    { prefix: '/api' },
  );

  reports.dropOld(now());
  const cleaning = setInterval(() => reports.dropOld(now()), DAY_MS).unref();
  app.addHook('onClose', async () => {
    clearInterval(cleaning);
    db.close();
  });

  await listen(app, settings);
  const { port } = app.server.address() as AddressInfo;
  const host = ['0.0.0.0', '::'].includes(settings.host) ? 'localhost' : settings.host;
  return { address: `http://${host}:${port}`, port, close: () => app.close() };
}

/** An older server that is still running could not go on with data that this one has upgraded. */
async function makeSurePortIsFree({ host, port }: ServerSettings): Promise<void> {
  const trial = createServer(line => line.destroy()).listen({ host, port });
  await once(trial, 'listening');
  trial.close();
  await once(trial, 'close');
}

async function listen(app: FastifyInstance, { host, port }: ServerSettings): Promise<void> {
  try {
    await app.listen({ host, port });
  } catch (error) {
    await app.close();
    throw error;
  }
}

/**
 * A browser takes any JSON for an answer, whatever its status. So a failure is plain
 * text: the game then tries its second address and keeps the save that it could not send.
 */
function answerFailures(app: FastifyInstance): void {
  app.setNotFoundHandler((_request, reply) => {
    reply.code(404).type('text/plain').send('Not found');
  });
  app.setErrorHandler((error: Error & { statusCode?: number }, request, reply) => {
    const status = error.statusCode ?? 500;
    if (status === 400 || status === 415) return reply.code(200).send(refuse('bad_request'));
    if (status !== 500) return reply.code(status).type('text/plain').send('Refused');
    // The route, not the address: that one holds keys and secrets.
    console.error(`${request.method} ${request.routeOptions.url} failed:`, error);
    return reply.code(500).type('text/plain').send('The server failed');
  });
}

function tellHowLongToWait(app: FastifyInstance, guesses: Guesses): void {
  app.addHook('preSerialization', async (request, _reply, answer) => {
    if (!isRecord(answer) || answer.error !== 'too_many') return answer;
    return { ...answer, retry_after: guesses.secondsLeft(request.ip) || undefined };
  });
}

/** The phone app and the developer's page come from other origins than the server. */
function allowOtherOrigins(app: FastifyInstance): void {
  app.addHook('onRequest', async (request, reply) => {
    if (!/^\/(calcarion\/)?api\//.test(request.url)) return;
    reply.header('Cache-Control', 'no-store');
    const { origin } = request.headers;
    if (!origin) return;
    reply.headers({
      // Beacons always send credentials, and then the origin has to be named.
      'Access-Control-Allow-Origin': origin,
      'Access-Control-Allow-Credentials': 'true',
      Vary: 'Origin',
    });
    if (request.method !== 'OPTIONS') return;
    return reply
      .headers({
        'Access-Control-Allow-Methods': 'GET, POST',
        'Access-Control-Allow-Headers':
          'Content-Type, X-App-Secret, Authorization, X-Admin-Key, X-Session',
        'Access-Control-Max-Age': '86400',
      })
      .code(204)
      .send();
  });
}
