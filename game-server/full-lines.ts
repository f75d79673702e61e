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
    if (line.destroyed) return;
    if (!lines.has(line)) line.once('close', () => lines.delete(line));
    lines.set(line, (lines.get(line) ?? 0) + bytes);
    let waiting = 0;
    for (const length of lines.values()) waiting += length;
    if (waiting > mostWaiting) [...lines].reduce((a, b) => (b[1] > a[1] ? b : a))[0].destroy();
  }

  app.addHook('preParsing', ({ raw: { socket } }, reply, payload, done) => {
    let length = 0;
    payload.on('data', (part: Buffer) => {
      length += part.length;
      add(socket, part.length);
    });
    reply.raw.once('close', () => add(socket, -length));
    done(null, payload);
  });

  app.addHook('onSend', async ({ raw: { socket } }, reply, payload) => {
    // Files are read only as fast as they are fetched.
    if (typeof payload !== 'string' && !Buffer.isBuffer(payload)) return;
    add(socket, payload.length);
    reply.raw.once('close', () => add(socket, -payload.length));
  });
}
