import { join } from 'node:path';
import fastifyStatic from '@fastify/static';
import type { FastifyInstance, FastifyReply } from 'fastify';
import { LIVE_FILES, type LiveSet } from './version-file';

/** The packed file is served under the name of the plain one. */
const HASHED_NAME = /\/assets\/[^/]+-[\w-]{8}\.\w+(\.br|\.gz)?$/;

/** The built app under `/play/`, and the building models that apps fetch from a place of their own. */
export async function addStaticFiles(
  app: FastifyInstance,
  { appFolder, liveSet }: { appFolder: string; liveSet: LiveSet },
): Promise<void> {
  await app.register(fastifyStatic, {
    root: appFolder,
    prefix: '/play/',
    // A page in a folder finds its files only from an address that ends in a slash.
    redirect: true,
    preCompressed: true,
    cacheControl: false,
    setHeaders(reply, path) {
      reply.header('Access-Control-Allow-Origin', '*');
      // A name with a hash never changes its content; all others are asked for anew.
      const isHashed = HASHED_NAME.test(path);
      reply.header('Cache-Control', isHashed ? 'max-age=31536000, immutable' : 'no-cache');
    },
  });
  await app.register(fastifyStatic, {
    root: join(appFolder, 'assets/buildings/v1'),
    prefix: '/assets/buildings/v1/',
    decorateReply: false,
    preCompressed: true,
    cacheControl: false,
    setHeaders(reply) {
      reply.header('Access-Control-Allow-Origin', '*');
      reply.header('Cache-Control', 'no-cache');
    },
  });

  const toGame = (request: { url: string }, reply: FastifyReply) => {
    const query = request.url.indexOf('?');
    // An invitation's code comes along.
    return reply.redirect(`/play/${query < 0 ? '' : request.url.slice(query)}`);
  };
  app.get('/', toGame);
  app.get('/play', toGame);

  for (const name of Object.values(LIVE_FILES)) {
    app.get(`/play/${name}`, async (request, reply) => {
      // The page loads the files it was built with. Only an update, which adds the time, gets newer ones.
      const isUpdate = (request.query as Record<string, unknown>).t !== undefined;
      return reply.sendFile(name, isUpdate ? await liveSet.currentFolder() : appFolder);
    });
  }

  app.get('/version.json', async (_request, reply) => {
    reply.header('Access-Control-Allow-Origin', '*').header('Cache-Control', 'no-store');
    return liveSet.versionFile();
  });
}
