/*
 * Draws the row of counts and the row of buttons under a post. The site's reaction settings and
 * the post's own flags first decide whether the member may react and comment, and both rows follow
 * from these two answers. If neither is allowed, nothing is drawn. One shared look goes to both
 * buttons, so that their size and colours match. Everything sits inside GuestAuthWrapper, as both
 * rows hold things to press.
 */
import { Pressable, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useAppSelector } from '@/store/react/useAppSelector';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Icon } from '@/ui/icons';
import { LIGHT_WHITE_COLOR, WHITE_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { ActivityViewModel } from '../../viewModel';
import { ReactionHint } from '../picker/ReactionHint';
import { getReactionSettings } from '../selectors';
import { buttonSizes, FooterButton, type ButtonSize } from './FooterButton';
import { ReactionButton } from './ReactionButton';
import { ReactionsSummary, type Reacted } from './ReactionsSummary';

interface Props {
  item: Reacted &
    Pick<ActivityViewModel, 'can_comment' | 'is_comment_closed' | 'commentCount' | 'isFavorite' | 'reactionId'>;
  /**
   * Gets true from the comment button, which wants to write at once, and false from the count,
   * which only wants to read.
   */
  onComment?: (autoFocus: boolean) => unknown;
  /** White on dark, as over a photo. */
  lightMode?: boolean;
  buttonSize?: ButtonSize;
  buttonContainerStyle?: StyleProp<ViewStyle>;
  buttonStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
}

/**
 * What both buttons share. The footer builds it once and spreads it into each, so a new field here
 * reaches the two of them.
 */
type ButtonLook = Pick<Props, 'lightMode' | 'buttonStyle'> & { size: ButtonSize; containerStyle: StyleProp<ViewStyle> };

/**
 * Fits a post to the general ReactionButton: the post's reactionId becomes the item's reactions,
 * and the component is fixed to activity. The rest of the look is passed through unchanged.
 */
function ActivityReactionButton({ item, ...look }: ButtonLook & Pick<Props, 'item'>) {
  const { colors } = useLook();
  // On a dark background both states are white, so a plain like shows there by aria-selected and
  // not by its colour.
  const tintColor = look.lightMode
    ? { active: WHITE_COLOR, inactive: WHITE_COLOR }
    : { active: colors.linkColor, inactive: colors.textIconColor };
  return (
    <ReactionButton
      reactionItem={{ id: item.id, component: 'activity', reactions: item.reactionId, isFavorite: item.isFavorite }}
      tintColor={tintColor}
      {...look}
    />
  );
}

/**
 * The container style goes on the outer View and the button style on the pressable part, as in
 * ReactionButton, so the two buttons line up in the row.
 */
function ActivityCommentButton({ pressHandler, size, ...look }: ButtonLook & { pressHandler: () => unknown }) {
  const { t, colors } = useLook();
  const tint = look.lightMode ? WHITE_COLOR : colors.textIconColor;
  return (
    <View style={look.containerStyle}>
      <FooterButton
        size={size}
        icon={<Icon fontIconName="comment-square" weight={400} size={buttonSizes[size].icon} tintColor={tint} />}
        label={t('activities:comment')}
        color={tint}
        style={look.buttonStyle}
        onPress={pressHandler}
      />
    </View>
  );
}

/** Under a post: who has reacted, how many comments it has, and the buttons to do either. */
export function ActivityFooter({ item, onComment, lightMode, buttonSize: size = 'small', ...props }: Props) {
  const { t, global, colors } = useLook();
  const { isPostReactionEnabled, isReactionsEnabled } = useAppSelector(getReactionSettings);
  // Both the site's setting and the post's can_favorite are needed.
  const canReact = isPostReactionEnabled && Boolean(item.can_favorite);
  // Comments have to be reported as open: if is_comment_closed is undefined, the button is hidden
  // just as if it were true.
  const canComment = Boolean(item.can_comment) && item.is_comment_closed === false;
  // This has to stay below the hooks, which must run on every render.
  if (!canReact && !canComment) return null;

  const color = lightMode ? WHITE_COLOR : colors.descTextColor;
  // Small gives labels of 13 and reaction icons of 18, large gives 15 and 20. These are the
  // counts; the buttons take their own measures from buttonSizes.
  const fontSize = size === 'small' ? 13 : 15;
  const containerStyle = [styles.button, props.buttonContainerStyle];
  const look = { size, lightMode, containerStyle, buttonStyle: props.buttonStyle };
  return (
    <GuestAuthWrapper>
      <View style={props.style}>
        <View style={styles.counts}>
          {canReact && (
            <ReactionsSummary
              item={item}
              lightMode={lightMode}
              fontSizeLabel={fontSize}
              reactionIconSize={size === 'small' ? 18 : 20}
              reactionBgColor={lightMode ? 'transparent' : colors.bodyFrontBg}
              containerStyle={[styles.count, styles.summary]}
            />
          )}
          {canComment && item.commentCount > 0 && (
            <Pressable
              role="button"
              hitSlop={8}
              onPress={() => onComment?.(false)}
              style={[styles.count, canReact && styles.atEnd]}
            >
              <Text style={[global.activityDate, { fontSize, color }]}>
                {t('activities:comments', { count: item.commentCount })}
              </Text>
            </Pressable>
          )}
        </View>
        <View style={[styles.buttons, { borderColor: lightMode ? LIGHT_WHITE_COLOR : colors.borderColor }]}>
          {canReact && <ActivityReactionButton item={item} {...look} />}
          {canComment && <ActivityCommentButton pressHandler={() => onComment?.(true)} {...look} />}
          {isReactionsEnabled && <ReactionHint reactionItem={item} lightMode={lightMode} />}
        </View>
      </View>
    </GuestAuthWrapper>
  );
}

/**
 * The summary is held to 70% of the width so that a long one leaves room for the comment count.
 * The automatic margin pushes that count to the end; it is applied only when the summary stands
 * before it. Each button has flex 1, so two share the row evenly and one fills it.
 */
const styles = StyleSheet.create({
  counts: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  count: { paddingVertical: 9 },
  summary: { maxWidth: '70%' },
  atEnd: { marginStart: 'auto' },
  buttons: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth },
  button: { flex: 1 },
});
