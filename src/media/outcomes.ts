import { useIsFocused } from '@react-navigation/native';
import { alert } from '@/platform/alert';
import { useWhenSet } from './useWhenSet';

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
