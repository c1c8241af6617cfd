import { formOf, type FormPart } from './forms';
import type { Fields, Headers, OnProgress, Query, SiteResponse, Validator } from './types';
import { arrayOfObjectsValidation, objectValidation } from './validators';

/** What the caller of an endpoint method receives of the reply. */
export const results = {
  body: <Body>({ data }: SiteResponse<Body>) => data,
  /** The whole response, for those who read its headers. */
  response: <Body>(response: SiteResponse<Body>) => response,
  /** What stands in the body's own field `data`, if any. */
  bodyData: ({ data }: SiteResponse) => data?.data,
};

interface ResultTypes<Body> {
  body: Body;
  response: SiteResponse<Body>;
  bodyData: any;
}
type Returns = keyof typeof results;

export type Token = string | null | undefined;

/** Sent as headers, for requests that go out before or beside the app's own session. */
export interface Session {
  accessToken?: Token;
  appId?: string;
  appVersion?: string;
}

export interface CallOptions<Body, Given extends Returns> {
  check?: Validator<Body>;
  /** The body unless said otherwise. */
  returns?: Given;
  headers?: Headers;
  explicit?: Session;
  /** The path is a whole address, outside of the site. */
  isAbsoluteUrl?: boolean;
  /** Sent as a plain upload, without headers of its own. */
  isUpload?: boolean;
  onUploadProgress?: OnProgress;
}

/** A request to the site, described but not yet sent. */
export interface Call<Result = any> extends CallOptions<any, Returns> {
  method: string;
  path: string;
  data: unknown;
  /** Never there: it only carries the type of what the call gives. */
  result?: Result;
}

const call =
  <Data>(method: string, none: Data) =>
  <Body = any, Given extends Returns = 'body'>(
    path: string,
    data: Data = none,
    options?: CallOptions<Body, Given>,
  ): Call<ResultTypes<Body>[Given]> => ({ method, path, data, ...options });

type RequestBody = Fields | FormData | string;

export const get = call<Query | undefined>('get', undefined);
export const post = call<RequestBody>('post', {});
export const patch = call<RequestBody>('patch', {});
export const del = call<RequestBody>('delete', {});
/** Accepts or refuses with the verb alone. */
export const answer = (verb: 'put' | 'delete', path: string) => call<RequestBody>(verb, {})(path);
export const upload = async (path: string, parts: FormPart[]) => post(path, await formOf(parts), { isUpload: true });

/** What most endpoints say of their replies. */
export const record = { check: objectValidation };
export const list = { check: arrayOfObjectsValidation };
export const recordResponse = { ...record, returns: 'response' } as const;
export const listResponse = { ...list, returns: 'response' } as const;
