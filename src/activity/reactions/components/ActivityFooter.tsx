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
  onComment?: (autoFocus: boolean) => unknown;
  /** White on dark, as over a photo. */
  lightMode?: boolean;
  buttonSize?: ButtonSize;
  buttonContainerStyle?: StyleProp<ViewStyle>;
  buttonStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
}

/** Under a post: who has reacted, how many comments it has, and the buttons to do either. */
export function ActivityFooter({ item, onComment, lightMode, buttonSize: size = 'small', ...props }: Props) {
  const { t, global, colors } = useLook();
  const { isPostReactionEnabled, isReactionsEnabled } = useAppSelector(getReactionSettings);
  const canReact = isPostReactionEnabled && Boolean(item.can_favorite);
  const canComment = Boolean(item.can_comment) && item.is_comment_closed === false;
  if (!canReact && !canComment) return null;

  const ink = (color?: string) => (lightMode ? WHITE_COLOR : color);
  const tint = ink(colors.textIconColor);
  const fontSize = size === 'small' ? 13 : 15;
  const container = [styles.button, props.buttonContainerStyle];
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
              <Text style={[global.activityDate, { fontSize, color: ink(colors.descTextColor) }]}>
                {t('activities:comments', { count: item.commentCount })}
              </Text>
            </Pressable>
          )}
        </View>
        <View style={[styles.buttons, { borderColor: lightMode ? LIGHT_WHITE_COLOR : colors.borderColor }]}>
          {canReact && (
            <ReactionButton
              reactionItem={{
                id: item.id,
                component: 'activity',
                reactions: item.reactionId,
                isFavorite: item.isFavorite,
              }}
              tintColor={{ active: ink(colors.linkColor), inactive: tint }}
              size={size}
              lightMode={lightMode}
              containerStyle={container}
              buttonStyle={props.buttonStyle}
            />
          )}
          {canComment && (
            <View style={container}>
              <FooterButton
                size={size}
                icon={
                  <Icon fontIconName="comment-square" weight={400} size={buttonSizes[size].icon} tintColor={tint} />
                }
                label={t('activities:comment')}
                color={tint}
                style={props.buttonStyle}
                onPress={() => onComment?.(true)}
              />
            </View>
          )}
          {isReactionsEnabled && <ReactionHint reactionItem={item} lightMode={lightMode} />}
        </View>
      </View>
    </GuestAuthWrapper>
  );
}

const styles = StyleSheet.create({
  counts: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  count: { paddingVertical: 9 },
  summary: { maxWidth: '70%' },
  atEnd: { marginStart: 'auto' },
  buttons: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth },
  button: { flex: 1 },
});
