import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import type { Plugin, ViteDevServer } from 'vite';
import {
  buildInlineScript,
  buildPageScript,
  buildStyle,
  PAGE_SCRIPTS,
  type PageScript,
  readLibraryFiles,
} from './page-scripts.ts';

const INCLUDE = /^([ \t]*)<!-- include (\S+) -->$/gm;
const INLINE = /<!-- script (\S+) -->/g;

/** Celebrations need a player only where somebody has added animation files. */
const animationPlayer = () =>
  existsSync('public/lottie') ? '<script src="js/lottie.js" defer vite-ignore></script>' : '';

/** Puts the screens' markup and the two inline scripts into the frame of the main page. */
export async function assemblePage(frame: string): Promise<string> {
  const files = [...frame.matchAll(INCLUDE)].map(match => match[2] as string);
  const parts = new Map(
    await Promise.all(
      files.map(async file => [file, await readFile(file, 'utf8')] as [string, string]),
    ),
  );
  let page = frame.replace(INCLUDE, (_, indent: string, file: string) =>
    (parts.get(file) as string).trimEnd().replace(/^(?=.)/gm, indent),
  );
  for (const [mark, entry] of [...page.matchAll(INLINE)]) {
    const script = await buildInlineScript(entry as string);
    page = page.replace(mark, () => `<script>${script}</script>`);
  }
  return page.replace('<!-- animation player -->', animationPlayer());
}

/**
 * Lets Vite build and serve the main page. The page's own scripts and style sheet
 * are made by the same functions for the developer as for the build, so both run
 * the same files.
 */
export function mainPage(): Plugin {
  return {
    name: 'main-page',
    transformIndexHtml: {
      order: 'pre',
      handler: (html, context) => (context.path === '/index.html' ? assemblePage(html) : html),
    },
    configureServer(server) {
      server.middlewares.use(async (request, response, next) => {
        const file = (request.url ?? '').split('?')[0]?.slice(1) ?? '';
        const body = await developerFile(file).catch(error => {
          server.config.logger.error(String(error));
          return null;
        });
        if (!body) return next();
        response.setHeader('Content-Type', contentType(file));
        response.end(body.data);
      });
      reloadOnChange(server);
    },
  };
}

async function developerFile(file: string): Promise<{ data: string | Buffer } | null> {
  if (file in PAGE_SCRIPTS) {
    return { data: (await buildPageScript(file as PageScript, { minify: false })).text };
  }
  if (file === 'style.css') return { data: await buildStyle(false) };
  const copied = (await readLibraryFiles()).find(([name]) => name === file);
  return copied ? { data: copied[1] } : null;
}

const contentType = (file: string) =>
  ({ js: 'text/javascript', css: 'text/css', woff2: 'font/woff2' })[file.split('.').pop() ?? ''] ??
  'text/plain';

function reloadOnChange(server: ViteDevServer): void {
  server.watcher.on('change', file => {
    if (/\/src\/.*\.(ts|css|html)$/.test(file)) server.ws.send({ type: 'full-reload' });
  });
}
