/*
 * Runs each case of the table against a real HTTP server on this machine, and checks both what
 * arrived there and what the client method made of the reply. The server sends whatever `answer`
 * holds and puts each request into `received`: a test sets the one before its call and reads the
 * other after it. Both are shared, so the cases have to run one after another.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { SiteApiClient } from './client';
import { APP, cases, COOKIE, gifService, TOKEN, VERSION } from './endpoints.cases';
import { endpoints, plainTwins } from './endpoints';

/** A multipart form, a part a line: `name=text`, or `name: content as file name, type`. */
const readParts = (text: string, boundary: string) =>
  text
    .split(`--${boundary}`)
    .slice(1, -1)
    .map((part) => {
      const [head = '', content = ''] = part.trim().split('\r\n\r\n');
      const [, name, fileName] = /name="(.*?)"(?:; filename="(.*?)")?/.exec(head) ?? [];
      const type = /content-type: (.*)/.exec(head)?.[1];
      return fileName === undefined ? `${name}=${content}` : `${name}: ${content} as ${fileName}, ${type}`;
    });

const readSent = (text: string, contentType = '') => {
  if (contentType === 'application/json') return JSON.parse(text) as unknown;
  // The boundary differs from form to form, so it is read from the header and kept out of the
  // parts that are compared.
  const [, boundary] = /^multipart\/form-data; boundary=(.*)/.exec(contentType) ?? [];
  return boundary ? readParts(text, boundary) : text;
};

const received: unknown[] = [];
let answer: unknown;
let site: string;

const server = createServer((message, response) => {
  let text = '';
  message.on('data', (piece) => (text += piece));
  message.on('end', () => {
    // Node gives header names in lower case, so `accessToken` arrives as `accesstoken`.
    const { accesstoken, appid, appversion, cookie, 'content-type': type } = message.headers;
    const request = `${message.method} ${message.url?.slice(1)}`;
    received.push({ request, sent: readSent(text, type), accesstoken, appid, appversion, cookie });
    response.end(JSON.stringify(answer));
  });
});

beforeAll(async () => {
  // Port 0 lets the system pick a free port, which is known only once the server listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  site = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  gifService.base_url = `${site}/gifs`;
});
afterAll(() => server.close());
beforeEach(() => {
  received.length = 0;
});

/** Passes for a record, a menu and a login. */
const object = { id: 5, data: { id: 6 }, tabbar: [{}], user_id: 5, token: 'new' };
const replies = { object, list: [{ id: 5 }], any: object };
/**
 * Each entry is one whole reply. An object is tried with a list and with null, a list with an
 * object and with a list that has one wrong item. For `any` there is nothing to try, so the loop
 * below doesn't run.
 */
const wrongReplies = { object: [[{ id: 5 }], null], list: [{ id: 5 }, [{ id: 5 }, 6]], any: [] };

test.each(cases)('%s %j', async (name, input, request, reply, sent = '') => {
  // `object → data` reads as: answer with an object, and expect its `data` back.
  const [shape, result] = reply.split(' → ') as [keyof typeof replies, 'body' | 'response' | 'data'];
  const method = new SiteApiClient(site)[name] as (...input: unknown[]) => Promise<any>;
  // A header is expected only if the case passes its value in; otherwise it has to be absent.
  const ifGiven = (value: string) => (JSON.stringify(input).includes(value) ? value : undefined);

  answer = replies[shape];
  const got = await method(...input);
  expect(received).toEqual([
    {
      request,
      sent,
      accesstoken: ifGiven(TOKEN),
      appid: ifGiven(APP),
      appversion: ifGiven(VERSION),
      cookie: ifGiven(COOKIE),
    },
  ]);
  expect(result === 'response' ? got.data : got).toEqual(result === 'data' ? object.data : answer);

  // The loop assigns to the shared `answer` itself, so that the server sends the wrong reply.
  for (answer of wrongReplies[shape]) {
    await expect(method(...input)).rejects.toMatch(/^API response validation error/);
  }
});

test('no method is left out of the table', () => {
  // Sets ignore order and repeats, so a method may have several cases. A case for a method that is
  // gone fails too.
  expect(new Set(cases.map(([name]) => name))).toEqual(new Set([...Object.keys(endpoints), ...plainTwins]));
});
