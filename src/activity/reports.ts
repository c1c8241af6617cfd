import { familyOf, type Family } from '@/store/actionTypes';
import { slice } from '@/store/slice';

interface ReportState {
  isLoading: boolean;
  /** The site's answer; its `item_type` says what was reported. */
  successReportResponse?: { item_type?: string; [field: string]: unknown };
  errorCode?: string;
  errorMessage?: string;
}

const report = (family: Family) => {
  const { loading, success, failure } = familyOf(family);
  return slice<ReportState>(
    { isLoading: false },
    {
      [loading]: () => ({ isLoading: true }),
      [success]: (_, { response }) => ({ isLoading: false, successReportResponse: response }),
      [failure]: (_, { errorCode, errorMessage }) => ({ isLoading: false, errorCode, errorMessage }),
    },
  );
};

export const reportContentRequest = report('REPORT_CONTENT');
export const reportUser = report('REPORT_USER');
