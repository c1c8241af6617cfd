import { useCallback, useEffect, useEffectEvent, useRef, useState, type ComponentRef } from 'react';
import type { ScrollView, View } from 'react-native';
import { formatTextToPost, startWithMention } from '@/content/composer/text';
import type { AttachmentsApi } from '@/content/composer/types';
import { useOneAtATime } from '@/content/composer/useOneAtATime';
import { useSending } from '@/content/composer/useSending';
import type { EditorHandle } from '@/content/editor/connection';
import { isSameId } from '@/lib/id';
import { isKeyboardShown, onKeyboardMove } from '@/platform/keyboard';
import { ActionTypes } from '@/store/actionTypes';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useWhenSet } from '@/ui/react/useWhenSet';
import type { ReplyTarget } from '../comments/context';
import type { ActivityViewModel } from '../viewModel';
import { useCommentKeyboard } from './useCommentKeyboard';

const AFTER_CHOOSING = 50;
/** The page then ends above it. */
const AFTER_KEYBOARD = 500;
const AFTER_POSTING = 1000;

/** Scrolls the page to a comment, or to its end, once the layout has settled. */
function usePageScroll() {
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const content = useRef<ComponentRef<typeof View>>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const stopWaiting = useRef(() => {});
  useEffect(
    () => () => {
      clearTimeout(timer.current);
      stopWaiting.current();
    },
    [],
  );

  /** `heights` moves the goal down by that many times the comment's height. */
  const scrollLater = useCallback((delay: number, view?: ReplyTarget['view'], heights = 0) => {
    clearTimeout(timer.current);
    stopWaiting.current();
    timer.current = setTimeout(() => {
      if (!view || !content.current) return page.current?.scrollToEnd();
      view.measureLayout(content.current, (_x, top, _width, height) =>
        page.current?.scrollTo({ y: Math.max(0, top + heights * height) }),
      );
    }, delay);
  }, []);

  /** The last comments can't get above a keyboard that is only about to open, so the page scrolls again then. */
  const scrollToAnswered = useCallback(
    (view: ReplyTarget['view']) => {
      scrollLater(AFTER_CHOOSING, view, -0.7);
      if (isKeyboardShown()) return;
      stopWaiting.current = onKeyboardMove(({ height }) => {
        if (height > 0) scrollLater(AFTER_KEYBOARD, view, -0.7);
      });
    },
    [scrollLater],
  );
  return { page, content, scrollLater, scrollToAnswered };
}

/** Writing a comment on a post, or a reply to one of its comments. A failure leaves everything as it was. */
export function useCommenting(post: ActivityViewModel, replyTo?: ActivityViewModel) {
  const editor = useRef<EditorHandle>(null);
  const keyboard = useCommentKeyboard(editor);
  const { page, content, scrollLater, scrollToAnswered } = usePageScroll();
  const [replyingItem, setReplyingItem] = useState<ReplyTarget | undefined>(replyTo && { item: replyTo, view: null });
  /** Whom the member wants to answer once the comment that is on its way has gone. */
  const [next, setNext] = useState<ReplyTarget>();
  const [posted, setPosted] = useState({ count: 0, keepsText: false, next });
  const enableBlogCommentSyncFromActivity = useAppSelector(
    (state) => !getPlatformSettings(state)[Settings.DISABLE_BLOG_COMMENTS_SYNC_FROM_ACTIVITY],
  );

  const sending = useSending([ActionTypes.ACTIVITY_REPLY_SUCCESS], (_, isWritingOn) => {
    setPosted({ count: posted.count + 1, keepsText: isWritingOn, next });
    scrollLater(AFTER_POSTING, replyingItem?.view, 1);
    if (isWritingOn) return;
    keyboard.dismiss();
    setReplyingItem(undefined);
  });

  const { focus } = keyboard;
  const { isSending } = sending;
  const mentioned = replyingItem?.item.user.name;
  const setReplyTo = useCallback(
    (target?: ReplyTarget) => {
      // What is on its way has to be there still if it fails.
      if (isSending) return setNext(target);
      setReplyingItem(target);
      const name = target?.item.user.name;
      if (editor.current) void startWithMention(editor.current, name, mentioned);
      if (!target) return;
      focus();
      scrollToAnswered(target.view);
    },
    [isSending, mentioned, focus, scrollToAnswered],
  );

  const isAnsweredDeleted = useAppSelector(({ activities }) =>
    isSameId(activities.deleteState.lastDeleted?.id, replyingItem?.item.id),
  );
  useWhenSet(isAnsweredDeleted, () => setReplyTo());

  const goOn = useEffectEvent(() => {
    if (posted.next) setReplyTo(posted.next);
  });
  // oxlint-disable-next-line react/set-state-in-effect -- the name goes into the editor once that has been emptied
  useEffect(() => goOn(), [posted]);

  const send = useOneAtATime(async ({ tqMedia, tqVideos, tqFiles, gifParam, isUploading }: AttachmentsApi) => {
    if (isUploading) return;
    const text = formatTextToPost((await editor.current?.getHtml()) ?? '');
    const target = replyingItem?.item ?? post;
    const blogId = target.isBlogPost && enableBlogCommentSyncFromActivity ? target.firstParentId : 0;
    setNext(undefined);
    sending.send(post.actions.reply(target, text, tqMedia, tqVideos, tqFiles, gifParam, undefined, blogId));
  });

  return {
    editor,
    page,
    content,
    keyboard,
    replyingItem,
    /** The comment that shows as the one to be answered. */
    markedItem: ((isSending && next) || replyingItem)?.item,
    setReplyTo,
    send,
    createLoading: isSending,
    getPending: sending.getPending,
    /** Changes with each comment that is posted, which empties the composer. */
    createSuccess: posted.count > 0 && `comment ${posted.count}`,
    keepsText: posted.keepsText,
  };
}

export type Commenting = ReturnType<typeof useCommenting>;
