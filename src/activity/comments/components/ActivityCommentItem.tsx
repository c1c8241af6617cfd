/*
 * Lays out a single comment from its view model and takes what the whole thread shares from
 * useCommentTree, which throws outside of a CommentTreeContext. Depth sets the avatar's size and,
 * through useColumnWidth, the room that content and attachments are given. A press on reply hands
 * the item and this row's own view to setReplyTo; the bubble is shaded more strongly while the
 * tree's replyingItemId is this item's id. Custom code can supply its own avatar and header, which
 * get the same props as the defaults here.
 */
import { useNavigation } from '@react-navigation/native';
import { useRef, type ComponentProps, type ComponentRef } from 'react';
import { StyleSheet, Text, useWindowDimensions, View, type StyleProp, type TextStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Id } from '@/lib/id';
import { inkOn, shadeColor } from '@/lib/colors';
import { useMediaViewer } from '@/media/viewer/context';
import { GamipressBadges } from '@/members/gamification/components/GamipressBadges';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DebouncedTouchable, useDebouncedPress } from '@/ui/buttons/DebouncedTouchable';
import { Avatar, useProfileImageSource } from '@/ui/images';
import { linesOf } from '@/ui/react/useHasLargeText';
import { GUTTER } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import { ActivityAttachments } from '../../item/components/ActivityAttachments';
import { ActivityContent } from '../../item/components/ActivityContent';
import { dateLineOf } from '../../item/components/ActivityItemHeader';
import { maxItemWidth } from '../../item/sizes';
import { ReactionsSummary } from '../../reactions/components/ReactionsSummary';
import { ReactionHint } from '../../reactions/picker/ReactionHint';
import { getReactionSettings } from '../../reactions/selectors';
import type { ActivityViewModel } from '../../viewModel';
import { useCommentTree } from '../context';
import { avatarSize, commentsIndentation, indentation } from '../layout';
import { ActivityCommentButtons, ActivityCommentMoreButton } from './buttons';
import { Stem } from './lines';

interface AuthorProps {
  item: ActivityViewModel;
  handleAuthorClick: () => void;
}

/**
 * AuthorAvatar doesn't read userId; it is passed for a custom avatar, which receives the same
 * props.
 */
type AvatarProps = AuthorProps & Pick<ComponentProps<typeof Avatar>, 'size' | 'source'> & { userId: Id };

/**
 * The picture has no text, so the author's name is its label for screen readers. The hitSlop
 * widens a 25 point avatar's touch area to 37.
 */
const AuthorAvatar = ({ item, handleAuthorClick, size, source }: AvatarProps) => (
  <DebouncedTouchable aria-label={item.user.name} hitSlop={6} onPress={handleAuthorClick}>
    <Avatar size={size} source={source} />
  </DebouncedTouchable>
);

/**
 * The styles prop is renamed to own because it would otherwise hide this module's styles. The
 * default name needs just the text entry of headerStyles; the other entries are there for a custom
 * header.
 */
const AuthorName = ({
  item,
  handleAuthorClick,
  styles: own,
}: AuthorProps & { styles: { text: StyleProp<TextStyle> } }) => (
  <Text numberOfLines={linesOf(1)} onPress={handleAuthorClick} style={own.text}>
    {item.user.name}
  </Text>
);

/** Also what a customer's own header draws with. */
const headerStyles = ({ global, colors }: Required<Look>) => ({
  textContainer: styles.fill,
  textInnerContainer: global.activityDateComment,
  text: global.activityUsername,
  userRole: { fontSize: 12, textTransform: 'capitalize', color: colors.linkColor },
  userRoleContainer: [styles.role, { backgroundColor: shadeColor(colors.linkColor, 0.2) }],
});

/** Of the text in a comment's bubble. */
function useColumnWidth(depth: number) {
  // On a wide window maxItemWidth() is the limit, so the content doesn't grow with the screen.
  const whole = Math.min(useWindowDimensions().width - 2 * GUTTER, maxItemWidth());
  // Takes off 45 for a first-level avatar and its gap, 20 for the bubble's padding on both sides,
  // and 35 for each level below the first. With a whole of 360, depth 0 gets 295, depth 1 gets 260
  // and depth 2 gets 225. The padding in Branch and the avatar sizes in layout.ts must change
  // together with this sum, or content becomes wider than its bubble, which clips it.
  return whole - commentsIndentation(1) - indentation - depth * commentsIndentation(depth + 2);
}

function ActionRow({ item, openForm }: { item: ActivityViewModel; openForm: () => void }) {
  const { t, global, colors } = useLook();
  // The two settings act separately: comment reactions bring the summary, reactions in general
  // bring the hint and widen the summary label's margin from 2 to 8.
  const { isReactionsEnabled, isCommentReactionEnabled } = useAppSelector(getReactionSettings);
  return (
    <View style={styles.actions}>
      <ActivityCommentButtons item={item} openForm={openForm} />
      <Text numberOfLines={linesOf(1)} style={[global.activityDateComment, styles.date]}>
        {`· ${dateLineOf(item.dateRecorded, item.is_edited, t)}`}
      </Text>
      {isCommentReactionEnabled && (
        <ReactionsSummary
          item={item}
          item_type="activity_comment"
          reactionIconSize={16}
          fontSizeLabel={13}
          hideReactionsLabel
          reactionBgColor={colors.bodyFrontBg}
          containerStyle={styles.summary}
          labelStyle={{ marginStart: isReactionsEnabled ? 8 : 2 }}
        />
      )}
      {isReactionsEnabled && (
        <ReactionHint reactionItem={item} containerStyle={styles.hint} textStyle={styles.hintText} />
      )}
    </View>
  );
}

