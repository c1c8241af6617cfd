/*
 * Holds the report categories and the outcome of the latest content report and member report.
 * Category changes build on the previous state, while the two report slices start over from idle
 * at each step, so an old answer or error never shows beside a new one.
 */
import type { ReportCategory, ReportResponse } from '@/api/records';
import { ActionTypes, familyOf } from '@/store/actionTypes';
import { on, slice } from '@/store/slice';

interface Request {
  isLoading: boolean;
  errorCode?: string | null;
  errorMessage?: string | null;
}

/**
 * Null categories mean none have arrived, which the form shows as a spinner; an empty array counts
 * as an answer.
 */
export const reportContentCategories = slice<Request & { categories: ReportCategory[] | null }>(
  { isLoading: false, categories: null, errorCode: null, errorMessage: null },
  {
    [ActionTypes.REPORT_CONTENT_CATEGORIES_LOADING]: (state) => ({ ...state, isLoading: true }),
    [ActionTypes.REPORT_CONTENT_CATEGORIES_SUCCESS]: (state, { categories }) => ({
      ...state,
      isLoading: false,
      categories,
    }),
    // Categories fetched earlier survive a failed refetch.
    [ActionTypes.REPORT_CONTENT_CATEGORIES_FAILURE]: (state) => ({ ...state, isLoading: false }),
  },
);

type ReportState = Request & { successReportResponse?: ReportResponse | null };

/**
 * Typed as ReportState so that the nulls do not narrow the fields.
 */
const idle: ReportState = { isLoading: false, successReportResponse: null, errorCode: null, errorMessage: null };

/**
 * A member failure carries no code, so errorCode falls back to null.
 */
const report = (family: 'REPORT_CONTENT' | 'REPORT_USER') => {
  const { loading, success, failure } = familyOf(family);
  return slice(idle, {
    ...on([loading], (): ReportState => ({ ...idle, isLoading: true })),
    ...on([success], (_: ReportState, { response }): ReportState => ({ ...idle, successReportResponse: response })),
    ...on([failure], (_: ReportState, { errorCode = null, errorMessage }): ReportState => ({
      ...idle,
      errorCode,
      errorMessage,
    })),
  });
};

export const reportContentRequest = report('REPORT_CONTENT');
export const reportUser = report('REPORT_USER');
