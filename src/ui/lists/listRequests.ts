import { getExternalCodeSetup } from '@/hooks';
import { t } from '@/i18n';
import { activeSubFiltersToRequestParams, type ActiveSubFilters, type LoadingState } from '@/store/lists';
import { AppAlert } from '../overlays/AppAlert';

/** Asks for a page of a list: the first one anew with `refresh`, else the one after the last. */
export type FetchRequest = (
  filter: any,
  params: Record<string, any>,
  refresh: boolean,
  searchTerm: string,
  advancedSearchParams?: object,
) => unknown;

/** What is known of a list, each for a filter: what `getListState` gives. */
export interface ListSelectors {
  getIsLastPage: (filter: any) => boolean;
  getLastLoadedPage: (filter: any) => number;
  getLoadingState: (filter: any) => LoadingState;
  getErrorMessage: (filter: any) => string | null;
  getCount: (filter: any) => number;
  /** What its rows were searched for, where that is known. */
  getSearchTerm?: (filter: any) => string | undefined;
  /** What they were filtered and sorted by. */
  getSubfilters?: (filter: any) => object | undefined;
}

export interface ListInputs extends Omit<ListSelectors, 'getCount'> {
  filter?: string;
  activeSubFilters?: ActiveSubFilters;
  fetchRequest: FetchRequest;
  fetchAdvancedSearchForm?: () => unknown;
  online?: boolean;
  searchTerm?: string;
  showAdvancedSearch?: boolean;
  advancedSearchParams?: object;
}

/** Whether the list's rows are those of another search: of one that has ended, or of another screen's. */
export const hasRowsOfOtherSearch = ({ filter, getSearchTerm, searchTerm = '' }: ListInputs) =>
  (getSearchTerm?.(filter) ?? searchTerm) !== searchTerm;

/** When a list asks for which page, told from what it holds at this moment. */
export const getListUtils = (inputs: ListInputs) => {
  const { filter, activeSubFilters = {}, fetchRequest, online, searchTerm = '', showAdvancedSearch } = inputs;
  const lastLoadedPage = inputs.getLastLoadedPage(filter);
  const isIdle = inputs.getLoadingState(filter) === 'idle';
  const isLastPage = inputs.getIsLastPage(filter);
  const errorMessage = inputs.getErrorMessage(filter);
  const hasOtherRows = hasRowsOfOtherSearch(inputs);

  const getParams = () =>
    getExternalCodeSetup().filterScreenApiHooks.activeSubFilters(activeSubFiltersToRequestParams(activeSubFilters));
  const request = (refresh: boolean) => {
    const advanced = showAdvancedSearch ? [inputs.advancedSearchParams] : [];
    fetchRequest(filter, getParams(), refresh, searchTerm, ...advanced);
  };

  return {
    /** What its rows are filtered and sorted by once they have come. */
    getAwaitedSubfilters: () => (isIdle ? inputs.getSubfilters?.(filter) : getParams()),
    /**
     * `keepsPages` where someone may read further down: the first page alone would take those rows away.
     * A list that `isOpening` asks even while it counts as loading: an earlier visit's request may never be answered.
     */
    listOnMount: (condition?: boolean, keepsPages = false, isOpening = false) => {
      if (condition === false || !online) return;
      const isRead = keepsPages && lastLoadedPage > 1 && !hasOtherRows;
      const lacksNextPage = errorMessage && !isLastPage;
      if ((isIdle || isOpening) && (!isRead || lacksNextPage)) request(!isRead);
      if (showAdvancedSearch) inputs.fetchAdvancedSearchForm?.();
    },
    listOnSearch: (condition?: boolean) => {
      if (condition !== false) request(true);
    },
    listShowError: () => {
      if (!errorMessage || !online) return;
      alertFailure();
    },
    listRefresh: () => request(true),
    listLoadMore: () => {
      if (lastLoadedPage > 0 && isIdle && !isLastPage && !errorMessage && !hasOtherRows) request(false);
    },
    /** For someone who asks again for the page that failed. With all pages there, that was the first one. */
    listRetry: () => {
      if (isIdle) request(lastLoadedPage === 0 || isLastPage || hasOtherRows);
    },
  };
};

/** Tells that a list didn't load. */
export const alertFailure = () => AppAlert.alert(t('common:sorry'), t('common:listFailedHint'), [{ text: 'OK' }]);
