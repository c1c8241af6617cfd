import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { useDispatch } from 'react-redux';
import { whenInView, type Navigation } from '@/navigation';
import { alert } from '@/platform/alert';
import type { Action } from '@/store/action';
import { useWhenSet } from '@/ui/react/useWhenSet';

interface Request<Result> {
  loading?: boolean;
  success: Result;
  error?: unknown;
}

/**
 * Follows the request that a form sends. Several open forms may watch the same one, and that of an earlier visit may be
 * answered late or never, so only what follows `started` counts. An answer that comes while another screen covers the
 * form is acted on when the form is shown again.
 */
export function useOwnRequest<Result>(
  { loading = false, success, error }: Request<Result>,
  onSuccess: (result: NonNullable<Result>) => void,
  errorTitle?: string,
) {
  const dispatch = useDispatch();
  const navigation = useNavigation<Navigation>();
  const [isSent, setIsSent] = useState(false);
  const answered = (act: () => void) => {
    if (!isSent) return;
    setIsSent(false);
    whenInView(navigation, act);
  };
  useWhenSet(success, (result) => answered(() => onSuccess(result)));
  useWhenSet(typeof error === 'string' ? error : '', (message) =>
    answered(() => (errorTitle ? alert(errorTitle, message) : alert(message))),
  );
  const started = () => setIsSent(true);
  const send = (request: Action) => {
    started();
    dispatch(request);
  };
  return { send, started, isSending: isSent && loading };
}
