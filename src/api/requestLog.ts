import type { AxiosError, AxiosInstance, AxiosResponse } from 'axios';
import { isArray, isObject } from './validators';

declare module 'axios' {
  interface InternalAxiosRequestConfig {
    /** Joins a request and its reply in the log. */
    unique_id?: string;
  }
}

/** The connection to a developer's computer, open during a development session only. */
export interface DevelopmentSocket {
  isConnected: boolean;
  sendMessage: (message: { code: string; msg: unknown }) => void;
}

let socket: DevelopmentSocket | undefined;
export const setDevelopmentSocket = (connection: DevelopmentSocket | undefined) => {
  socket = connection;
};

const secretName = '(?:token|password|user_pass|secret|secret_?key|api_?key|cookie)';
const isSecret = (name: string) => new RegExp(`${secretName}$`, 'i').test(name);
const maskedUrl = (url = '') => url.replace(new RegExp(`(${secretName}=)[^&]*`, 'gi'), '$1***');

/** A copy for the log, in which tokens, passwords and keys are blanked out however deep they lie. */
const masked = (value: unknown): unknown => {
  if (isArray(value)) return value.map(masked);
  if (!isObject(value)) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, field]) => [name, field && isSecret(name) ? '***' : masked(field)]),
  );
};

const log = (describe: () => object) => {
  try {
    if (socket?.isConnected) socket.sendMessage({ code: 'network_log', msg: describe() });
  } catch {
    // A request never fails for its log.
  }
};

const logResponse = (response: AxiosResponse | undefined) =>
  log(() => ({
    id: response?.config.unique_id,
    response: { status: response?.status, headers: masked(response?.headers), body: masked(response?.data) },
  }));

/** Copies every request and reply to the developer's computer while one is connected. */
export const registerRequestLogger = (http: AxiosInstance) => {
  http.interceptors.request.use((request) => {
    request.unique_id = (Math.random() * Math.random()).toFixed(16).slice(2);
    log(() => {
      const { accessToken: _hidden, ...headers } = request.headers;
      return {
        id: request.unique_id,
        request: { method: request.method, url: maskedUrl(request.url), headers: masked(headers) },
      };
    });
    return request;
  });
  http.interceptors.response.use(
    (response) => {
      logResponse(response);
      return response;
    },
    (error: AxiosError) => {
      logResponse(error.response);
      throw error;
    },
  );
};
