import { formOf, type FormPart } from './forms';
import { unchecked } from './replies';
import type { RecordName } from './tidyJson';
import type { Fields, Headers, OnProgress, Query, SiteResponse, Validator } from './types';

/** What the caller of an endpoint method receives of the reply. */
interface ResultTypes<Body> {
  body: Body;
  /** The whole response, for those who read its headers. */
  response: SiteResponse<Body>;
  /** What stands in the body's own field `data`; the row's type is the type of that. */
  bodyData: Body;
}
type Returns = keyof ResultTypes<unknown>;

export type Token = string | null | undefined;

/** Sent as headers, for requests that go out before or beside the app's own session. */
export interface Session {
  accessToken?: Token;
  appId?: string;
  appVersion?: string;
}

export interface CallOptions<Body, Given extends Returns> {
  check?: Validator;
  /** Gives the body its type, and fails the request by throwing. Rows take it from replies.ts. */
  read?: (body: unknown) => Body;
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
export interface Call<Result = unknown> extends CallOptions<unknown, Returns> {
  method: string;
  path: string;
  data: unknown;
  /** Never there: it only carries the type of what the call gives. */
  result?: Result;
}

const call =
  <Data>(method: string, none: Data) =>
  <Body = unknown, Given extends Returns = 'body'>(
    path: string,
    data: Data = none,
    options?: CallOptions<Body, Given>,
  ): Call<ResultTypes<NoInfer<Body>>[NoInfer<Given>]> => ({ method, path, data, ...options });

type RequestBody = Fields | FormData | string;

export const get = call<Query | undefined>('get', undefined);
export const post = call<RequestBody>('post', {});
export const patch = call<RequestBody>('patch', {});
export const del = call<RequestBody>('delete', {});
/** Accepts or refuses with the verb alone. */
export const answer = <Body>(verb: 'put' | 'delete', path: string, reply?: CallOptions<Body, 'body'>) =>
  call<RequestBody>(verb, {})(path, {}, reply);
export const upload = async <Name extends RecordName>(path: string, parts: FormPart[], type?: Name) =>
  post(path, await formOf(parts), { ...unchecked(type), isUpload: true });
