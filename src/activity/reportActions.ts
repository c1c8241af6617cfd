import type { Id } from '@/lib/id';

type Reported = { id: Id; can_report?: boolean; reported?: boolean };

/** The site's answer to a report; its `item_type` says what was reported. */
export interface ReportResponse {
  item_type?: string;
  item_id?: Id;
  hide_sitewide?: unknown;
  _embedded?: Record<string, Reported[] | undefined>;
}

type Refusal = { errorCode?: string; errorMessage?: string };

// Fields that other features already read. Whoever writes the creators replaces these rows with their `FieldsOf`.
declare module '@/store/action' {
  interface ActionFields {
    REPORT_CONTENT_SUCCESS: { response?: ReportResponse };
    REPORT_CONTENT_FAILURE: Refusal;
    REPORT_USER_SUCCESS: { response?: ReportResponse };
    REPORT_USER_FAILURE: Refusal;
  }
}
