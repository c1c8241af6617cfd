import type { ExternalCodeSetup } from '@/hooks';

/**
 * This customer's own code. It runs once, before the app shows anything, and changes the app through its hook objects,
 * which `src/hooks/index.ts` lists. Typical lines:
 *
 *     setup.navigationApi.addNavigationRoute('sermons', 'SermonsScreen', SermonsScreen, 'All');
 *     setup.forumsHooksApi.setForumItemComponent(ForumCard);
 *     setup.membersListHooksApi.setFetchParamsFilter((params) => ({ ...params, per_page: 50 }));
 */
export const applyCustomCode = (_setup: ExternalCodeSetup) => {};
