import { defineConfig } from 'vite';
import { mainPage } from './tools/build/main-page.ts';

const GAME_SERVER = process.env.GAME_SERVER;

export default defineConfig({
  // The web copy lies under /play/, the phone app at the root of its own origin.
  base: './',
  plugins: [mainPage()],
  build: {
    target: ['chrome105', 'safari16', 'firefox115'],
    chunkSizeWarningLimit: 2000,
    // All browsers that the game is built for preload modules by themselves.
    modulePreload: { polyfill: false },
    rollupOptions: { input: ['index.html', 'empire-world/index.html', 'empire-3d/index.html'] },
  },
  server: {
    proxy: GAME_SERVER
      ? { '/api': GAME_SERVER, '/calcarion': GAME_SERVER, '/version.json': GAME_SERVER }
      : {},
  },
});
