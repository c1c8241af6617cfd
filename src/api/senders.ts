import axios, { isAxiosError, type CancelToken } from 'axios';
import { getExternalCodeSetup } from '@/hooks';
import { whileAwake } from '@/platform/keepAwake';
import { toCancelable } from './cancelable';
import { multipart } from './forms';
import { http } from './http';
import { appHeaders } from './session';
import type {
  Headers,
  OnProgress,
  Query,
  RequestDecorator,
  RequestRecord,
  RequestSender,
  SiteResponse,
  Validator,
} from './types';
import { buildUrl, filled, isOnSite } from './utils';
import { isArray, isObject } from './validators';

const isForm = (data: unknown): data is FormData => data instanceof FormData;

/** Asks the site's caches to stand aside, when the customer's code wants fresh answers. */
const withClearCache = (params?: Query): Query | undefined =>
  getExternalCodeSetup().requestApi.isClearCacheEnabled ? { ...params, clearCache: Date.now() } : params;

/** Some hosts let only GET and POST through, and answer all else with a page of their own. */
const isStoppedByHost = (failure: unknown, { method, url }: RequestRecord, siteUrl: string) => {
  const answer = isAxiosError(failure) ? failure.response : undefined;
  return (
    ['put', 'patch', 'delete'].includes(method.toLowerCase()) &&
    [403, 405, 406, 501].includes(answer?.status ?? 0) &&
    !isObject(answer?.data) &&
    isOnSite(url, siteUrl)
  );
};

/** WordPress takes a POST for the method that this header names. */
const asPost = ({ headers, ...request }: RequestRecord) => ({
  ...request,
  method: 'post',
  headers: { ...headers, 'X-HTTP-Method-Override': request.method.toUpperCase() },
});

/** iPhones type ’ where most texts have '. Gives the request with the latter, if that makes it another one. */
const withPlainApostrophes = (request: RequestRecord) => {
  const asked = http.getUri(request as object);
  const url = asked.replace(/\?.*/, (query) => query.replaceAll(/%E2%80%9[89]|[‘’]/gi, '%27'));
  return url === asked ? undefined : { ...request, url, params: undefined };
};

const transmit =
  (siteUrl: string, validate?: Validator): RequestSender =>
  async (request) => {
    const send = (record: object): Promise<SiteResponse> => http.request(record);
    let response = await send(request).catch((failure: unknown) => {
      if (isStoppedByHost(failure, request, siteUrl)) return send(asPost(request));
      throw failure;
    });
    const isNothingFound =
      request.method.toLowerCase() === 'get' && isArray(response.data) && response.data.length === 0;
    const retry = isNothingFound && withPlainApostrophes(request);
    if (retry) response = await send(retry);
    const message = validate?.(request, response);
    if (message) throw message;
    return response;
  };

/** What each sender says of its own; the rest is the same for all. */
type Sent = Omit<RequestRecord, 'withCredentials' | 'xsrfCookieName' | 'xsrfHeaderName'>;

/** The five ways to send a request to one site, through the decorators that were added. */
export class Senders {
  readonly serverUrl_: string;
  readonly decorators: RequestDecorator[] = [];

  constructor(serverUrl: string) {
    this.serverUrl_ = serverUrl;
  }

  addRequestDecorator(decorator: RequestDecorator) {
    this.decorators.push(decorator);
  }

  /** The decorator added last sees the request first and its reply last. */
  decorateRequest(request: RequestRecord, send: RequestSender) {
    return this.decorators.reduce((next, decorate) => decorate(next), send)(request);
  }

  request(
    method: string,
    path: string,
    data: unknown = {},
    cancelToken?: CancelToken,
    validate?: Validator,
    headers: Headers = {},
    isAbsoluteUrl = false,
    onUploadProgress?: OnProgress,
    onDownloadProgress?: OnProgress,
  ) {
    const url = isAbsoluteUrl ? path : buildUrl(this.serverUrl_, path);
    if (method === 'get') {
      return this.#send({ method, url, headers, cancelToken, params: withClearCache(data as Query) }, validate);
    }
    return this.#send(
      {
        method,
        url,
        headers: isForm(data) ? { ...headers, 'Content-type': 'multipart/form-data' } : headers,
        cancelToken,
        data,
        ...(onUploadProgress && { onUploadProgress }),
        ...(onDownloadProgress && { onDownloadProgress }),
      },
      validate,
    );
  }

  requestGet(
    path: string,
    params?: Query,
    cancelToken?: CancelToken,
    accessToken?: string | null,
    appId?: string,
    appVersion?: string,
    validate?: Validator,
  ) {
    const headers = { appid: appId, appversion: appVersion, accessToken };
    return this.request('get', path, params, cancelToken, validate, headers);
  }

  requestPost(
    path: string,
    data: unknown,
    cancelToken?: CancelToken,
    accessToken?: string | null,
    appId?: string,
    appVersion?: string,
    validate?: Validator,
  ) {
    const headers = { appid: appId, appversion: appVersion, accessToken };
    const body = isObject(data) && !isForm(data) ? { ...data, app_id: appId } : data;
    return this.request('post', path, body, cancelToken, validate, headers);
  }

  requestPostMultipart(path: string, form: FormData, cancelToken?: CancelToken, validate?: Validator) {
    const url = buildUrl(this.serverUrl_, path);
    return this.#send({ method: 'post', url, headers: multipart, cancelToken, data: form }, validate);
  }

  /**
   * Any request, for customer code and for endpoints that have no method of their own. Another host learns which app
   * asks; the member's token stays with the site.
   */
  customRequest<Body = unknown>(
    path: string,
    method: string,
    data?: unknown,
    validate?: Validator,
    headers?: Headers,
    isAbsoluteUrl?: boolean,
  ) {
    const { token, cancel } = axios.CancelToken.source();
    const own = isAbsoluteUrl && !isOnSite(path, this.serverUrl_) ? { ...headers, ...filled(appHeaders()) } : headers;
    return toCancelable(
      cancel,
      this.request(method, path, data, token, validate, own, isAbsoluteUrl) as Promise<SiteResponse<Body>>,
    );
  }

  async #send(request: Sent, validate?: Validator) {
    // Decorators may write into the headers, which some endpoints share between requests.
    const headers = { ...request.headers };
    const record = { ...request, headers, withCredentials: false, xsrfCookieName: '', xsrfHeaderName: '' } as const;
    const reply = this.decorateRequest(record, transmit(this.serverUrl_, validate));
    return isForm(request.data) ? whileAwake(reply) : reply;
  }
}