/**
 * Depth runs from 0 to MAX_COMMENT_DEPTH, since renderComments gives deeper replies no list of
 * their own.
 */
interface Props {
  item: ActivityViewModel;
  depth: number;
  /** A line leads down from the avatar to the rows below. */
  hasStem: boolean;
}

/** One comment: its author's picture, its bubble and its buttons. */
export function ActivityCommentItem({ item, depth, hasStem }: Props) {
  const look = useLook();
  const { t, global, colors } = look;
  const navigation = useNavigation();
  const tree = useCommentTree();
  const { closeViewer } = useMediaViewer();
  const source = useProfileImageSource(item.user);
  const width = useColumnWidth(depth);
  // The reply form's scroll target. It is read on the press, not during rendering, because it is
  // null until the row is mounted. collapsable={false} on the row keeps Android from flattening
  // the view away, which would leave nothing to measure.
  const view = useRef<ComponentRef<typeof View>>(null);
  const { ActivityCommentAvatar, ActivityCommentHeaderComponent } = getExternalCodeSetup().activitiesScreenApi;

  // The reply modal and the media viewer are told to close before the author's click runs, so that
  // neither lies over what the click opens.
  const handleAuthorClick = useDebouncedPress(() => {
    tree.onCommentExitCommentPress?.();
    closeViewer();
    item.authorClick();
  });
  // The comparison is strict: an id held as a number doesn't match the same id held as a string.
  const isAnswered = tree.replyingItemId === item.id;
  const backgroundColor = shadeColor(inkOn(colors.bodyFrontBg), isAnswered ? 0.145 : 0.045);

  // The stem is positioned absolutely, so it takes no part in the row and the avatar stays its
  // first column. An item without content, such as a picture alone, gets no ActivityContent, and
  // its attachments follow the badges directly.
  return (
    <View ref={view} collapsable={false} testID={`comment-${item.id}`} style={styles.comment}>
      {hasStem && <Stem depth={depth} />}
      <HookComponent
        Default={AuthorAvatar}
        Custom={ActivityCommentAvatar}
        {...{ item, handleAuthorClick, source }}
        userId={item.user.id}
        size={avatarSize(depth)}
      />
      <View style={styles.fill}>
        <View aria-selected={isAnswered} style={[styles.bubble, { backgroundColor }]}>
          <View style={styles.header}>
            <View style={styles.fill}>
              <HookComponent
                Default={AuthorName}
                Custom={ActivityCommentHeaderComponent}
                {...{ t, item, handleAuthorClick }}
                styles={headerStyles(look)}
              />
            </View>
            <ActivityCommentMoreButton item={item} />
          </View>
          <GamipressBadges
            user={item.user}
            navigation={navigation}
            badges={item.gamipressBadges}
            containerStyle={styles.badges}
          />
          {item.content ? (
            <ActivityContent
              itemContent={item.content}
              computedWidth={width}
              activityContentStyle={{
                p: { marginTop: 0, marginBottom: 5, color: colors.textColor, lineHeight: global.content.lineHeight },
              }}
              readMoreStyle={styles.readMore}
              attemptDeepLink={tree.attemptDeepLink}
              onShouldStartLoadWithRequest={tree.onShouldStartLoadWithRequest}
            />
          ) : null}
          <ActivityAttachments item={item} width={width} style={styles.badges} />
        </View>
        <ActionRow item={item} openForm={() => tree.setReplyTo({ item, view: view.current })} />
      </View>
    </View>
  );
}

/**
 * The bubble's bottom padding is 5 because paragraphs and badges bring a bottom margin of 5
 * themselves, which together equals the 10 at the top. Its hidden overflow cuts content off at the
 * rounded corners. The automatic start margin of summary pushes it to the row's far end.
 */
const styles = StyleSheet.create({
  comment: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  fill: { flex: 1 },
  bubble: { padding: 10, paddingBottom: 5, borderRadius: 10, overflow: 'hidden' },
  header: { minHeight: 20, flexDirection: 'row', alignItems: 'center', marginBottom: 3 },
  role: { marginStart: 8, paddingVertical: 2, paddingHorizontal: 8, borderRadius: 10 },
  badges: { marginBottom: 5 },
  readMore: { marginBottom: 0 },
  actions: {
    minHeight: 28,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    marginTop: 2,
    paddingStart: 5,
  },
  date: { flexShrink: 1, marginEnd: 6 },
  summary: { marginStart: 'auto', maxWidth: '35%' },
  hint: { alignItems: 'flex-start', paddingStart: 10 },
  hintText: { fontSize: 13, fontWeight: '400' },
});
