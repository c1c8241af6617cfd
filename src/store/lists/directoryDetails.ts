/*
 * Builds the reducer that holds a directory's filters and sort orders, driven by the request,
 * success and failure of one action family. A request or failure keeps the filters already held,
 * while a success builds the state from the response alone. `errorMessage` is null only until the
 * first request, then false unless one fails.
 */
import type { MembersDetails } from '@/api/records';
import { on, slice } from '../slice';

type Details = {
  filters?: MembersDetails['tabs'];
  subfilters?: MembersDetails['order_options'];
  loading?: boolean;
  loaded?: boolean;
  errorMessage?: string | false | null;
};

/** The tabs and orders that the site offers for a directory. */
export const directoryDetails = (family: 'MEMBERS_DETAILS' | 'GROUPS_DETAILS') =>
  slice<Details>(
    { errorMessage: null, loading: false, loaded: false },
    {
      ...on([`${family}_REQUEST`], (state: Details) => ({
        ...state,
        loading: true,
        loaded: false,
        errorMessage: false,
      })),
      ...on([`${family}_SUCCESS`], (_: Details, { response }) => ({
        filters: response.tabs,
        subfilters: response.order_options,
        loading: false,
        loaded: true,
        errorMessage: false,
      })),
      ...on([`${family}_FAIL`], (state: Details, { errorMessage }) => ({
        ...state,
        loading: false,
        loaded: false,
        errorMessage,
      })),
    },
  );
