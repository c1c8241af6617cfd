import { createReadStream, existsSync, readFileSync, statSync } from 'node:fs';
import { createServer, request as askHttp, type IncomingMessage, type ServerResponse } from 'node:http';
import { request as askHttps } from 'node:https';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path';
import type { Duplex } from 'node:stream';

/** The app, from its development server's address or from the folder of an exported build. */
type App = { server: string } | { folder: string };

const root = join(import.meta.dirname, '..');
const phonePage = () => readFileSync(join(import.meta.dirname, 'phone.html'));

const types: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.mp4': 'video/mp4',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
};

/** What the development server answers besides the files of public/. */
const ofApp =
  /^\/($|index\.html|favicon\.ico|_expo\/|assets\/|node_modules\/|src\/|\.expo\/|symbolicate|open-stack-frame|open-url|hot|message|inspector|logs|reload|status|debugger)|\.(bundle|map)$/;

/** Binary-safe: bytes that are no text stay as they were. */
const rewrite = (data: Buffer, from: string, to: string) => {
  const text = data.toString('latin1');
  return text.includes(from) || text.includes(from.replaceAll('/', '\\/'))
    ? Buffer.from(text.replaceAll(from, to).replaceAll(from.replaceAll('/', '\\/'), to), 'latin1')
    : data;
};

/**
 * One address for all that a browser needs: the app, the site's REST routes and pages, and the phone page.
 * A site elsewhere sees requests to itself, and the app sees a site at its own address.
 */
export async function startGateway({ port = 0, site, app }: { port?: number; site: string; app: App }) {
  const siteOrigin = new URL(site).origin;
  const isElsewhere = !['127.0.0.1', 'localhost'].includes(new URL(site).hostname);

  const forward = (incoming: IncomingMessage, target: string, body?: Buffer) => {
    const url = new URL(incoming.url!, target);
    const headers = { ...incoming.headers };
    if (isElsewhere && target === siteOrigin) {
      Object.assign(headers, { host: url.host, 'accept-encoding': 'identity' });
      for (const name of ['origin', 'referer']) if (headers[name]) headers[name] = siteOrigin;
    }
    if (body) headers['content-length'] = String(body.length);
    return (url.protocol === 'https:' ? askHttps : askHttp)(url, { method: incoming.method, headers });
  };

  const answerOf = (incoming: IncomingMessage, target: string, body?: Buffer) =>
    new Promise<IncomingMessage>((resolve, reject) => {
      const outgoing = forward(incoming, target, body).on('response', resolve).on('error', reject);
      if (body) outgoing.end(body);
      else incoming.pipe(outgoing);
    });

  function sendFile(path: string, outgoing: ServerResponse) {
    outgoing.writeHead(200, { 'content-type': types[extname(path)] ?? 'application/octet-stream' });
    createReadStream(path).pipe(outgoing);
  }

  async function serveApp(incoming: IncomingMessage, outgoing: ServerResponse, path: string) {
    if ('server' in app) {
      const isPage = !ofApp.test(path);
      if (isPage) incoming.url = '/';
      const answer = await answerOf(incoming, app.server);
      outgoing.writeHead(answer.statusCode!, answer.headers);
      answer.pipe(outgoing);
    } else {
      const file = join(app.folder, normalize(path));
      sendFile(existsSync(file) && statSync(file).isFile() ? file : join(app.folder, 'index.html'), outgoing);
    }
  }

  const isAppFile = (path: string) => {
    const file = join('folder' in app ? app.folder : join(root, 'public'), normalize(path));
    return ofApp.test(path) || (existsSync(file) && statSync(file).isFile());
  };

  async function serveSite(incoming: IncomingMessage, outgoing: ServerResponse, path: string) {
    const own = `http://${incoming.headers.host}`;
    const body = Buffer.concat(await incoming.toArray());
    const answer = await answerOf(incoming, siteOrigin, isElsewhere ? rewrite(body, own, siteOrigin) : body);
    // The app writes its own routes into the address: a page that the site doesn't know is one of the app's.
    const isPage = incoming.headers.accept?.includes('text/html');
    if (answer.statusCode === 404 && isPage && incoming.method === 'GET') {
      answer.resume();
      return serveApp(incoming, outgoing, path);
    }
    const headers = { ...answer.headers };
    if (!isElsewhere) {
      outgoing.writeHead(answer.statusCode!, headers);
      return void answer.pipe(outgoing);
    }
    // The app shows the site's pages in frames, at an address without a certificate.
    for (const name of ['x-frame-options', 'content-security-policy', 'strict-transport-security'])
      delete headers[name];
    headers['set-cookie'] &&= headers['set-cookie'].map((cookie) =>
      cookie.replaceAll(/; *(domain=[^;]*|secure)/gi, ''),
    );
    headers.location &&= headers.location.replace(siteOrigin, own);
    if (!/json|text|javascript/.test(headers['content-type'] ?? '')) {
      outgoing.writeHead(answer.statusCode!, headers);
      return void answer.pipe(outgoing);
    }
    const data = rewrite(Buffer.concat(await answer.toArray()), siteOrigin, own);
    delete headers['transfer-encoding'];
    outgoing.writeHead(answer.statusCode!, { ...headers, 'content-length': data.length }).end(data);
  }

  async function serve(incoming: IncomingMessage, outgoing: ServerResponse) {
    const path = decodeURI(incoming.url!.split('?')[0]!);
    if (path === '/phone') outgoing.writeHead(200, { 'content-type': types['.html'] }).end(phonePage());
    else if (isAppFile(path)) await serveApp(incoming, outgoing, path);
    else await serveSite(incoming, outgoing, path);
  }

  const server = createServer((incoming, outgoing) => {
    serve(incoming, outgoing).catch((error: Error) => {
      if (outgoing.headersSent) return void outgoing.destroy();
      outgoing.writeHead(502, { 'content-type': 'text/plain' }).end(`Can't reach it: ${error.message}\n`);
    });
  });

  // Realtime messages belong to the site, reloading while one works on the app to its development server.
  server.on('upgrade', (incoming: IncomingMessage, socket: Duplex, head: Buffer) => {
    const target = incoming.url!.startsWith('/app/') || !('server' in app) ? siteOrigin : app.server;
    const outgoing = forward(incoming, target);
    outgoing.on('upgrade', (answer, other, otherHead) => {
      const lines = answer.rawHeaders.flatMap((name, at, all) => (at % 2 ? [] : [`${name}: ${all[at + 1]}`]));
      socket.write(`HTTP/1.1 101 Switching Protocols\r\n${lines.join('\r\n')}\r\n\r\n`);
      other.unshift(otherHead);
      socket.unshift(head);
      socket.pipe(other).pipe(socket);
      for (const one of [socket, other]) one.on('error', () => [socket, other].forEach((end) => end.destroy()));
    });
    outgoing.on('response', () => socket.destroy());
    outgoing.on('error', () => socket.destroy());
    outgoing.end();
  });

  await new Promise<void>((resolve, reject) => {
    server.on('error', reject);
    server.listen(port, '127.0.0.1', resolve);
  });
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    async stop() {
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}
