import { t } from '@/i18n';
import { announce } from '@/platform/screenReader';
import type { ActionOf } from '@/store/action';
import { useRequest } from '@/store/react/useRequest';
import { useSentText } from './useSentText';

/**
 * Sends what stands in an editor. `onSaved` learns of its success, and whether the member has written on meanwhile.
 * Other editors' requests may be under way at the same time.
 */
export function useSending<Success extends string>(
  successes: readonly Success[],
  onSaved?: (answer: ActionOf<Success>, hasWrittenOn: boolean) => void,
) {
  const { markSent, hasWrittenOn } = useSentText();
  const request = useRequest(successes, [], {
    onSuccess(saved) {
      // Others see the text leave the editor and appear above it.
      announce(t('emailInvites:sent'));
      onSaved?.(saved, hasWrittenOn());
    },
  });

  function send(start: () => unknown) {
    if (request.getPending()) return;
    markSent();
    request.send(start);
  }

  return {
    isSending: request.isSending,
    send,
    /** Of the last request, if it was a success. */
    answer: request.success,
    getPending: request.getPending,
  };
}

export type Sending = ReturnType<typeof useSending>;
