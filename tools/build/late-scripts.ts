import { resolve } from 'node:path';
import type { Plugin } from 'vite';

/** The builder's own step before each `import()`. It would give up a file after one failure. */
const PRELOAD_HELPER = '\0vite/preload-helper.js';
const OWN_HELPER = resolve('src/shared/late-scripts.ts');

const MODULE_TAG =
  /<(?:script type="module"|link rel="modulepreload") crossorigin (?:src|href)="([^"]+)">(?:<\/script>)?/g;

/** Sees to it that scripts which may come late are asked for until they come. */
export const lateScripts = (): Plugin => ({
  name: 'late-scripts',
  apply: 'build',
  enforce: 'pre',
  load: id =>
    id === PRELOAD_HELPER
      ? `export { startWhenHere as __vitePreload } from ${JSON.stringify(OWN_HELPER)};`
      : undefined,
  transformIndexHtml: {
    order: 'post',
    // The main view works without its module, which `js/modules.js` therefore starts when it has come.
    handler: (html, { path }) =>
      path === '/index.html' ? html.replace(MODULE_TAG, '<link rel="late" href="$1">') : html,
  },
});
