import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { strToU8, zipSync } from 'fflate';
import { WebSocketServer, type WebSocket } from 'ws';

/** A small bundler on this machine, for tests: it says what it is told to and writes down what the app says. */
export const startBundler = async () => {
  const heard: { code: string; msg: unknown }[] = [];
  const files: Record<string, Uint8Array> = {
    '/main.bundle': strToU8('run()'),
    '/assets.zip': zipSync({ 'logo.png': strToU8('picture') }),
  };
  let app: WebSocket | undefined;

  const http = createServer(({ url = '' }, response) => {
    const file = files[url];
    response.writeHead(file ? 200 : 404, { 'content-length': file?.length ?? 0 }).end(file);
  });
  new WebSocketServer({ server: http }).on('connection', (socket) => {
    app = socket;
    socket.onmessage = ({ data }) => heard.push(JSON.parse(data as string));
  });
  await new Promise<void>((resolve) => http.listen(0, '127.0.0.1', resolve));
  const { port } = http.address() as AddressInfo;

  return {
    port,
    heard,
    url: (path: string) => `http://127.0.0.1:${port}/${path}`,
    say: (code: string, msg?: unknown) => app?.send(JSON.stringify({ code, msg })),
    sayRaw: (text: string | Uint8Array) => app?.send(text),
    hangUp: () => app?.close(),
    stop: () => {
      app?.terminate();
      http.close();
    },
  };
};
