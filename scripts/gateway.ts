import { statSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path';
import { forward, forwardElsewhere, forwardSocket, passOn, passOnFromElsewhere } from './forward.ts';

interface Options {
  port?: number;
  site: string;
  /** The site stands elsewhere, under an address of its own. */
  isElsewhere?: boolean;
  /** The app comes from its development server, or from the folder of an exported build. */
  app: { server: string } | { folder: string };
}

const types: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
};

/** What a development server answers besides the files of public/. */
const ofDevelopment =
  /^\/(_expo|assets|node_modules|src|\.expo|hot|message|symbolicate|open-stack-frame|open-url|favicon\.ico|inspector|logs|reload|status|debugger)\b|\.(bundle|map)$/;

const publicFolder = join(import.meta.dirname, '..', 'public');
const phonePage = join(import.meta.dirname, 'phone.html');

/** A page, as a real gateway sends one: the app would show plain text to the member as the site's own words. */
const noAnswerPage = ({ code = 'no answer' }: NodeJS.ErrnoException) =>
  `<!doctype html><title>Bad Gateway</title><h1>The site can't be reached (${code})</h1>`;

/** Stands in for the app until its development server listens. */
const startingPage =
  '<!doctype html><meta http-equiv="refresh" content="1"><title>Starting</title>' +
  '<body style="margin:0;height:100vh;display:grid;place-items:center;font:17px system-ui;color:#fff;background:#007ad7">The app is starting …';

const isFile = (path: string) => statSync(path, { throwIfNoEntry: false })?.isFile() ?? false;

async function sendFile(path: string, outgoing: ServerResponse) {
  const data = await readFile(path);
  outgoing.writeHead(200, { 'content-type': types[extname(path)] ?? 'application/octet-stream' }).end(data);
}

/** One address for all that a browser needs: the app, the site's REST routes and pages, and the phone page. */
export async function startGateway({ port = 0, site, isElsewhere = false, app }: Options) {
  const isOfApp = (path: string) =>
    path === '/' ||
    ('folder' in app ? isFile(join(app.folder, path)) : ofDevelopment.test(path) || isFile(join(publicFolder, path)));

  async function serveApp(incoming: IncomingMessage, outgoing: ServerResponse, path: string) {
    if ('folder' in app) return sendFile(join(app.folder, path === '/' ? 'index.html' : path), outgoing);
    const answer = await forward(incoming, app.server).catch(() => undefined);
    if (answer) return passOn(answer, outgoing);
    outgoing.writeHead(503, { 'content-type': types['.html'] }).end(startingPage);
  }

  async function serve(incoming: IncomingMessage, outgoing: ServerResponse) {
    const path = normalize(decodeURI(incoming.url!.split('?')[0]!));
    if (path === '/phone') return sendFile(phonePage, outgoing);
    if (isOfApp(path)) return serveApp(incoming, outgoing, path);
    const answer = await (isElsewhere ? forwardElsewhere : forward)(incoming, site);
    // The app writes its screens into the address: a page that the site doesn't know is one of those.
    const isPage = incoming.method === 'GET' && incoming.headers.accept?.includes('text/html');
    if (answer.statusCode === 404 && isPage) {
      answer.resume();
      incoming.url = '/';
      return serveApp(incoming, outgoing, '/');
    }
    return isElsewhere ? passOnFromElsewhere(answer, incoming, outgoing, site) : passOn(answer, outgoing);
  }

  const server = createServer((incoming, outgoing) => {
    serve(incoming, outgoing).catch((error: Error) => {
      if (outgoing.headersSent) outgoing.destroy();
      else outgoing.writeHead(502, { 'content-type': types['.html'] }).end(noAnswerPage(error));
    });
  });
  // The site's live messages have a path of their own; all other sockets reload the app while one works on it.
  server.on('upgrade', (incoming, socket, head) =>
    forwardSocket(incoming, socket, head, 'server' in app && !incoming.url!.startsWith('/app/') ? app.server : site),
  );
  // The server waits for these when it stops, but doesn't close them.
  const upgraded = new Set<{ destroy: () => unknown }>();
  server.on('upgrade', (_incoming, socket) => {
    upgraded.add(socket.on('close', () => upgraded.delete(socket)));
  });

  await new Promise<void>((resolve, reject) => {
    server.on('error', reject);
    server.listen(port, '127.0.0.1', resolve);
  });
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    async stop() {
      for (const socket of upgraded) socket.destroy();
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}
