/*
 * Shows how many replies are left under a comment and requests the next ones on a press,
 * continuing after the last reply already loaded.
 */
import { ActivityIndicator, Pressable, StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';
import { defaultLayoutAnimation } from '@/ui/device/layoutAnimation';
import { Icon } from '@/ui/icons';
import { useTheme } from '@/ui/theme';
import { activityActions } from '../../actions';
import type { ActivityViewModel } from '../../viewModel';
import { avatarSize } from '../layout';

export function ViewRepliesButton({ item, depth }: { item: ActivityViewModel; depth: number }) {
  const { global, colors } = useTheme();
  const dispatch = useDispatch();
  // At least 1, since the list shows this row just when commentCount exceeds the loaded children:
  // 5 counted and 4 loaded give "View 1 reply".
  const remaingComments = item.commentCount - item.children.length;
  // Also disables the button, so a second press can't request the same page again.
  const showLoading = item.commentsLoading;
  // Undefined before any reply is loaded; the request then carries neither date nor id.
  const last = item.children.at(-1);
  const loadComments = () => {
    defaultLayoutAnimation(100);
    dispatch(activityActions.activityCommentRequest(item, last?.date, last?.id));
  };
  return (
    <Pressable role="button" hitSlop={10} disabled={showLoading} onPress={loadComments} style={styles.row}>
      <Icon fontIconName="corner-right" weight={400} size={avatarSize(depth)} tintColor={colors.textColor} />
      <Text style={[global.activityUsername, { fontSize: avatarSize(depth) / 1.7 }]}>
        {`View ${remaingComments} ${remaingComments > 1 ? 'replies' : 'reply'}`}
      </Text>
      {showLoading && <ActivityIndicator size="small" color={colors.textColor} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 6 } });
