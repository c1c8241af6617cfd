/*
 * Builds two slices with the same shape, one for reported content and one for reported members,
 * from the loading, success and failure actions of a family.
 */
import { familyOf } from '@/store/actionTypes';
import { on, slice } from '@/store/slice';
import type { ReportResponse } from './reportActions';

interface ReportState {
  isLoading: boolean;
  /** The site's answer; its `item_type` says what was reported. */
  successReportResponse?: ReportResponse;
  errorCode?: string;
  errorMessage?: string;
}

/**
 * Each handler returns a whole new state, so a new attempt drops the previous answer and error.
 */
const report = (family: 'REPORT_CONTENT' | 'REPORT_USER') => {
  const { loading, success, failure } = familyOf(family);
  return slice<ReportState>(
    { isLoading: false },
    {
      ...on([loading], () => ({ isLoading: true })),
      ...on([success], (_, { response }) => ({ isLoading: false, successReportResponse: response })),
      ...on([failure], (_, { errorCode, errorMessage }) => ({ isLoading: false, errorCode, errorMessage })),
    },
  );
};

export const reportContentRequest = report('REPORT_CONTENT');
export const reportUser = report('REPORT_USER');
