import type { CancelToken } from 'axios';

/** An object of which nothing is known. Replies have the types in records/ instead. */
export type SiteRecord = { [field: string]: any };

/** What goes into a URL's query. */
export type Query = { [name: string]: any };

/** What goes into a request's body. */
export type Fields = { [name: string]: any };

export type Headers = { [name: string]: unknown };

/** A file on the phone. */
export type LocalFile = { uri: string; name?: string; type?: string };

export type Progress = { loaded: number; total?: number };
export type OnProgress = (progress: Progress) => void;

/** A request on its way through the decorators to the site. */
export interface RequestRecord {
  url: string;
  method: string;
  headers: Headers;
  params?: Query;
  data?: unknown;
  cancelToken?: CancelToken;
  onUploadProgress?: OnProgress;
  onDownloadProgress?: OnProgress;
  withCredentials: false;
  xsrfCookieName: '';
  xsrfHeaderName: '';
}

export interface SiteResponse<Body = unknown> {
  status: number;
  /** Names are in lower case. */
  headers: { [name: string]: any };
  data: Body;
  config: unknown;
}

export type RequestSender = (request: RequestRecord) => Promise<SiteResponse>;

/** Wraps the sender that stands behind it: sees each request before it and each reply after it. */
export type RequestDecorator = (next: RequestSender) => RequestSender;

/** Looks at a reply and gives a message when it has the wrong shape. */
export type Validator = (request: RequestRecord, response: SiteResponse) => string | undefined;
