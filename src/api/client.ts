import axios, { type CancelToken } from 'axios';
import type { Call } from './call';
import { toCancelable, type CancelableRequest } from './cancelable';
import { endpoints, plainTwins, type Endpoints, type PlainTwin } from './endpoints';
import { isRefusal } from './replies';
import type { Query, SiteResponse } from './types';
import { Senders } from './senders';

type EndpointMethods = {
  [Name in keyof Endpoints]: Endpoints[Name] extends (
    ...input: infer Input
  ) => Call<infer Result> | Promise<Call<infer Result>>
    ? (...input: Input) => CancelableRequest<Result>
    : never;
};

type TwinMethods = {
  [Name in PlainTwin]: EndpointMethods[`${Name}Full`] extends (
    ...input: infer Input
  ) => CancelableRequest<SiteResponse<infer Body>>
    ? (...input: Input) => CancelableRequest<Body>
    : never;
};

/** All that can be asked of one site. Each method is bound, so that callers may pass it around as a plain function. */
export type SiteApiClient = Senders & EndpointMethods & TwinMethods;

export const SiteApiClient = class extends Senders {
  constructor(serverUrl: string) {
    super(serverUrl);
    const methods: Record<string, AnyMethod> = {};
    for (const [name, row] of Object.entries(endpoints)) methods[name] = bind(this, row as AnyRow);
    for (const name of plainTwins)
      methods[name] = (...input) => methods[`${name}Full`]!(...input).then(({ data }) => data);
    Object.assign(this, methods);
  }
} as new (serverUrl: string) => SiteApiClient;

type AnyRow = (...input: unknown[]) => Call | Promise<Call>;
type AnyMethod = (...input: unknown[]) => CancelableRequest<any>;

const bind =
  (senders: Senders, row: AnyRow): AnyMethod =>
  (...input) => {
    const { token, cancel } = axios.CancelToken.source();
    const finish = (call: Call) => sendCall(senders, call, token).then((response) => resultOf(call, response));
    // Within a promise, so that wrong input too arrives as a failed request.
    const result = new Promise((resolve) => {
      const call = row(...input);
      resolve(call instanceof Promise ? call.then(finish) : finish(call));
    });
    return toCancelable(cancel, result);
  };

const isWebPage = (body: unknown) => typeof body === 'string' && /^\s*<(!doctype|html)\b/i.test(body);

/**
 * Some sites refuse with the status 200, and a deletion that they refused would pass for one that they carried out. So
 * would one that never reached the site, since a machine before it answered with a page of its own. A logout may be
 * answered with a page: many sites lead on to their home page then.
 */
const throwRefusal = ({ path }: Call, body: any) => {
  const isStopped = isWebPage(body) && !path.endsWith('/logout');
  if (isStopped || (isRefusal(body) && Number(body.data?.status) >= 400)) throw body;
};

const resultOf = (call: Call, response: SiteResponse<any>) => {
  const { returns, read } = call;
  throwRefusal(call, response.data);
  const sent: unknown = returns === 'bodyData' ? response.data?.data : response.data;
  const data = read ? read(sent) : sent;
  return returns === 'response' ? { ...response, data } : data;
};

const sendCall = (senders: Senders, call: Call, token: CancelToken) => {
  const { method, path, data, check, headers, explicit, isAbsoluteUrl, isUpload, onUploadProgress } = call;
  if (isUpload) return senders.requestPostMultipart(path, data as FormData, token, check);
  if (!explicit) return senders.request(method, path, data, token, check, headers, isAbsoluteUrl, onUploadProgress);

  const { accessToken, appId, appVersion } = explicit;
  return method === 'get'
    ? senders.requestGet(path, data as Query, token, accessToken, appId, appVersion, check)
    : senders.requestPost(path, data, token, accessToken, appId, appVersion, check);
};
