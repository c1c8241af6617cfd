/*
 * Shows one post with its comments above the bar in which a comment is written. useSingleActivity
 * supplies the post, useCommenting holds the editor, the reply target and the sending, and a kept
 * draft gives back what was begun earlier. The page goes to ComposerContainer as a render
 * function, because its bottom padding depends on an offset that the composer passes in. The same
 * view serves a screen and a sheet; in a sheet, the header and the post are left out.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { ComposerContainer } from '@/content/composer/ComposerContainer';
import { PageAboveBar } from '@/content/composer/PageAboveBar';
import type { ComposerPageApi } from '@/content/composer/types';
import { useDraft, type Begun } from '@/content/composer/useDraft';
import { withRichText } from '@/content/editor/context';
import type { Id } from '@/lib/id';
import { useDeeplinkClickHandler, whenInView, type Navigation } from '@/navigation';
import { isIos } from '@/platform/os';
import { useReactonsVisible } from '@/ui/react/useReactonsVisible';
import { GUTTER, useTheme } from '@/ui/theme';
import { ActivityItem } from '../../item/components/ActivityItem';
import { usePrivacyChange } from '../../item/components/ActivityPrivacyPicker';
import { tabletColumn } from '../../item/sizes';
import { usePostExit } from '../../usePostExit';
import { useCommenting } from '../useCommenting';
import { useExpansion } from '../useExpansion';
import { useSingleActivity } from '../useSingleActivity';
import { CommentBar, type BegunComment } from './CommentBar';
import { CommentThread } from './CommentThread';
import { SingleHeader } from './SingleHeader';

interface Props {
  id: Id;
  /** Shows until the site has answered. */
  activity?: object;
  /**
   * Has no effect while commenting is disabled.
   */
  autoFocus?: boolean;
  /** Leaves out the header and the post itself. */
  isInsideModal?: boolean;
  /** Another screen is about to open. */
  onLeave?: () => void;
}

/**
 * Exported through withRichText, whose module also provides the hook by which CommentBar learns
 * whether the editor has content.
 */
