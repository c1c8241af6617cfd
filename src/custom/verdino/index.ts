import type { ExternalCodeSetup } from '@/hooks';
import { library } from './library';
import { registerVerdinoBlocks } from './registry';
import type { UserComponents } from './renderers/dynamic/types';

interface Options {
  app_id: string;
  code: ExternalCodeSetup;
  website: string;
  bcdn_token?: string;
}

/** Adds Verdino's blocks and screens to the app. `userComponents` draw the items of dynamic blocks, by their style. */
export function initialize({ app_id, code, website, bcdn_token }: Options, userComponents?: UserComponents): void {
  registerVerdinoBlocks(code, website, userComponents);
  if (app_id) Object.assign(library, { website, token: bcdn_token });
}
