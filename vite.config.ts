import { defineConfig } from 'vite';
import { fixedFiles } from './tools/build/fixed-files.ts';
import { lateScripts } from './tools/build/late-scripts.ts';
import { olderBrowsers } from './tools/build/older-browsers.ts';
import { BROWSERS } from './tools/build/page-scripts.ts';
import { DEVELOPER_PAGES, PAGES, pages } from './tools/build/pages.ts';

const GAME_SERVER = process.env.GAME_SERVER;

export const viteSettings = (table: Record<string, string>) =>
  defineConfig({
    // The web copy lies under /play/, the phone app at the root of its own origin.
    base: './',
    plugins: [pages(table), fixedFiles(), lateScripts()],
    css: { postcss: { plugins: [olderBrowsers] } },
    build: {
      target: BROWSERS,
      chunkSizeWarningLimit: 2000,
      // All browsers that the game is built for preload modules by themselves.
      modulePreload: { polyfill: false },
    },
    server: {
      proxy: GAME_SERVER
        ? { '/api': GAME_SERVER, '/calcarion': GAME_SERVER, '/version.json': GAME_SERVER }
        : {},
    },
  });

export default viteSettings({ ...PAGES, ...DEVELOPER_PAGES });