function Single({ id, activity, autoFocus, isInsideModal = false, onLeave }: Props) {
  const { colors } = useTheme();
  const navigation = useNavigation<Navigation>();
  const { attemptDeepLink, onShouldStartLoadWithRequest } = useDeeplinkClickHandler(navigation);
  // A sheet is closed by its owner. On a screen, going back is left to whenInView, as the post may
  // vanish while another screen lies on top.
  const leave = onLeave ?? (() => whenInView(navigation, navigation.goBack));
  const { item, loadAtEnd } = useSingleActivity(Number(id), activity, leave);
  // The post's id is part of the slot's name, so that a comment begun on one post doesn't turn up
  // under another.
  const kept = useDraft<Begun<BegunComment>>(`comment on post ${id}`);
  // The draft has to be read first: its reply target is what commenting starts with.
  const commenting = useCommenting(item, kept.draft?.replyTo);
  const { editor, page, content, keyboard, markedItem, setReplyTo, createSuccess, keepsText } = commenting;
  const { onChangePrivacy, picker, changingId } = usePrivacyChange();
  const { reactonsState: isReacting } = useReactonsVisible();
  // Stays 0 in a sheet, which has no header to measure. The list of mentions starts below this
  // height.
  const [headerHeight, setHeaderHeight] = useState(0);
  usePostExit();

  // Asks for an explicit true, so that commenting stays disabled while can_comment is still
  // undefined.
  const commentDisabled = item.is_comment_closed || item.can_comment !== true;
  const { focus } = keyboard;
  // commentDisabled is a dependency because the permission may arrive after the first render: the
  // focus then follows as soon as commenting is allowed.
  useEffect(() => {
    if (autoFocus && !commentDisabled) focus();
  }, [autoFocus, commentDisabled, focus]);

  // Shared with CommentBar, so that the backdrop and the bar here take their styles from the same
  // state as the editor there.
  const expansion = useExpansion();

  const links = { attemptDeepLink, onShouldStartLoadWithRequest };
  // The header and the post get the same handlers. The post is already open here, so its comment
  // button moves the focus to the editor.
  const handlers = { activityPageType: 'Global', onCommentButtonPress: focus, onChangePrivacy } as const;
  // While the reactions show, a lifted finger belongs to them: it isn't passed on to the
  // keyboard's handler, and the page doesn't scroll either.
  const onTouchEnd = isReacting ? undefined : keyboard.onTouchEnd;

  const renderPage = ({ bottomOffset }: ComposerPageApi) => (
    <>
      {!isInsideModal && (
        <View onTouchEnd={onTouchEnd} onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}>
          <SingleHeader item={item} {...handlers} />
        </View>
      )}
      <PageAboveBar skipAdjustHeightForTabBar={isInsideModal}>
        <ScrollView
          ref={page}
          testID="comments-page"
          scrollEnabled={!isReacting}
          scrollEventThrottle={16}
          keyboardShouldPersistTaps="always"
          keyboardDismissMode={isIos ? 'interactive' : 'none'}
          onTouchEnd={onTouchEnd}
          onScroll={({ nativeEvent }) => loadAtEnd(nativeEvent)}
          onScrollBeginDrag={keyboard.onDragStart}
          onScrollEndDrag={({ nativeEvent }) => {
            // The true marks the end of a drag. After a page of comments has failed, this asks for
            // it again, whereas plain scroll events don't; otherwise a failing site would be asked
            // many times in one movement.
            loadAtEnd(nativeEvent, true);
            keyboard.onDragEnd(nativeEvent);
          }}
        >
          <View
            ref={content}
            collapsable={false}
            style={[{ paddingBottom: bottomOffset + GUTTER }, !isInsideModal && tabletColumn(2 * GUTTER)]}
          >
            {!isInsideModal && item.activityData && (
              <ActivityItem
                item={item}
                isSingle
                showPrivacyOptions={false}
                privacyModalVisible={changingId === item.id}
                {...links}
                {...handlers}
              />
            )}
            <CommentThread
              {...links}
              {...{ item, commentDisabled, setReplyTo }}
              placeholderCount={isInsideModal ? 5 : 3}
              replyingItemId={markedItem?.id}
              onCommentExitCommentPress={onLeave}
            />
          </View>
        </ScrollView>
      </PageAboveBar>
      {picker}
      <Animated.View pointerEvents="none" style={[styles.backdrop, expansion.backdrop]} />
    </>
  );

  // These are the permissions for attachments to comments, which may differ from those for posts.
  const { uploadMedia, uploadVideo, uploadDoc, uploadGif } = item.commentAttachmentPermissions;
  return (
    <ComposerContainer
      {...kept.draft?.attached}
      {...{ renderPage, commentDisabled, createSuccess, keepsText }}
      isSending={commenting.createLoading}
      renderKeybordOptions={(api) =>
        !commentDisabled && <CommentBar {...{ api, commenting, isInsideModal, autoFocus, expansion, kept }} />
      }
      keyboardOptionsBarStyle={commentDisabled ? undefined : expansion.bar}
      textInputRef={editor}
      photosEnabled={uploadMedia}
      videosEnabled={uploadVideo}
      docsEnabled={uploadDoc}
      gifsEnabled={uploadGif}
      componentType="activity"
      mentionsEnabled
      fullPageMentions
      mentionContainerStyle={{ top: headerHeight }}
      skipAdjustHeightForTabBar={isInsideModal}
      containerStyle={{ backgroundColor: colors.bodyFrontBg }}
    />
  );
}

/** A post with its comments, and the bar in which one is written. */
export const ActivitySingleView = withRichText(Single);

/**
 * Lies over the whole page, yet lets touches through, as its view has pointerEvents set to none.
 */
const styles = StyleSheet.create({ backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.7)' } });
