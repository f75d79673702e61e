import type { Plugin, ViteDevServer } from 'vite';
import {
  buildPageScript,
  buildStyle,
  PAGE_SCRIPTS,
  type PageScript,
  readLibraryFiles,
  SHEETS,
  type Sheet,
} from './page-scripts.ts';

/**
 * Serves the files with fixed names to the developer. They are made by the same
 * functions as for the build, so both run the same files.
 */
export function fixedFiles(): Plugin {
  return {
    name: 'fixed-files',
    configureServer(server) {
      server.middlewares.use(async (request, response, next) => {
        const file = (request.url ?? '').split('?')[0]?.slice(1) ?? '';
        const body = await developerFile(file).catch(error => {
          server.config.logger.error(String(error));
          return { data: `document.documentElement.innerText = ${JSON.stringify(String(error))}` };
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
  if (file in SHEETS) return { data: await buildStyle(file as Sheet, false) };
  const copied = (await readLibraryFiles()).find(([name]) => name === file);
  return copied ? { data: copied[1] } : null;
}

const contentType = (file: string) =>
  ({ js: 'text/javascript', css: 'text/css', woff2: 'font/woff2' })[file.split('.').pop() ?? ''] ??
  'text/plain';

function reloadOnChange(server: ViteDevServer): void {
  server.watcher.on('change', file => {
    if (/[\\/]src[\\/].*\.(ts|css|html)$/.test(file)) server.ws.send({ type: 'full-reload' });
  });
}
