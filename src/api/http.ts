import axios, { AxiosError, type AxiosAdapter } from 'axios';
import { refusedHeaders } from '@/platform/http';
import { onOtherNetwork } from '@/platform/network/otherNetwork';
import { registerRequestLogger } from './requestLog';

/** In milliseconds. */
const PATIENCE_AFTER_CHANGE = 5000;
/** A refresh token can be spent once: without the answer to that the member is logged out. */
const PATIENCE_WITH_TOKENS = 60_000;

/**
 * Phones may never tell that a request has died with its network. So one that is still unanswered soon after the network
 * was lost or changed ends as without a network, unless its file is still moving. What only reads is asked for again,
 * over the network that the phone has now.
 */
const endWithNetwork =
  (send: AxiosAdapter): AxiosAdapter =>
  async (config) => {
    // Whoever brings a signal ends the request by it.
    if (config.signal) return send(config);
    const connection = new AbortController();
    const patience = config.url?.endsWith('/jwt/access-token') ? PATIENCE_WITH_TOKENS : PATIENCE_AFTER_CHANGE;
    let end: ReturnType<typeof setTimeout> | undefined;
    const wait = () => {
      clearTimeout(end);
      end = setTimeout(() => connection.abort(), patience);
    };
    const stopWatching = onOtherNetwork(wait);
    const hear =
      (tell: typeof config.onUploadProgress): typeof tell =>
      (progress) => {
        if (end) wait();
        tell?.(progress);
      };
    const onUploadProgress = hear(config.onUploadProgress);
    const onDownloadProgress = config.onDownloadProgress && hear(config.onDownloadProgress);
    try {
      return await send({ ...config, signal: connection.signal, onUploadProgress, onDownloadProgress });
    } catch (error) {
      const isCutOff = connection.signal.aborted || (end && (error as AxiosError).code === AxiosError.ERR_NETWORK);
      if (isCutOff && config.method === 'get') return endWithNetwork(send)(config);
      throw connection.signal.aborted ? new AxiosError('Network Error', AxiosError.ERR_NETWORK, config) : error;
    } finally {
      stopWatching();
      clearTimeout(end);
    }
  };
// Customers' code also uses axios itself.
axios.defaults.adapter = endWithNetwork(axios.getAdapter(axios.defaults.adapter));

/** The one HTTP client, also for plain requests that aren't the site's. */
export const http = axios.create();

http.interceptors.request.use((request) => {
  for (const [name, standIn] of Object.entries(refusedHeaders)) {
    const value = request.headers.get(name);
    if (value && standIn) request.headers.set(standIn, value);
    request.headers.delete(name);
  }
  return request;
});

registerRequestLogger(http);
