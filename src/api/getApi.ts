import { getExternalCodeSetup } from '@/hooks';
import { SiteApiClient } from './client';
import { builtInDecorators } from './decorators';

let current: SiteApiClient | undefined;

/** The client of the site that the config names; a new one only when that site changes. */
export const getApi = ({ server_url }: { server_url: string }): SiteApiClient => {
  if (current?.serverUrl_ !== server_url) current = buildClient(server_url);
  return current;
};

const buildClient = (siteUrl: string) => {
  const client = new SiteApiClient(siteUrl);
  for (const decorator of builtInDecorators(siteUrl)) client.addRequestDecorator(decorator);
  const { customRequestDecorator } = getExternalCodeSetup().requestApi;
  if (typeof customRequestDecorator === 'function') client.addRequestDecorator(customRequestDecorator());
  return client;
};
