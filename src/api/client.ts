import axios, { type CancelToken } from 'axios';
import { results, type Call } from './call';
import { toCancelable, type CancelableRequest } from './cancelable';
import { endpoints, plainTwins, type Endpoints, type PlainTwin } from './endpoints';
import { Senders } from './senders';

type BoundMethods = {
  [Name in keyof Endpoints]: Endpoints[Name] extends (
    ...input: infer Input
  ) => Call<infer Result> | Promise<Call<infer Result>>
    ? (...input: Input) => CancelableRequest<Result>
    : never;
};

type TwinMethods = {
  [Name in PlainTwin]: (
    ...input: Parameters<BoundMethods[`${Name}Full`]>
  ) => CancelableRequest<Awaited<ReturnType<BoundMethods[`${Name}Full`]>['promise']>['data']>;
};

/** One bound method an endpoint, so that callers may pass a method around as a plain function. */
export type SiteApiClient = Senders & BoundMethods & TwinMethods;

type AnyRow = (...input: unknown[]) => Call | Promise<Call>;
type AnyMethod = (...input: unknown[]) => CancelableRequest<any>;

const sendCall = (senders: Senders, call: Call, token: CancelToken) => {
  const { method, path, data, check, headers, explicit, isAbsoluteUrl, onUploadProgress } = call;
  if (!explicit) return senders.request(method, path, data, token, check, headers, isAbsoluteUrl, onUploadProgress);

  const { accessToken, appId, appVersion } = explicit;
  return method === 'get'
    ? senders.requestGet(path, data, token, accessToken, appId, appVersion, check)
    : senders.requestPost(path, data, token, accessToken, appId, appVersion, check);
};

const bind =
  (senders: Senders, row: AnyRow): AnyMethod =>
  (...input) => {
    const { token, cancel } = axios.CancelToken.source();
    // Within a promise, so that wrong input too arrives as a failed request.
    const result = new Promise((resolve) => {
      const finish = (call: Call) => sendCall(senders, call, token).then(results[call.returns ?? 'body']);
      const described = row(...input);
      resolve(described instanceof Promise ? described.then(finish) : finish(described));
    });
    return toCancelable(cancel, result);
  };

export const createSiteApiClient = (serverUrl: string): SiteApiClient => {
  const client = new Senders(serverUrl);
  const methods: Record<string, AnyMethod> = {};
  for (const [name, row] of Object.entries(endpoints)) methods[name] = bind(client, row as AnyRow);
  for (const name of plainTwins) methods[name] = (...input) => methods[`${name}Full`]!(...input).then(results.body);
  return Object.assign(client, methods) as SiteApiClient;
};
