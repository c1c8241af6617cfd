import axios from 'axios';
import { refusedHeaders } from '@/platform/http';
import { registerRequestLogger } from './requestLog';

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
