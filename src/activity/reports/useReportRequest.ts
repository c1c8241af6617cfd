import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { reportActions } from './actions';
import { MEMBER, type ReportParams } from './context';

/** The category that needs a note. */
export const OTHER = 'other';

const CLOSE_DELAY = 400;

/** Checks and sends a report. The outcome of an earlier one, which the store still holds, doesn't count. */
export function useReportRequest({ itemType, itemId }: ReportParams, close: () => void) {
  const { t } = useTranslation();
  const { reportUser, reportContent } = useActions(reportActions);
  const request = useAppSelector((state) => (itemType === MEMBER ? state.reportUser : state.reportContentRequest));
  const [problem, setProblem] = useState<string>();
  const [isSent, setSent] = useState(false);

  const isDone = isSent && Boolean(request.successReportResponse);
  const onDone = useEffectEvent(close);
  useEffect(() => {
    const timer = isDone ? setTimeout(() => onDone(), CLOSE_DELAY) : undefined;
    return () => clearTimeout(timer);
  }, [isDone]);

  function submit(category: Id | undefined, note: string) {
    if (category === undefined) return setProblem(t('report:noCategorySelectedError'));
    if (category === OTHER && !note) return setProblem(t('report:noteNotProvidedError'));
    const body = { note, report_category: category, item_id: itemId };
    if (itemType === MEMBER) reportUser({ ...body, user_report: 1, item_type: 'user_report' });
    else reportContent({ ...body, item_type: itemType });
    setProblem(undefined);
    setSent(true);
  }

  const hasFailed = isSent && !request.isLoading && !isDone;
  const failure = hasFailed ? request.errorMessage || t('common:failDefaultMessage') : undefined;
  return { submit, isLoading: request.isLoading, error: problem ?? failure };
}
