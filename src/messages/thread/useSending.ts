import { useNavigation } from '@react-navigation/native';
import { use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { formatTextToPost, isBlank } from '@/content/composer/text';
import type { AttachmentsApi } from '@/content/composer/types';
import { hasAttachment } from '@/content/composer/useDraft';
import { useSentText } from '@/content/composer/useSentText';
import { RichTextContext } from '@/content/editor/context';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';
import { defaultLayoutAnimation } from '@/ui/device/layoutAnimation';
import { ToastContext } from '@/ui/toasts';
import { newMessageRequest } from '../actions';
import { isSentLive } from '../realtime/manager';
import type { SendParams } from '../types';

const REPEAT_PAUSE = 500;
const FAILURE_SHOWN = 3000;

/** Whom a message is for. */
export type Address = Omit<SendParams, 'message'>;

const sendingOf = ({ thread }: RootState, hash?: number) => thread.sendings.get(String(hash));

/**
 * Sends what is in the composer. `sent` changes when the composer may be emptied: at once for a message that is shown
 * live, else when the site has it. Only this screen's own request keeps it busy, so that one which is never answered
 * doesn't stop the member from writing elsewhere. `onSent` learns the thread of a message that the site has.
 */
export function useSending(address: Address | undefined, isNewMessage: boolean, onSent?: (threadId?: Id) => void) {
  const store = useStore<RootState>();
  const navigation = useNavigation();
  const { t } = useTranslation();
  const { showToast } = use(ToastContext);
  const richText = use(RichTextContext);
  const { markSent, hasWrittenOn } = useSentText();
  const [{ sent, keepsText }, setSent] = useState<{ sent?: string; keepsText?: boolean }>({});
  const [sendingHash, setSendingHash] = useState<number>();
  const [failure, setFailure] = useState<{ error?: unknown }>();
  /** The request that is under way, and whether its message still stands in the composer. */
  const pending = useRef<{ hash: number; isLive: boolean }>(undefined);
  const lastPress = useRef(0);

  const finish = (hash: number, threadId?: Id) => {
    setSent({ sent: String(hash), keepsText: hasWrittenOn() });
    onSent?.(threadId);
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
    setSendingHash(request.hash);
    store.dispatch(request);
    if (isLive) finish(request.hash);
  }

  const tellFailure = () => showToast(t('messages:createError'));

  const settle = useEffectEvent(() => {
    const request = pending.current;
    const outcome = sendingOf(store.getState(), request?.hash);
    if (!request || !outcome || outcome.loading) return;
    pending.current = undefined;
    setSendingHash(undefined);
    if (outcome.success) return request.isLive ? undefined : finish(request.hash, outcome.threadId);
    // Under another screen nobody would see it here.
    if (navigation.isFocused()) setFailure(outcome);
    else tellFailure();
  });
  const watchOn = useEffectEvent(() => {
    const request = pending.current;
    if (!request) return;
    const stop = store.subscribe(() => {
      const outcome = sendingOf(store.getState(), request.hash);
      if (outcome?.loading) return;
      stop();
      if (outcome && !outcome.success) tellFailure();
    });
  });
  useEffect(() => {
    const stop = store.subscribe(() => settle());
    return () => {
      stop();
      watchOn();
    };
  }, [store]);

  useEffect(() => {
    if (!failure) return undefined;
    const timer = setTimeout(() => setFailure(undefined), FAILURE_SHOWN);
    return () => clearTimeout(timer);
  }, [failure]);

  return {
    send,
    sent,
    keepsText,
    isBusy: sendingHash !== undefined,
    /** Whether all that stands in the composer is on its way. */
    isSendingAll: () => Boolean(pending.current && !pending.current.isLive) && !hasWrittenOn(),
    /** What becomes of the message that is on its way. */
    getSending: (state: RootState) => sendingOf(state, sendingHash) ?? {},
    createErrorShown: failure !== undefined,
    createError: failure?.error,
  };
}
