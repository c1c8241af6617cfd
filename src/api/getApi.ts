import { getExternalCodeSetup } from '@/hooks';
import { SiteApiClient } from './client';
import { builtInDecorators } from './decorators';

let client: SiteApiClient | undefined;

/** The client of the site that the config names; a new one only when that site changes. */
export const getApi = ({ server_url }: { server_url: string }): SiteApiClient => {
  if (client?.serverUrl_ === server_url) return client;

  client = new SiteApiClient(server_url);
  for (const decorator of builtInDecorators(server_url)) client.addRequestDecorator(decorator);
  const { customRequestDecorator } = getExternalCodeSetup().requestApi;
  if (typeof customRequestDecorator === 'function') client.addRequestDecorator(customRequestDecorator());
  return client;
};
