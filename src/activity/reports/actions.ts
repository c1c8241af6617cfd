/*
 * Creates the actions for fetching report categories, reporting content and reporting a member.
 * Each of the three has a request that an epic picks up, then loading and success or failure
 * actions that the epic sends to the reducers.
 */
import type { ReportCategory, ReportResponse } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/**
 * A member's report carries user_report 1 and the item_type 'user_report'; report_category holds
 * the chosen option's value.
 */
export type ReportBody = { note: string; report_category?: Id; item_id: Id; item_type: string; user_report?: 1 };

export const reportActions = {
  fetchCategories: () => makeAction(ActionTypes.REPORT_CONTENT_CATEGORIES_REQUEST),
  fetchCategoriesLoading: () => makeAction(ActionTypes.REPORT_CONTENT_CATEGORIES_LOADING),
  fetchCategoriesLoaded: (categories: ReportCategory[]) =>
    makeAction(ActionTypes.REPORT_CONTENT_CATEGORIES_SUCCESS, { categories }),
  fetchCategoriesFailure: (errorCode?: string, errorMessage?: string) =>
    makeAction(ActionTypes.REPORT_CONTENT_CATEGORIES_FAILURE, { errorCode, errorMessage }),

  // The body travels as reportContentRequest here but as params in reportUser, and the epics read
  // it by those names.
  reportContent: (reportContentRequest: ReportBody) =>
    makeAction(ActionTypes.REPORT_CONTENT_REQUEST, { reportContentRequest }),
  reportContentLoading: () => makeAction(ActionTypes.REPORT_CONTENT_LOADING),
  reportContentSuccess: (response?: ReportResponse) => makeAction(ActionTypes.REPORT_CONTENT_SUCCESS, { response }),
  reportContentFailure: (errorCode?: string, errorMessage?: string) =>
    makeAction(ActionTypes.REPORT_CONTENT_FAILURE, { errorCode, errorMessage }),

  reportUser: (params: ReportBody) => makeAction(ActionTypes.REPORT_USER_REQUEST, { params }),
  reportUserLoading: () => makeAction(ActionTypes.REPORT_USER_LOADING),
  reportUserSuccess: (response?: ReportResponse) => makeAction(ActionTypes.REPORT_USER_SUCCESS, { response }),
  // Takes just a message, unlike the other two failures, whose first argument is a code; the
  // epic's error helper has to match.
  reportUserFailure: (errorMessage: string) => makeAction(ActionTypes.REPORT_USER_FAILURE, { errorMessage }),
};

/**
 * Types the fields of these actions from the creators' own return values.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof reportActions> {}
}
