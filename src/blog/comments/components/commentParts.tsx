/** The four parts of a comment's row. A blog's hooks may replace each of them. */
import { Pressable, StyleSheet, Text, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import type { Report } from '@/activity/reporting';
import type { BlogComment } from '@/api/records';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { aTagRenderer, imgRenderer } from '@/content/html/renderers';
import type { RenderersProps } from '@/content/html/types';
import { MoreActionsButton } from '@/ui/actionSheet';
import { Avatar } from '@/ui/images/Avatar';
import { passedByReaders } from '@/ui/react/passedByReaders';
import { useHasLargeText } from '@/ui/react/useHasLargeText';
import { useTheme } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { commentToViewModel } from '../../viewModels';
import { blogCommentActionButton, courseCommentActionButton } from '../actionButtons';

/**
 * Taken from what commentToViewModel returns for a BlogComment, so the parts follow a change of
 * the view model without a second declaration.
 */
export type CommentViewModel = ReturnType<typeof commentToViewModel<BlogComment>>;

interface Author {
  /**
   * Left out for a comment that has no profile behind it. The name then loses its link role and a
   * press does nothing.
   */
  navigateToUserProfile?: () => void;
}

export const CommentAvatar = (props: Author & { avatarUrl: string; size: number }) => (
  // The name beside it is the button for screen readers.
  <Pressable {...passedByReaders} onPress={props.navigateToUserProfile}>
    <Avatar size={props.size} source={{ uri: props.avatarUrl }} />
  </Pressable>
);

interface HeaderProps extends Author {
  commentVM: CommentViewModel;
  nameDateContainerStyle: StyleProp<ViewStyle>;
}

/**
 * With large text the row wraps and the name may run over several lines instead of being cut after
 * one. A comment on hold shows that it is pending in place of its date.
 */
export function CommentHeader({ commentVM, nameDateContainerStyle, navigateToUserProfile }: HeaderProps) {
  const { global, t } = useLook();
  const hasLargeText = useHasLargeText();
  return (
    <View style={[nameDateContainerStyle, hasLargeText && styles.wrapped]}>
      <Text
        role={navigateToUserProfile && 'link'}
        onPress={navigateToUserProfile}
        numberOfLines={hasLargeText ? undefined : 1}
        style={[global.assignmentTitle, styles.name]}
      >
        {commentVM.authorName}
      </Text>
      <Text style={global.activityDateComment}>
        {commentVM.status === 'hold' ? t('addTopic:topicStatusPending') : commentVM.date}
      </Text>
    </View>
  );
}

interface ContentProps {
  commentVM: CommentViewModel;
  /**
   * Styles by tag name. CommentItem passes the theme's styles with its own margins for p laid over
   * them.
   */
  blogCommentTagStyles: Record<string, object>;
  onLinkPress: NonNullable<RenderersProps['a']>['onPress'];
}

/**
 * The HTML is given 60% of the window as its width, 240 of 400, since the avatar, the gaps and the
 * indent share the row. The width comes from a hook, so a rotation lays the content out again.
 */
export function CommentContent({ commentVM, blogCommentTagStyles, onLinkPress }: ContentProps) {
  const { baseFontStyle } = useTheme();
  const { width } = useWindowDimensions();
  return (
    <HtmlRenderer
      source={{ html: commentVM.content }}
      allowedAllTags
      contentWidth={0.6 * width}
      baseStyle={baseFontStyle(15)}
      tagsStyles={blogCommentTagStyles}
      renderersProps={{ a: { onPress: onLinkPress } }}
      renderers={{ a: aTagRenderer(), img: imgRenderer() }}
    />
  );
}

interface ButtonsProps {
  component: 'blog' | 'learnDash';
  /**
   * The record as the site sent it, which the menu's entries work on. The view model in item only
   * supplies the texts of the menu's header.
   */
  comment: BlogComment;
  item: CommentViewModel;
  allowComments?: boolean;
  replyPress: () => void;
  /**
   * Used for course comments alone; the menu of a blog comment makes its own delete action.
   */
  onDelete: (id: number) => unknown;
  navigateToReport: Report;
}

/**
 * Closing the comments takes away only the reply button. The menu stays, so reporting and deleting
 * do not depend on allowComments.
 */
export function CommentButtons(props: ButtonsProps) {
  const { comment, item, allowComments, replyPress, onDelete, navigateToReport: onReport } = props;
  const { t, global, colors } = useLook();
  // The two owners delete in different ways, so the component picks the menu: "learnDash" goes
  // through onDelete, "blog" through a store action.
  const actionButtons =
    props.component === 'learnDash'
      ? courseCommentActionButton({ item: comment, onDelete, onReport })
      : blogCommentActionButton({ blogComment: comment, onReport });
  return (
    <View style={styles.buttons}>
      {allowComments !== false && (
        <Pressable role="button" hitSlop={14} onPress={replyPress}>
          <Text style={global.reactionHintText}>{t('blog:reply')}</Text>
        </Pressable>
      )}
      <MoreActionsButton
        object={comment}
        actionButtons={actionButtons}
        headerProps={{ id: item.id, title: item.authorName, description: item.date }}
        color={colors.descLightTextColor}
        iconSize={16}
        touchableStyle={styles.more}
      />
    </View>
  );
}

/**
 * The menu button keeps a touch area of 44 by 44, while its margins of -8 above and below let it
 * add only 28 to the height of the row. The name may shrink, so a long one is cut before it pushes
 * the date out.
 */
const styles = StyleSheet.create({
  name: { flexShrink: 1 },
  wrapped: { flexWrap: 'wrap' },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  more: { width: 44, height: 44, marginVertical: -8, alignItems: 'center', justifyContent: 'center' },
});
