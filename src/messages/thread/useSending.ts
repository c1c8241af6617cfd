import { use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { formatTextToPost, isBlank } from '@/content/composer/text';
import type { AttachmentsApi } from '@/content/composer/types';
import { hasAttachment } from '@/content/composer/useDraft';
import { useSentText } from '@/content/composer/useSentText';
import { RichTextContext } from '@/content/editor/context';
import type { RootState } from '@/store/state';
import { defaultLayoutAnimation } from '@/ui/device/layoutAnimation';
import { newMessageRequest } from '../actions';
import { isSentLive } from '../realtime/manager';
import type { SendParams } from '../types';

const REPEAT_PAUSE = 500;
const FAILURE_SHOWN = 3000;

/** Whom a message is for. */
export type Address = Omit<SendParams, 'message'>;

/**
 * Sends what is in the composer. `sent` changes when the composer may be emptied: at once for a message that is shown
 * live, else when the site has it. Only this screen's own request keeps it busy, so that one which is never answered
 * doesn't stop the member from writing elsewhere.
 */
export function useSending(address: Address | undefined, isNewMessage: boolean, onSent?: () => void) {
  const store = useStore<RootState>();
  const richText = use(RichTextContext);
  const { markSent, hasWrittenOn } = useSentText();
  const [{ sent, keepsText }, setSent] = useState<{ sent?: string; keepsText?: boolean }>({});
  const [isBusy, setBusy] = useState(false);
  const [failure, setFailure] = useState<{ error: unknown }>();
  /** The request that is under way, and whether its message still stands in the composer. */
  const pending = useRef<{ hash: number; isLive: boolean }>(undefined);
  const lastPress = useRef(0);

  const finish = (hash: number) => {
    setSent({ sent: String(hash), keepsText: hasWrittenOn() });
    onSent?.();
  };

  function send(attachments: AttachmentsApi) {
    const message = formatTextToPost(richText.get().text);
    if (!address || (isBlank(message) && !hasAttachment(attachments))) return;
    const isLive = address.id !== undefined && isSentLive(store.getState(), address.id);
    if (Date.now() - lastPress.current < REPEAT_PAUSE || pending.current) return;
    lastPress.current = Date.now();

    const { tqMedia: medias, tqVideos: videos, tqFiles: files, gifParam: gif } = attachments;
    const request = newMessageRequest(
      { ...address, message: message || '<p></p>', medias, videos, files, gif },
      undefined,
      false,
      isNewMessage,
    );
    defaultLayoutAnimation();
    markSent();
    pending.current = { hash: request.hash, isLive };
    setBusy(true);
    store.dispatch(request);
    if (isLive) finish(request.hash);
  }

  const settle = useEffectEvent(() => {
    const request = pending.current;
    const { hash, isSaved, error } = store.getState().thread.lastAnswer;
    if (!request || request.hash !== hash) return;
    pending.current = undefined;
    setBusy(false);
    if (!isSaved) setFailure({ error });
    else if (!request.isLive) finish(request.hash);
  });
  useEffect(() => store.subscribe(() => settle()), [store]);

  useEffect(() => {
    if (!failure) return undefined;
    const timer = setTimeout(() => setFailure(undefined), FAILURE_SHOWN);
    return () => clearTimeout(timer);
  }, [failure]);

  /** Whether all that stands in the composer is on its way. */
  const isSendingAll = () => Boolean(pending.current && !pending.current.isLive) && !hasWrittenOn();

  return {
    send,
    sent,
    keepsText,
    isBusy,
    isSendingAll,
    createErrorShown: failure !== undefined,
    createError: failure?.error,
  };
}
