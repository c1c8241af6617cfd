/*
 * Draws the author's avatar and name beside the date of the last activity, with an optional link
 * to the forum. Sizes, colours and alignment come from the caller.
 */
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Avatar, getAvatar } from '@/ui/images';
import type { GlobalStyles } from '@/ui/theme';
import type { TopicViewModel } from '../viewModel';

interface Props {
  item: TopicViewModel;
  global: GlobalStyles;
  formatDateFunc: (date: string | undefined) => string;
  /** On a dark ground. */
  light?: boolean;
  alignItems?: ViewStyle['alignItems'];
  /**
   * The link also needs a `forumTitle` on the item; either one alone shows nothing.
   */
  showForum?: boolean;
  isForum?: boolean;
  /**
   * Zero or less means the usual size, 50 for a forum and 32 otherwise. `TopicHeader` passes 38,
   * which is used as given.
   */
  avatarSize?: number;
  titleStyle?: StyleProp<TextStyle>;
}

/** Who started a discussion, and when it was last active. */
export function TopicItemHeader(props: Props) {
  const { item, global, formatDateFunc, alignItems, showForum, isForum, avatarSize = 0, titleStyle } = props;
  const { author, navigateToProfile } = item;
  const usualSize = isForum ? 50 : 32;
  const light = props.light && styles.light;
  // Shared by the avatar and the name, so both lead to the profile, or are both disabled when
  // there is no handler.
  const toProfile = { onPress: navigateToProfile, disabled: !navigateToProfile };
  // Without an author name only the avatar is drawn; the date and the forum link go as well.
  // `titleStyle` comes last, so it can override the light colour.
  return (
    <View style={[global.itemHeader, styles.row, alignItems && { alignItems }]}>
      <DebouncedTouchable {...toProfile} aria-label={author.name}>
        <Avatar size={avatarSize > 0 ? avatarSize : usualSize} source={{ uri: getAvatar(author.avatar) }} />
      </DebouncedTouchable>
      {author.name ? (
        <View style={styles.texts}>
          <DebouncedTouchable {...toProfile}>
            <Text style={[global.itemName, light, isForum && styles.small, titleStyle]}>{author.name}</Text>
          </DebouncedTouchable>
          <View style={styles.meta}>
            <Text style={[global.itemMeta, light]}>{formatDateFunc(item.lastActive)}</Text>
            {showForum && item.forumTitle ? (
              <Text role="link" onPress={item.navigateToForum} style={[global.itemMeta, global.link]}>
                {` ${item.forumTitle}`}
              </Text>
            ) : null}
          </View>
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: 10 },
  texts: { flex: 1, alignItems: 'flex-start' },
  meta: { flexDirection: 'row', flexWrap: 'wrap' },
  light: { color: '#fff' },
  small: { fontSize: 15 },
});
