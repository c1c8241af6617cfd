/*
 * Shows a thread of comments with a bar for writing beneath it. The owner's store access comes in
 * as props, so posts and courses can share it. On coming to the top it asks for the first page,
 * and the list asks for more at its end. A press on "Reply" sets a target, which the bar names and
 * onSubmit turns into the parent id. Once the store reports the comment as posted, the text and
 * the target are cleared, unless the user has already gone on writing. Unsent text is kept as a
 * draft.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { BlogComment } from '@/api/records';
import { ComposerContainer } from '@/content/composer/ComposerContainer';
import { PageAboveBar } from '@/content/composer/PageAboveBar';
import { submitForm } from '@/content/composer/submitForm';
import type { ComposerPageApi } from '@/content/composer/types';
import { useDraft, type Begun, useKeptDraft } from '@/content/composer/useDraft';
import { useSending } from '@/content/composer/useSending';
import { useInitialText, useSetText, withRichText } from '@/content/editor/context';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Id } from '@/lib/id';
import { onBackPress } from '@/platform/backButton';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { AppList } from '@/ui/lists/AppList';
import { ModalBgState } from '@/ui/modals';
import { useRetryOnline } from '@/ui/react/useRetryOnline';
import { useSwipeBack } from '@/ui/react/useSwipeBack';
import { useLook } from '@/ui/theme/look';
import { commentPosted } from '../actions';
import type { CommentRequests, ThreadPaging } from '../threadSlices';
import { useReplying, type ReplyTarget } from '../useReplying';
import { CommentItem, type CommentItemProps } from './CommentItem';
import { CommentsModalSheet } from './CommentsModalSheet';
import { ClosedNotice, CommentsHeader, headerStyleOf, ReplyHeader } from './sheetHeaders';

interface Props extends Pick<CommentItemProps, 'allowComments' | 'hookApi' | 'onDelete'> {
  /** The namespace of the sheet's texts. */
  component: 'blog' | 'lesson' | 'lessonTopic' | 'assignment';
  modalBgState: ModalBgState;
  closeCommentsModal: () => void;
  /** What the comments are about. */
  post: Id;
  comments: BlogComment[];
  paging: ThreadPaging;
  /**
   * Used as a store selector, so it should return a piece of the state itself. A new object from
   * each call would render the sheet after every store change.
   */
  getRequests: (state: RootState) => CommentRequests;
  /**
   * True loads the thread from its start, false asks for the next page.
   */
  onLoad: (refresh: boolean) => unknown;
  /**
   * The parent is the id of the answered comment, or 0 for one on the post itself.
   */
  onPost: (content: string, parent: number) => unknown;
  /** Leaves the bar out, as where comments are closed. */
  hideEditor?: boolean;
}

