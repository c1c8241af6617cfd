/*
 * Carries the app's requests to the site with Node's `fetch`, swapping the build's address for the
 * site's on the way out and back again in text answers. Both ways in end in `ask`. The
 * `sendRequest` pair reports by events under an id and keeps the request in `pending` meanwhile,
 * while the classes hold the whole reply on the response object, which is why `start` has to
 * finish before anything is read.
 */
import type { Hermes } from '../hermes.ts';

interface Part {
  fieldName: string;
  string?: string;
}
interface Body {
  string?: string;
  base64?: string;
  formData?: Part[];
}
interface Request {
  method: string;
  url: string;
  headers: Record<string, string>;
  data: Body;
  responseType: 'text' | 'base64' | 'blob';
}
type Emit = (event: string, details: unknown[]) => void;

/** Node decides on these itself. */
const ofNode = /^(host|connection|content-length|accept-encoding|keep-alive|transfer-encoding)$/i;

function bodyOf({ string, base64, formData }: Body) {
  if (!formData) return base64 ? Buffer.from(base64, 'base64') : string;
  const form = new FormData();
  for (const { fieldName, string: text } of formData) form.append(fieldName, text ?? new Blob(['a file']));
  return form;
}

/**
 * Sends the app's requests. The site of its build is the embedded one: that takes them under its own address, and the
 * app hears the other one again. Nobody else can be reached.
 */
export function createNetwork({ global, pending }: Hermes, emit: Emit, siteOfBuild: string, site: string) {
  async function ask(url: string, headers: [string, string][], init: RequestInit) {
    if (!url.startsWith(siteOfBuild)) throw new Error(`There is no network to ${url}`);
    const isForm = init.body instanceof FormData;
    // `fetch` writes the content type of a form itself, because it has to name the boundary
    // between the parts.
    const sent = headers.filter(([name]) => !ofNode.test(name) && !(isForm && /^content-type$/i.test(name)));
    const response = await fetch(url.replace(siteOfBuild, site), { ...init, headers: sent });
    const bytes = Buffer.from(await response.arrayBuffer());
    // Only text is decoded and has its addresses swapped: a picture's bytes wouldn't survive the
    // way through UTF-8. The swap can change the length, so `content-length` is dropped.
    const isText = /json|text/.test(response.headers.get('content-type') ?? '');
    return {
      status: response.status,
      headers: [...response.headers].filter(([name]) => name !== 'content-length'),
      bytes: isText ? Buffer.from(bytes.toString().replaceAll(site, siteOfBuild)) : bytes,
    };
  }

  let lastId = 0;
  async function answer({ method, url, headers, data, responseType }: Request, id: number) {
    const reply = await ask(url, Object.entries(headers), { method, body: bodyOf(data) });
    emit('didReceiveNetworkResponse', [id, reply.status, Object.fromEntries(reply.headers), url]);
    emit('didReceiveNetworkData', [id, reply.bytes.toString(responseType === 'base64' ? 'base64' : 'utf8')]);
  }
  function send(request: Request, id: number) {
    // The request object is the key, so two requests to one address count separately.
    pending.set(request, request.url);
    // A refused address or a failed `fetch` rejects here, and the app gets the message in the
    // completing event.
    void answer(request, id)
      .then(
        () => emit('didCompleteNetworkResponse', [id, null, false]),
        (error: Error) => emit('didCompleteNetworkResponse', [id, error.message, false]),
      )
      .finally(() => pending.delete(request));
  }

  /** Expo has requests of its own, which can be read piece by piece. Here they come in one. */
  class NativeResponse {
    /**
     * Unset until `start` is through: `status` is undefined and the headers are empty until then,
     * while reading the body rejects.
     */
    reply?: Awaited<ReturnType<typeof ask>>;
    get status() {
      return this.reply?.status;
    }
    get _rawHeaders() {
      return this.reply?.headers ?? [];
    }
    startStreaming = async () => new global.Uint8Array(this.reply!.bytes);
    text = async () => this.reply!.bytes.toString();
  }
  class NativeRequest {
    response: NativeResponse;
    constructor(response: NativeResponse) {
      this.response = response;
    }
    async start(
      url: string,
      init: RequestInit & { headers: [string, string][] },
      body: Uint8Array<ArrayBuffer> | null,
    ) {
      const { method, redirect, headers } = init;
      this.response.reply = await ask(url, headers, { method, redirect, body });
    }
  }

  return {
    ios: {
      sendRequest(request: Request, tellId: (id: number) => void) {
        // The app learns the id before any event can name it.
        tellId(++lastId);
        send(request, lastId);
      },
    },
    android: {
      sendRequest(
        method: string,
        url: string,
        id: number,
        headers: [string, string][],
        data: Body,
        responseType: Request['responseType'],
      ) {
        send({ method, url, headers: Object.fromEntries(headers), data, responseType }, id);
      },
    },
    classes: { NativeRequest, NativeResponse },
  };
}
