/*
 * Loads the board when the using component mounts and lets that component send its result. The ref
 * holds the newest request and is emptied on unmount, so it tells both whether an answer is still
 * current and whether the component is still there. A successful send ends the chance to send and
 * reloads the board, while a failed one leaves canSend true for another try.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { getApi } from '@/api';
import type { LeaderBoardEntry, QuizResult } from '@/api/records';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { alert } from '@/platform/alert';
import { getErrorMessage } from '@/store/effects/errors';

/** A quiz's leaderboard, and the one chance to add a result to it. */
export function useLeaderboard(config: { server_url: string }, quizId: Id, result: QuizResult) {
  const { t } = useTranslation();
  // The lazy initial state creates the client once per mount.
  const [api] = useState(() => getApi(config));
  const [board, setBoard] = useState<LeaderBoardEntry[]>([]);
  const [canSend, setCanSend] = useState(true);
  const [isSending, setIsSending] = useState(false);
  // A late answer must neither replace a newer board nor raise an alert over another screen.
  const latestRequest = useRef<object>(undefined);

  const tellFailure = (error: unknown) => alert(t('quiz:somethingWrong'), getErrorMessage(error));

  const fetchLeaderBoard = () => {
    const request = api.getLeaderBoard(quizId);
    latestRequest.current = request;
    request.promise.then(
      (entries) => latestRequest.current === request && setBoard(entries),
      (error: unknown) => latestRequest.current === request && tellFailure(error),
    );
  };

  const sendResult = async () => {
    setIsSending(true);
    try {
      await api.getSendResult(quizId, result.awarded_points, result.result).promise;
      alert(t('quiz:resultIsAdded'), '');
      setCanSend(false);
      // The ref is empty after unmounting, and then no reload is begun.
      if (latestRequest.current) fetchLeaderBoard();
    } catch (error) {
      tellFailure(error);
    }
    setIsSending(false);
  };

  const start = useEffectEvent(fetchLeaderBoard);
  useEffect(() => {
    start();
    return () => (latestRequest.current = undefined);
  }, []);

  return { board, canSend, isSending, sendResult };
}
