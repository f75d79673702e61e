import { createServer } from 'vite';
import { startServer } from '../game-server/server';
import { readSettings } from '../game-server/settings';

const game = await startServer({ ...readSettings(process.env), port: 0 });
process.env.GAME_SERVER = game.address;

const pages = await createServer();
await pages.listen();
pages.printUrls();
