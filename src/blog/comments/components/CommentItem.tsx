/*
 * Draws one top-level comment with its whole tree of replies as a single list item. The item sets
 * the frame and the dividing line, Branch walks down the replies, and Row draws one comment out of
 * four parts that hooks may replace. Presses travel the other way, through callbacks that are
 * handed down the tree unchanged. The item is memoized, so its props have to keep their identity
 * for a row to be skipped.
 */
import { useNavigation } from '@react-navigation/native';
import { memo, useRef, type ComponentRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useReport } from '@/activity/reporting';
import type { BlogComment } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { shadeColor } from '@/lib/colors';
import { useDeeplinkClickHandler, useToUserBasedOnSettings, type Navigation } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useDebouncedPress } from '@/ui/buttons/DebouncedTouchable';
import { GUTTER, useTheme } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { useMinuteOfReturn } from '@/ui/react/useMinuteOfReturn';
import { commentToViewModel } from '../../viewModels';
import { CommentAvatar, CommentButtons, CommentContent, CommentHeader, type CommentViewModel } from './commentParts';

/**
 * What a press on "Reply" hands over: the comment's view model and its native row, which is null
 * while nothing is mounted.
 */
export interface PressedComment {
  item: CommentViewModel;
  view: ComponentRef<typeof View> | null;
}

export interface CommentItemProps {
  comment: BlogComment;
  /** Only false takes the reply button away. */
  allowComments?: boolean;
  /**
   * The comment being answered. Its row alone is tinted, not its replies.
   */
  replyingItemId?: number;
  /**
   * The comment being deleted. It is dimmed together with its replies.
   */
  deletingId?: number | null;
  /** Whose slots replace parts of the row. */
  hookApi?: 'blogSingleApi';
  onComment: (pressed: PressedComment) => void;
  onDelete: (id: number) => unknown;
  /** Called before a profile opens. */
  handleClose: () => void;
}

/**
 * Added per level: a reply at depth 2 starts at GUTTER + 52, and one at depth 5 is held at depth
 * 3, GUTTER + 78.
 */
const INDENT = 26;
/** Deeper replies move in no further, or their text would have no room. */
const DEEPEST = 3;

/**
 * Draws a single comment without its replies. The depth is 0 for a top-level comment and sets the
 * indent, the size of the avatar and the names of the hook slots.
 */
function Row({ comment, depth, hookApi, onComment, ...props }: CommentItemProps & { depth: number }) {
  const look = useLook();
  const { tagsStyles } = useTheme();
  const navigation = useNavigation<Navigation>();
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  const { attemptDeepLink } = useDeeplinkClickHandler(navigation);
  const navigateToReport = useReport('comment');
  const language = useAppSelector(({ config }) => config.language);
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  // Read only at the press, in replyPress, because it is not yet filled during the first render.
  const view = useRef<ComponentRef<typeof View>>(null);

  // The view model tells how long ago it was written.
  useMinuteOfReturn();
  // Worked out on each render. Memoized by the comment alone, the relative time would stand still.
  const commentVM = commentToViewModel(comment, { language });
  // The sheet is told to close before the profile opens, as it would otherwise stay open over the
  // screen that is being left.
  const openProfile = useDebouncedPress(() => {
    props.handleClose();
    toUserBasedOnSettings(null, { id: commentVM.userId });
  });
  // A visitor's comment has no profile behind it.
  const navigateToUserProfile = commentVM.userId ? openProfile : undefined;
  // Puts the hook's name together from depth and part: "Header" gives CommentHeader at depth 0 and
  // CommentReplyHeader at every deeper level. Without hookApi no custom part is passed on.
  const slot = (part: 'Avatar' | 'Header' | 'Content' | 'Buttons') =>
    hookApi && getExternalCodeSetup()[hookApi][`Comment${depth ? 'Reply' : ''}${part}`];

  // The outer View needs collapsable={false}: React Native may otherwise drop a plain layout view
  // from the native tree, and the ref given to onComment would have nothing behind it.
  return (
    <View
      ref={view}
      collapsable={false}
      style={[
        styles.row,
        { paddingStart: GUTTER + INDENT * Math.min(depth, DEEPEST) },
        comment.id === props.replyingItemId && { backgroundColor: shadeColor(look.colors.primaryColor, 0.1) },
      ]}
    >
      <HookComponent
        Default={CommentAvatar}
        Custom={slot('Avatar')}
        avatarUrl={comment.author_avatar_urls?.['96'] ?? ''}
        size={depth ? 28 : 36}
        navigateToUserProfile={navigateToUserProfile}
      />
      <View style={styles.texts}>
        <HookComponent
          Default={CommentHeader}
          Custom={slot('Header')}
          {...{ commentVM, navigateToUserProfile, global: look.global }}
          nameDateContainerStyle={styles.nameAndDate}
        />
        <HookComponent
          Default={CommentContent}
          Custom={slot('Content')}
          {...{ commentVM, attemptDeepLink, global: look.global }}
          blogCommentTagStyles={{ ...tagsStyles, p: styles.paragraph }}
          onLinkPress={attemptDeepLink(false)}
        />
        {isLoggedIn && (
          <HookComponent
            Default={CommentButtons}
            Custom={slot('Buttons')}
            {...look}
            {...{ comment, onComment, navigateToReport, item: commentVM }}
            component={hookApi ? 'blog' : 'learnDash'}
            allowComments={props.allowComments}
            onDelete={props.onDelete}
            replyPress={() => onComment({ item: commentVM, view: view.current })}
          />
        )}
      </View>
    </View>
  );
}

/**
 * Calls itself for each reply with a depth one higher. The spread comes first, so that the reply
 * and its depth override the parent's values while ids and callbacks pass through. The dimming
 * sits on the outer View and therefore covers the replies too.
 */
const Branch = (props: CommentItemProps & { depth: number }) => (
  <View style={props.comment.id === props.deletingId && styles.deleting}>
    <Row {...props} />
    {props.comment.children?.map((reply) => (
      <Branch key={reply.id} {...props} comment={reply} depth={props.depth + 1} />
    ))}
  </View>
);

/** A comment with its replies below it. */
export const CommentItem = memo(({ isLast, ...props }: CommentItemProps & { isLast: boolean }) => {
  const { colors } = useTheme();
  return (
    <View style={[styles.item, !isLast && [styles.line, { borderBottomColor: colors.borderColor }]]}>
      <Branch {...props} depth={0} />
    </View>
  );
});

const styles = StyleSheet.create({
  item: { paddingVertical: 4 },
  line: { borderBottomWidth: StyleSheet.hairlineWidth },
  row: { flexDirection: 'row', gap: 10, paddingTop: 10, paddingBottom: 4, paddingEnd: GUTTER },
  texts: { flex: 1 },
  nameAndDate: { flexDirection: 'row', alignItems: 'baseline', gap: 8, marginBottom: 3 },
  paragraph: { marginTop: 0, marginBottom: 4 },
  deleting: { opacity: 0.4 },
});
