import { readFile } from 'node:fs/promises';
import { resolve } from 'node:path';
import type { Plugin } from 'vite';
import { assemblePage } from './assemble-page.ts';

/** Every page of the game: its address under `/play/`, and the file with its markup. */
export const PAGES: Record<string, string> = {
  'index.html': 'index.html',

  'prototype_3d_empire/index.html': 'src/world3d/world3d.html',

  'empire-3d.html': 'src/previews/city3d/city3d.html',
  'empire-3d-test.html': 'src/previews/city3d/city3d-test.html',

  'empire2.html': 'src/previews/tileworld/page/tileworld.html',
};

/** Lets Vite build and serve each page at its address, while its markup lies with its code. */
export function pages(): Plugin {
  const sources = new Map(Object.entries(PAGES).map(([at, source]) => [resolve(at), source]));
  return {
    name: 'pages',
    enforce: 'pre',
    config: () => ({
      build: { rollupOptions: { input: [...sources.keys()] } },
      optimizeDeps: { entries: Object.values(PAGES) },
    }),
    resolveId: id => (sources.has(id) ? id : undefined),
    load: id => (sources.has(id) ? readFile(sources.get(id) as string, 'utf8') : undefined),
    transformIndexHtml: { order: 'pre', handler: html => assemblePage(html) },
    configureServer(server) {
      server.middlewares.use(async (request, response, next) => {
        const address = (request.url ?? '').replace(/\?.*/, '').replace(/\/$/, '/index.html');
        const source = PAGES[address.slice(1)];
        if (!source) return next();
        response.setHeader('Content-Type', 'text/html');
        response.end(await server.transformIndexHtml(address, await readFile(source, 'utf8')));
      });
    },
  };
}
