/*
 * Checks a report's category and note, then sends it by one of two requests, one for a member and
 * one for other content. A failed check and a refusal by the site end in the same error text, as
 * the form request shows its refusals through setError. Once the request counts as sent, the
 * caller's close runs after a short delay.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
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
  const [error, setError] = useState<string>();
  const { send, ...sending } = useFormRequest(successes, refusals, () => {}, { showRefusal: setError });
  const { isSent } = sending;

  // An effect event calls the latest close without being a dependency, so a new function on a
  // later render doesn't restart the timer.
  const onDone = useEffectEvent(close);
  useEffect(() => {
    const timer = isSent ? setTimeout(() => onDone(), CLOSE_DELAY) : undefined;
    // Leaving within the 400 ms cancels the close, which would otherwise act on whatever is open
    // by then.
    return () => clearTimeout(timer);
  }, [isSent]);

  function submit(category: Id | undefined, note: string) {
    if (category === undefined) return setError(t('report:noCategorySelectedError'));
    if (category === OTHER && !note) return setError(t('report:noteNotProvidedError'));
    const body = { note, report_category: category, item_id: itemId };
    // Takes away the message of an earlier attempt before the new one starts.
    setError(undefined);
    send(
      itemType === MEMBER
        ? reportActions.reportUser({ ...body, user_report: 1, item_type: 'user_report' })
        : reportActions.reportContent({ ...body, item_type: itemType }),
    );
  }
  return { submit, sending, error };
}
