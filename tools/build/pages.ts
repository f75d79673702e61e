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

const developerPage = (file: string) => `src/previews/devpages/${file}.html`;

/** Nothing links to these, and the phone app leaves them out. */
export const DEVELOPER_PAGES: Record<string, string> = {
  'arcade_test.html': developerPage('arcade/arcade-test'),
  'bld_compare.html': developerPage('buildings/stage'),
  'bld_preview3.html': developerPage('buildings/stage'),
  'bld_village.html': developerPage('buildings/stage'),
  'bld_preview.html': developerPage('buildings/building-cards'),
  'env_preview.html': developerPage('buildings/scenery-cards'),
  'char3d.html': developerPage('character/character'),
  'bld_concepts.html': developerPage('concepts/gallery'),
  'folk_concepts.html': developerPage('concepts/gallery'),
  'icon-options.html': developerPage('icons/icon-options'),
  'sprite-check.html': developerPage('sprites/sprite-check'),
};

/** Lets Vite build and serve each page at its address, while its markup lies with its code. */
export function pages(table: Record<string, string>): Plugin {
  const sources = new Map(Object.entries(table).map(([at, source]) => [resolve(at), source]));
  return {
    name: 'pages',
    enforce: 'pre',
    config: () => ({
      build: { rollupOptions: { input: [...sources.keys()] } },
      optimizeDeps: { entries: Object.values(table) },
    }),
    resolveId: id => (sources.has(id) ? id : undefined),
    load: id => (sources.has(id) ? readFile(sources.get(id) as string, 'utf8') : undefined),
    transformIndexHtml: { order: 'pre', handler: html => assemblePage(html) },
    configureServer(server) {
      server.middlewares.use(async (request, response, next) => {
        const address = (request.url ?? '').replace(/\?.*/, '').replace(/\/$/, '/index.html');
        const source = table[address.slice(1)];
        if (!source) return next();
        try {
          const page = await server.transformIndexHtml(address, await readFile(source, 'utf8'));
          response.setHeader('Content-Type', 'text/html');
          response.end(page);
        } catch (error) {
          next(error);
        }
      });
    },
  };
}
