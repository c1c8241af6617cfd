import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { alert } from '@/platform/alert';
import { isOfType } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { useActions } from '@/store/react/useActions';
import { useRequest } from '@/store/react/useRequest';
import { reportActions } from './actions';
import { MEMBER, type ReportParams } from './context';

/** The category that needs a note. */
export const OTHER = 'other';

const CLOSE_DELAY = 400;

const successes = [ActionTypes.REPORT_USER_SUCCESS, ActionTypes.REPORT_CONTENT_SUCCESS];
const refusals = [ActionTypes.REPORT_USER_FAILURE, ActionTypes.REPORT_CONTENT_FAILURE];

/** Checks and sends a report. */
export function useReportRequest({ itemType, itemId }: ReportParams, close: () => void) {
  const { t } = useTranslation();
  const { reportUser, reportContent } = useActions(reportActions);
  const [error, setError] = useState<string>();
  const { send, isSending, success } = useRequest(successes, refusals, {
    onRefusal: ({ errorMessage }) => setError(errorMessage || t('common:failDefaultMessage')),
    onLate: (answer) => {
      if (isOfType(answer, ...refusals)) alert(t('common:errorAlertTitle'), answer.errorMessage);
    },
  });

  const onDone = useEffectEvent(close);
  useEffect(() => {
    const timer = success && setTimeout(() => onDone(), CLOSE_DELAY);
    return () => clearTimeout(timer);
  }, [success]);

  function submit(category: Id | undefined, note: string) {
    if (category === undefined) return setError(t('report:noCategorySelectedError'));
    if (category === OTHER && !note) return setError(t('report:noteNotProvidedError'));
    const body = { note, report_category: category, item_id: itemId };
    setError(undefined);
    send(() =>
      itemType === MEMBER
        ? reportUser({ ...body, user_report: 1, item_type: 'user_report' })
        : reportContent({ ...body, item_type: itemType }),
    );
  }
  return { submit, isLoading: isSending, error };
}
