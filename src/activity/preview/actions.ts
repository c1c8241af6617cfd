/*
 * Defines the actions that a link preview goes through, from the request to its result, failure or
 * removal. Apart from the loading action they carry the url, by which the reducer tells the links
 * apart.
 */
import type { LinkPreview } from '@/api/records';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** Who asks for a preview; the value is a part of the endpoint's path. */
export const PreviewComponent = { activity: 'activity', forums: 'forums' } as const;
/**
 * Taken from the keys, while the endpoint gets the value, so key and value have to stay the same.
 */
export type PreviewComponent = keyof typeof PreviewComponent;

export const previewDataRequest = (url: string, component: PreviewComponent) =>
  makeAction(ActionTypes.PREVIEW_DATA_REQUESTED, { url, component });
export const previewDataLoading = () => makeAction(ActionTypes.PREVIEW_DATA_LOADING);
export const previewDataSuccess = (response: LinkPreview, url: string) =>
  makeAction(ActionTypes.PREVIEW_DATA_SUCCESS, { response, url });
export const previewDataFail = (error: string, url: string) =>
  makeAction(ActionTypes.PREVIEW_DATA_FAILURE, { url, error });
export const previewRemove = (url: string) => makeAction(ActionTypes.PREVIEW_DATA_REMOVED, { url });

/**
 * Adds the fields of these actions to the store's own type. The loading action isn't named, as it
 * has no fields.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    typeof previewDataRequest | typeof previewDataSuccess | typeof previewDataFail | typeof previewRemove
  > {}
}
