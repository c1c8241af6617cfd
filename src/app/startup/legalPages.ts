import type { Page, PlatformOptions } from '@/api/records';
import type { Action } from '@/store/action';
import {
  privacyPolicyFetchFailure,
  privacyPolicyFetchSuccess,
  Settings,
  termsOfServiceFetchFailure,
  termsOfServiceFetchSuccess,
} from '@/store/config';
import { getErrorMessage } from '@/store/effects/errors';

/** The site's terms and privacy pages, by the ids that its settings name. */
export const legalPages = (settings: PlatformOptions) => {
  const terms = settings[Settings.TERMS_OF_SERVICE_PAGE_ID];
  const privacy = settings[Settings.PRIVACY_POLICY_PAGE_ID] || settings[Settings.WP_PRIVACY_POLICY_PAGE_ID];
  const wanted = [
    { id: terms, found: termsOfServiceFetchSuccess },
    { id: privacy, found: privacyPolicyFetchSuccess },
  ].filter(({ id }) => id);

  return {
    isWanted: wanted.length > 0,
    query: wanted.map(({ id }) => `include[]=${id}`).join('&'),
    /** The site sorts pages its own way, so they are told apart by their ids; by position only where they have none. */
    toActions: (pages: Page[]): Action[] => {
      const haveIds = pages.some((page) => page.id !== undefined);
      return wanted.flatMap(({ id, found }, position) => {
        const page = haveIds ? pages.find((other) => String(other.id) === String(id)) : pages[position];
        return page ? [found(page)] : [];
      });
    },
  };
};

export const legalPagesFailed = (error: unknown): Action[] => {
  const message = getErrorMessage(error) || 'default';
  return [termsOfServiceFetchFailure(message), privacyPolicyFetchFailure(message)];
};
