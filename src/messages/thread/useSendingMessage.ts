import { useNavigation } from '@react-navigation/native';
import { use, useEffect, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { formatTextToPost, isBlank } from '@/content/composer/text';
import type { AttachmentsApi } from '@/content/composer/types';
import { hasAttachment } from '@/content/composer/attachments/stored';
import { useSending } from '@/content/composer/useSending';
import { RichTextContext } from '@/content/editor/context';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { announce } from '@/platform/screenReader';
import { follow } from '@/store/effects';
import type { RootState } from '@/store/state';
import { defaultLayoutAnimation } from '@/ui/device/layoutAnimation';
import { ToastContext } from '@/ui/toasts';
import { newMessageRequest } from '../actions';
import { goesLive } from '../realtime/manager';
import { getNewestId } from '../selectors';
import type { SendParams } from '../types';
import type { BegunMessage } from './places';

const REPEAT_PAUSE = 500;
const FAILURE_SHOWN = 3000;

/** Whom a message is for. */
export type Address = Omit<SendParams, 'message'>;

const contentOf = ({ message, medias, videos, files, gif }: SendParams) =>
  JSON.stringify([message, medias, videos, files, gif]);

/**
 * Sends what is in the composer. `sent` changes when the composer may be emptied: at once for a message that is shown
 * live, else when the site has it. `onSent` learns whom that message was for, and in which thread it is now.
 */
export function useSendingMessage(
  address: Address | undefined,
  isNewMessage: boolean,
  begun?: BegunMessage,
  onSent?: (to: Address, threadId?: Id) => void,
) {
  const store = useStore<RootState>();
  const navigation = useNavigation();
  const { t } = useTranslation();
  const { showToast } = use(ToastContext);
  const richText = use(RichTextContext);
  const [{ sent, keepsText }, setSent] = useState<{ sent?: string; keepsText?: boolean }>({});
  const [sentLive, setSentLive] = useState<string>();
  const [failure, setFailure] = useState<{ error: unknown }>();
  const lastPress = useRef(0);
  const sentTo = useRef<Address>({});
  const [tried, setTried] = useState(begun?.tried);

  const finish = (hash: unknown, isWritingOn: boolean, threadId = sentTo.current.id) => {
    setSent({ sent: String(hash), keepsText: isWritingOn });
    setTried(undefined);
    onSent?.(sentTo.current, threadId);
  };
  const sending = useSending(['MESSAGE_NEW_SUCCESS'], ({ hash, response }, isWritingOn) =>
    finish(hash, isWritingOn, response?.id),
  );

  function tellOfRefusal() {
    const { error } = store.getState().thread.creatingMessage;
    // There is none if the session has ended meanwhile.
    if (!error) return;
    // Under another screen nobody would see it here.
    if (navigation.isFocused()) setFailure({ error });
    else showToast(t('messages:createError'));
  }

  function send(attachments: AttachmentsApi) {
    const message = formatTextToPost(richText.get().text);
    if (!address || (isBlank(message) && !hasAttachment(attachments))) return;
    if (Date.now() - lastPress.current < REPEAT_PAUSE || sending.isSending) return;
    lastPress.current = Date.now();
    sentTo.current = address;

    const { tqMedia: medias, tqVideos: videos, tqFiles: files, gifParam: gif } = attachments;
    const params: SendParams = { ...address, message: message || '<p></p>', medias, videos, files, gif };
    // Where only the answer was lost, the site has it since then.
    const earlier = tried && contentOf(tried.params) === contentOf(params) ? tried : undefined;
    params.after = earlier ? earlier.params.after : getNewestId(store.getState());
    const request = newMessageRequest(params, earlier?.hash, Boolean(earlier), isNewMessage);
    setTried({ hash: request.hash, params });
    const isLive = address.id !== undefined && goesLive(request, store.getState());
    const start = () => store.dispatch(request);
    setSentLive(isLive ? String(request.hash) : undefined);
    defaultLayoutAnimation();
    if (isLive) {
      // It stands among the messages from here on, and the next one needn't wait for it.
      void follow(start, 'MESSAGE_NEW_SUCCESS')?.then((saved) =>
        saved ? announce(t('emailInvites:sent')) : tellOfRefusal(),
      );
      finish(request.hash, false);
    } else {
      sending.send(start);
      void sending.getPending()?.then((isSaved) => !isSaved && tellOfRefusal());
    }
  }

  useEffect(() => {
    if (!failure) return undefined;
    const timer = setTimeout(() => setFailure(undefined), FAILURE_SHOWN);
    return () => clearTimeout(timer);
  }, [failure]);

  return {
    send,
    sent,
    sentLive,
    keepsText,
    isBusy: sending.isSending,
    getPending: sending.getPending,
    tried,
    createErrorShown: failure !== undefined,
    createError: failure?.error,
  };
}
