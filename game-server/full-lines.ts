import type { Socket } from 'node:net';
import type { FastifyInstance } from 'fastify';

/** In bytes, on all lines together: twice what a school of 1000 sends and gets when all come in at once. */
const MOST_WAITING = 200_000_000;

/**
 * Whoever ends no request, or reads no answer, would fill the memory. Before that the line
 * with the most waiting on it is ended.
 */
export function endFullLines(app: FastifyInstance, mostWaiting = MOST_WAITING): void {
  const lines = new Map<Socket, number>();

  function add(line: Socket, bytes: number): void {
    const before = lines.get(line);
    if (before === undefined) return;
    lines.set(line, before + bytes);
    let waiting = 0;
    for (const length of lines.values()) waiting += length;
    if (waiting > mostWaiting) [...lines].reduce((a, b) => (b[1] > a[1] ? b : a))[0].destroy();
  }

  app.addHook('onRequest', async ({ raw: { socket } }, reply) => {
    if (lines.has(socket)) {
      // No browser asks on before it has its answer. Thousands of such requests fit into one packet,
      // and each would open a file.
      socket.destroy();
      return reply.hijack();
    }
    lines.set(socket, 0);
    reply.raw.once('close', () => lines.delete(socket));
  });

  app.addHook('preParsing', ({ raw: { socket } }, _reply, payload, done) => {
    payload.on('data', (part: Buffer) => add(socket, part.length));
    done(null, payload);
  });

  app.addHook('onSend', async ({ raw: { socket } }, _reply, payload) => {
    // Files are read only as fast as they are fetched.
    if (typeof payload === 'string' || Buffer.isBuffer(payload)) add(socket, payload.length);
  });
}
