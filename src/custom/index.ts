import type { ExternalCodeSetup } from '@/hooks';
import { buildConfig } from '@/kit';
import { addBibleReader } from './bible';
import { initialize } from './verdino';

/**
 * This customer's own code. It runs once, before the app shows anything, and changes the app through its hook objects,
 * which `src/hooks/index.ts` lists. Typical lines:
 *
 *     setup.navigationApi.addNavigationRoute('sermons', 'SermonsScreen', SermonsScreen, 'All');
 *     setup.forumsHooksApi.setForumItemComponent(ForumCard);
 *     setup.membersListHooksApi.setFetchParamsFilter((params) => ({ ...params, per_page: 50 }));
 */
export const applyCustomCode = (setup: ExternalCodeSetup) => {
  try {
    initialize({ app_id: buildConfig.app_id, code: setup, website: buildConfig.server_url });
  } catch {
    // The Bible reader works without the library.
  }
  addBibleReader(setup);
};
