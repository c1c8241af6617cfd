import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { useDispatch } from 'react-redux';
import { alert } from '@/platform/alert';
import type { Action } from '@/store/action';
import { useWhenSet } from '@/ui/react/useWhenSet';

// Several open screens may watch the same request. Only the one in view has made it.

export function useOutcome<Value>(value: Value, react: (value: NonNullable<Value>) => unknown) {
  const isFocused = useIsFocused();
  useWhenSet(value, () => {
    if (isFocused && value) react(value);
  });
}

/** Shows a request's error in an alert, under the title if there is one. */
export function useErrorAlert(error: unknown, title?: string) {
  useOutcome(typeof error === 'string' ? error : '', (message) => (title ? alert(title, message) : alert(message)));
}

/** The request of an earlier visit may never be answered, or late. A screen waits only for the one that it sent. */
export function useOwnRequest(loading: boolean) {
  const dispatch = useDispatch();
  const [isSent, setIsSent] = useState(false);
  const send = (request: Action) => {
    setIsSent(true);
    dispatch(request);
  };
  return { send, isSent, isSending: isSent && loading };
}
