import { Map } from 'immutable';
import type { DeepLinkRecord } from '@/api/records';
import { isSameId } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createIndexTransform } from '@/store/persistence';
import { normalize, resourcesSchema } from '@/store/records/schemas';
import { on, slice } from '@/store/slice';
import { firstOf } from './record';

export interface UrlsState {
  /** Whether the site is being asked. */
  loading: boolean;
  errorMessage: string;
  /** What the site says a link leads to, by its address. */
  byUrl: Map<string, DeepLinkRecord>;
}

const initialState: UrlsState = { loading: false, errorMessage: '', byUrl: Map() };

const isAboutOneself = ({ url }: DeepLinkRecord) => url?.includes('tqapp/profile');

export const urls = slice<UrlsState>(initialState, {
  [ActionTypes.BULK_RESOURCES_LOADING]: (state) => ({ ...state, loading: true }),
  [ActionTypes.BULK_RESOURCES_SUCCESS]: ({ byUrl }, { response }) => ({
    ...initialState,
    byUrl: byUrl.merge(response.entities.resources),
  }),
  [ActionTypes.BULK_RESOURCES_FAIL]: (state, { error }) => ({
    ...state,
    loading: false,
    errorMessage: error || 'default',
  }),
  [ActionTypes.ACTIVITY_DELETE_SUCCESS]: (state, { id }) => ({
    ...state,
    byUrl: state.byUrl.filter(({ _embedded }) => !isSameId(firstOf(_embedded?.activity)?.id, id)),
  }),
  // Links to one's own profile now lead to the member who has logged in.
  ...on([ActionTypes.LOGIN_SUCCESS, ActionTypes.SOCIALLOGIN_SUCCESS], (state, { user }) => ({
    ...state,
    byUrl: state.byUrl.map((link) =>
      isAboutOneself(link) ? { ...link, _embedded: { ...link._embedded, user: [user] } } : link,
    ),
  })),
  // What they lead to depends on who asks.
  ...on(
    [
      ActionTypes.LOGOUT,
      ActionTypes.VIEW_AS_SWITCH_SUCCESS,
      ActionTypes.VIEW_AS_RESTORE_SUCCESS,
      ActionTypes.SESSION_RESUMED,
    ],
    () => initialState,
  ),
});

declare module '@/store/state' {
  interface RootState {
    urls: UrlsState;
  }
}

export const persistorTransform = createIndexTransform('byUrl', initialState);

/** Asks the site what the links in a text lead to. Custom code relies on the spelling of this and the next. */
export const bulkRecourcesByUrlRequest = (content: string) =>
  makeAction(ActionTypes.BULK_RESOURCES_REQUEST, { content });
export const bulkResourcesByUrlLoading = () => makeAction(ActionTypes.BULK_RESOURCES_LOADING);
export const bulkRecourcesByUrlSuccess = (links: DeepLinkRecord[]) =>
  makeAction(ActionTypes.BULK_RESOURCES_SUCCESS, { response: normalize(links, resourcesSchema) });
export const bulkRecourcesByUrlFail = (error: string) => makeAction(ActionTypes.BULK_RESOURCES_FAIL, { error });

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    typeof bulkRecourcesByUrlRequest | typeof bulkRecourcesByUrlSuccess | typeof bulkRecourcesByUrlFail
  > {}
}