function Sheet({ component, modalBgState, closeCommentsModal, comments, paging, onLoad, ...props }: Props) {
  const { t, global, colors } = useLook();
  const { post, allowComments, hookApi, onDelete, getRequests } = props;
  const requests = useAppSelector(getRequests);
  const { lastLoadedPage, isLastPage, loadingState } = paging;
  const deletingCommentId = requests.deleteState.loading;
  // Serves as the list's key: when it changes, the list is mounted anew and loses its scroll
  // position.
  const hash = useAppSelector(({ config }) => config.hash);
  // The component is part of the key because ids of different kinds may be equal: "comment on blog
  // 12" and "comment on lesson 12" are two drafts.
  const kept = useDraft<Begun<Partial<Pick<ReplyTarget, 'item'>>>>(`comment on ${component} ${post}`);
  // The draft's text and its target are restored together. The text alone would go out as a
  // top-level comment.
  useInitialText(kept.draft?.text);
  const { list, listArea, input, target, setFreeHeight, replyTo, cancel, showPosted } = useReplying(
    deletingCommentId,
    kept.draft?.item,
  );
  const { setText } = useSetText();
  // The comment that the one under way answers, or undefined for a top-level one.
  const [sentTo, setSentTo] = useState<Id>();
  // The new comment is shown in either case, but text typed since the sending has to stay. If a
  // reply to comment 7 was sent and the target is now 9, the ids differ and the target stays as
  // well.
  const sending = useSending(commentPosted, (_, isWritingOn) => {
    showPosted();
    if (isWritingOn) return;
    setText('');
    // "Reply" may have been pressed at another comment meanwhile.
    if (target?.item.id === sentTo) cancel();
  });
  useKeptDraft(kept, {
    more: { item: target?.item },
    getPending: sending.getPending,
  });

  const isOpen = modalBgState === ModalBgState.open;
  // Being open is not enough. While another screen has the focus, this sheet must neither load nor
  // take the back button.
  const isOnTop = useIsFocused() && isOpen;
  // Tells an opening from a mere return of the focus. It is false on opening, so the thread is
  // loaded; on a return it is true, and a load follows only if the store now holds another post's
  // thread.
  const wasOpen = useRef(false);
  // The store holds one thread. If another one was opened above this one, this one has to come again.
  const comeToTop = useEffectEvent(() => {
    if (!wasOpen.current || paging.post !== post) onLoad(true);
  });
  // The check has to run before wasOpen is updated, or no opening would be noticed. As an effect
  // event it sees the latest paging without being a dependency, so a store change alone starts no
  // load.
  useEffect(() => {
    if (isOnTop) comeToTop();
    wasOpen.current = isOpen;
  }, [isOpen, isOnTop]);
  // With page 2 loaded and more to come, this asks for the next page. With nothing loaded, or the
  // last page already here, there is no next page to ask for and the thread starts over.
  const retry = () => onLoad(lastLoadedPage === 0 || isLastPage);
  useRetryOnline(isOnTop && paging.errorMessage ? retry : undefined);

  useEffect(() => {
    if (!isOnTop) return undefined;
    // Registered only while the sheet is on top. The true says that the press was used up here, so
    // the screen below stays.
    return onBackPress(() => {
      closeCommentsModal();
      return true;
    });
  }, [isOnTop, closeCommentsModal]);
  // The sheet stays open for another 100 ms, so a second report within that time is still answered
  // with true and taken by the sheet.
  useSwipeBack(() => {
    // A quick swipe is told twice, and the second time would leave the screen.
    if (isOpen) setTimeout(closeCommentsModal, 100);
    return isOpen;
  });

  // Spread into each row, so the memo of CommentItem compares the single values and not this
  // object, which is new on every render.
  const row = { allowComments, hookApi, onDelete, deletingId: deletingCommentId, replyingItemId: target?.item.id };
  // Loading while no page is there counts as refreshing; from page 1 on it counts as fetching
  // more. The end of the list can be reported repeatedly, so a further page is asked for only when
  // idle, without an error and before the last page. Without the check for an error, a failed page
  // would be requested again and again.
  const renderPage = ({ bottomOffset }: ComposerPageApi) => (
    <PageAboveBar>
      <View
        ref={listArea}
        collapsable={false}
        onLayout={({ nativeEvent }) => setFreeHeight(nativeEvent.layout.height)}
        style={[styles.list, { marginBottom: bottomOffset }]}
      >
        <AppList
          key={hash}
          testID="comments"
          innerRef={list}
          data={comments}
          renderItem={({ item, index }) => (
            <CommentItem
              {...row}
              comment={item}
              isLast={index === comments.length - 1}
              onComment={replyTo}
              handleClose={closeCommentsModal}
            />
          )}
          loaded={lastLoadedPage !== 0}
          loading={loadingState === 'loading' && lastLoadedPage > 0}
          refreshing={loadingState === 'refreshing' || (loadingState === 'loading' && lastLoadedPage === 0)}
          failed={Boolean(paging.errorMessage)}
          onRetry={retry}
          onRefresh={() => onLoad(true)}
          onEndReachedThreshold={0.6}
          onEndReached={() =>
            lastLoadedPage > 0 && loadingState === 'idle' && !isLastPage && !paging.errorMessage && onLoad(false)
          }
          keyboardDismissMode="on-drag"
          emptyText={{
            title: t(`empty:${component}Comments`),
            webIcon: 'IconEmptyNotifications',
            icon: { fontIconName: 'comment-slash', weight: 400 },
            color: colors.borderColor,
          }}
        />
      </View>
    </PageAboveBar>
  );

  const bar = submitForm({
    textInputRef: input,
    placeholder: t(`${component}:replyPlaceholder`),
    styles: commentComposerStyles,
    fixedWidth: true,
    submitEnabled: true,
    hideEditor: props.hideEditor,
    createLoading: sending.isSending,
    replyHeader: () =>
      target && <ReplyHeader label={t(`${component}:replyTo`)} name={target.item.authorName} onCancel={cancel} />,
    onSubmit: ({ text }) => {
      // Submitting is always enabled, so blank text is stopped here. The trimming is for this
      // check only; the text goes out as typed.
      if (!text.trim()) return;
      // Noted at sending, because the target may change before the site answers.
      setSentTo(target?.item.id);
      sending.send(() => props.onPost(text, target?.item.id ?? 0));
    },
  });

  return (
    <CommentsModalSheet modalState={modalBgState} style={{ backgroundColor: colors.bodyFrontBg }}>
      <HookComponent
        Default={CommentsHeader}
        Custom={hookApi && getExternalCodeSetup()[hookApi].CommentsModalHeader}
        {...{ t, colors, closeCommentsModal, allowComments, globalStyle: global }}
        title={t(`${component}:comments`)}
        modalHeaderContainerStyle={headerStyleOf(colors)}
      />
      {props.hideEditor && <ClosedNotice />}
      <ComposerContainer
        renderPage={renderPage}
        renderKeybordOptions={bar}
        textInputRef={input}
        mentionsEnabled
        fullPageMentions
        plainText
      />
    </CommentsModalSheet>
  );
}

/** A thread of comments over its screen, with the bar in which one is written. It loads its first page on opening. */
export const CommentsSheet = withRichText(Sheet);

const styles = StyleSheet.create({ list: { flex: 1 } });

/** A comment is written in the size in which it is then shown. */
const commentComposerStyles = StyleSheet.create({ textInput: { fontSize: 15 } });
