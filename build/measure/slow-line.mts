import { createServer, request } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Transform } from 'node:stream';
import { setTimeout as wait } from 'node:timers/promises';
import { createGzip } from 'node:zlib';

const LATENCY = 150;
const BYTES_PER_MS = 200;
/** Bytes that networks carry at once. */
const PACKET = 1400;

/**
 * Stands before the local server: compresses, as the servers of the real site do, and lets everything through packet by
 * packet at the pace of slow 4G. The browser's own brake would miss what the service worker asks for.
 */
export async function openSlowLine(port: number) {
  let free = 0;
  let carried = 0;
  const pace = () =>
    new Transform({
      async transform(part: Buffer, _, done) {
        carried += part.length;
        for (let sent = 0; sent < part.length; sent += PACKET) {
          const packet = part.subarray(sent, sent + PACKET);
          free = Math.max(free, performance.now()) + packet.length / BYTES_PER_MS;
          await wait(free - performance.now());
          this.push(packet);
        }
        done();
      },
    });
  const proxy = createServer(async (asked, answer) => {
    await wait(LATENCY);
    const { method, url, headers } = asked;
    const forward = request({ host: 'localhost', port, method, path: url, headers }, (given) => {
      const { 'content-length': _, ...rest } = given.headers;
      const isText = /^(text\/(?!event-stream)|application\/(json|javascript|manifest)|image\/svg)/.test(
        given.headers['content-type'] ?? '',
      );
      const compresses = isText && given.statusCode === 200;
      answer.writeHead(given.statusCode ?? 500, compresses ? { ...rest, 'content-encoding': 'gzip' } : given.headers);
      const body = compresses ? given.pipe(createGzip()) : given;
      body.pipe(pace()).pipe(answer);
    });
    answer.on('close', () => forward.destroy()); // a page that closes lets go of its event stream
    asked.pipe(forward.on('error', () => answer.destroy()));
  });
  await new Promise<void>((ready) => proxy.listen(0, 'localhost', ready));
  return { port: (proxy.address() as AddressInfo).port, carried: () => carried, close: () => proxy.close() };
}
