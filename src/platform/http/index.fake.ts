/*
 * Carries the requests of React Native's XMLHttpRequest over Node's http. sendRequest numbers each
 * request, keeps it in `running` and reports its response, data and end as events that bear the
 * number. A request leaves `running` once, through its end or through abortRequest, so it is never
 * reported as ended twice. fakeHttp has to be called before the networking module is first loaded.
 */
import { EventEmitter } from 'node:events';
import { existsSync, readFileSync } from 'node:fs';
import { type ClientRequest, request as sendHttp } from 'node:http';
import { fileURLToPath } from 'node:url';

type FormPart = { headers: Record<string, string>; string?: string; uri?: string };
type Form = { getParts: () => FormPart[] };

/** A file that isn't there stands for itself with its address. */
const readFile = (uri: string) =>
  uri.startsWith('file://') && existsSync(fileURLToPath(uri)) ? readFileSync(fileURLToPath(uri)) : uri;

const encodeForm = (form: Form, boundary: string) => {
  const pieces: (string | Buffer)[] = [];
  for (const { headers, string = '', uri } of form.getParts()) {
    const lines = Object.entries(headers).map(([name, value]) => `${name}: ${value}\r\n`);
    // An empty line parts the headers from the content, and the line break after the content
    // belongs to the next boundary.
    pieces.push(`--${boundary}\r\n${lines.join('')}\r\n`, uri === undefined ? string : readFile(uri), '\r\n');
  }
  // Two more dashes after the last boundary end the form. Buffer.from takes texts and buffers
  // alike, which the cast hides from the compiler.
  return Buffer.concat([...pieces, `--${boundary}--\r\n`].map((piece) => Buffer.from(piece as string)));
};

/**
 * Zero lifts Node's limit, which would otherwise warn at more than ten listeners for one event.
 */
const events = new EventEmitter().setMaxListeners(0);
/**
 * The facts go out as one array, which is what the listeners take.
 */
const emit = (event: string, ...facts: unknown[]) => events.emit(event, facts);
const running = new Map<number, ClientRequest>();
let lastId = 0;

const addListener = (event: string, listener: (facts: unknown[]) => void) => {
  events.on(event, listener);
  return { remove: () => events.off(event, listener) };
};

const sendRequest = (
  method: string,
  _trackingName: unknown,
  url: string,
  headers: Record<string, string>,
  data: string | Form | undefined,
  _responseType: unknown,
  incrementalUpdates: boolean,
  _timeout: number,
  onSent: (id: number) => void,
) => {
  lastId += 1;
  const id = lastId;
  // The caller must know the number before the first event, or it couldn't tell that the event is
  // its own.
  onSent(id);

  const finish = (error: string) => {
    // delete is true only the first time, so an error after the end or after an abort reports
    // nothing.
    if (running.delete(id)) emit('didCompleteNetworkResponse', id, error, false);
  };
  const request = sendHttp(url, { method, headers, agent: false }, (response) => {
    emit('didReceiveNetworkResponse', id, response.statusCode, response.headers, url);
    // -1 stands for an unknown length, when the server doesn't send one.
    const total = Number(response.headers['content-length'] ?? -1);
    let text = '';
    // The decoder holds back a character that is split between two chunks until the rest has come.
    response.setEncoding('utf8');
    response.on('data', (piece: string) => {
      text += piece;
      if (incrementalUpdates) emit('didReceiveNetworkIncrementalData', id, piece, text.length, total);
    });
    response.on('end', () => {
      // Without incremental updates the text goes out once, as a whole, and still before the end
      // is reported.
      if (!incrementalUpdates) emit('didReceiveNetworkData', id, text);
      finish('');
    });
    response.on('error', (error) => finish(error.message));
  });
  running.set(id, request);
  request.on('error', (error) => finish(error.message));

  if (data === undefined || data === null) return request.end();
  const boundary = `part-${id}`;
  const body = typeof data === 'string' ? Buffer.from(data) : encodeForm(data, boundary);
  if (typeof data !== 'string') request.setHeader('content-type', `multipart/form-data; boundary=${boundary}`);
  // The body is a Buffer by now, so this counts bytes: 'é' makes 2. Headers can still be set
  // because nothing is sent before `end`.
  request.setHeader('content-length', body.length);
  request.end(body, () => emit('didSendNetworkData', id, body.length, body.length));
};

const abortRequest = (id: number) => {
  const request = running.get(id);
  // Removed first, so that the error which destroy may cause finds nothing to finish.
  running.delete(id);
  request?.destroy();
};

const clearCookies = (onDone: (anyCleared: boolean) => void) => onDone(false);

/**
 * Tests run the phones' own XMLHttpRequest and FormData. Only the native networking below them is fake, so that
 * requests really go out, uploads carry files, and a cancelled request breaks off on the wire.
 */
export const fakeHttp = () => {
  // Unlike jest.mock, doMock isn't moved to the top of the file: it holds for what is required
  // after this call.
  jest.doMock('react-native/Libraries/Network/RCTNetworking', () => ({
    __esModule: true,
    default: { addListener, sendRequest, abortRequest, clearCookies },
  }));
  onFirstUse('XMLHttpRequest', () => require('react-native/Libraries/Network/XMLHttpRequest').default);
  onFirstUse('FormData', () => {
    const { default: PhoneForm } = require('react-native/Libraries/Network/FormData');
    return jest.requireActual('expo/src/winter/FormData').installFormDataPatch(PhoneForm);
  });
};

/**
 * The getter loads the module when the global is first read, by which time the mock is in place,
 * and then puts the plain value in its own place, so that later reads get the same one.
 */
const onFirstUse = (name: string, load: () => unknown) =>
  Object.defineProperty(globalThis, name, {
    configurable: true,
    get() {
      const value = load();
      Object.defineProperty(globalThis, name, { value, configurable: true, writable: true });
      return value;
    },
  });
