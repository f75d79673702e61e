import { startServer } from './server';
import { readSettings } from './settings';

const server = await startServer(readSettings(process.env));
console.log(`Calcarion is at ${server.address}/play/`);

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(signal, () => void server.close());
}
