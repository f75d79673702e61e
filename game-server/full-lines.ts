import type { Socket } from 'node:net';
import type { FastifyInstance } from 'fastify';
import { networkOf } from './access/throttle';

/** In bytes, on all lines together: twice what a school of 1000 sends when all come in at once. */
const MOST_WAITING = 200_000_000;
/** Some browsers ask on before they have their answer. Thousands of requests would fit into one packet. */
const MOST_ASKED = 20;

interface Line {
  network: string;
  /** Requests that are not yet answered. */
  asked: number;
  /** In bytes. */
  waiting: number;
}

/**
 * Whoever ends no request, or reads no answer, would fill the memory. Before that the fullest
 * line is ended, of the network with the most waiting.
 */
export function endFullLines(app: FastifyInstance, mostWaiting = MOST_WAITING): void {
  const lines = new Map<Socket, Line>();

  function open(socket: Socket): Line {
    const line = { network: '', asked: 0, waiting: 0 };
    lines.set(socket, line);
    socket.once('close', () => lines.delete(socket));
    return line;
  }

  function add(socket: Socket, bytes: number): void {
    const line = lines.get(socket);
    if (!line?.asked) return;
    line.waiting += bytes;
    let waiting = 0;
    for (const each of lines.values()) waiting += each.waiting;
    if (waiting > mostWaiting) endFullest();
  }

  function endFullest(): void {
    const networks = new Map<string, number>();
    for (const { network, waiting } of lines.values()) {
      networks.set(network, (networks.get(network) ?? 0) + waiting);
    }
    const [fullest] = [...networks].reduce((a, b) => (b[1] > a[1] ? b : a));
    const its = [...lines].filter(([, { network }]) => network === fullest);
    its.reduce((a, b) => (b[1].waiting > a[1].waiting ? b : a))[0].destroy();
  }

  app.addHook('onRequest', async ({ ip, raw: { socket } }, reply) => {
    const line = lines.get(socket) ?? open(socket);
    if (line.asked === MOST_ASKED) {
      socket.destroy();
      return reply.hijack();
    }
    line.asked++;
    line.network = networkOf(ip);
    reply.raw.once('close', () => {
      if (--line.asked === 0) line.waiting = 0;
    });
  });

  app.addHook('preParsing', ({ raw: { socket } }, _reply, payload, done) => {
    payload.on('data', (part: Buffer) => add(socket, part.length));
    done(null, payload);
  });

  app.addHook('onSend', async ({ raw: { socket } }, { raw }) => {
    // By then the line has taken what it can.
    setImmediate(() => add(socket, raw.writableLength));
  });
}
