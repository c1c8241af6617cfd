/*
 * Draws suggested members and threads as rows that can be tapped, with a header above them while
 * there are rows or more are loading. A suggestion holds either a member or a thread, and `lookOf`
 * reduces both to a name and a list of pictures, so the row needs one layout only. The list keeps
 * no state and hands the tapped suggestion back whole through `onChoose`.
 */
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { titleTrim } from '@/lib/text';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Icon } from '@/ui/icons';
import { Avatar } from '@/ui/images';
import { DelayedRows } from '@/ui/loaders';
import { linesOf } from '@/ui/react/useHasLargeText';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { AvatarPair, pictureOf } from '../inbox/components/MessagesAvatars';
import { isOneToOne, othersIn } from '../threads';
import type { Suggestion } from './useRecipients';

const SIZE = 32;

/**
 * A member brings their own name and picture, and a group thread those of the group. Any other
 * thread is shown by the people in it besides the user: two of them give "Ann, Bob" and two
 * pictures, which the row draws as a pair.
 */
function lookOf({ member, thread }: Suggestion, userId?: number) {
  if (member) return { name: member.text, pictures: [{ uri: member.image ?? '' }] };
  // The wrapping and `flat()` accept an avatar that is a single value or a list: both `a` and `[a,
  // b]` come out as `a`.
  if (thread.is_group_thread)
    return { name: thread.group_name, pictures: [pictureOf({ user_avatars: [thread.avatar].flat()[0] })] };
  const others = othersIn(thread, userId);
  return { name: others.map(({ name }) => name).join(', '), pictures: others.map(pictureOf) };
}

interface Props {
  suggestions: Suggestion[];
  isLoading: boolean;
  onChoose: (suggestion: Suggestion) => void;
}

export function SuggestionList({ suggestions, isLoading, onChoose }: Props) {
  const { t, global, colors } = useLook();
  const userId = useAppSelector(({ user }) => user.userObject?.id);

  const renderRow = (suggestion: Suggestion) => {
    // For a member `thread` is undefined, so the arrow is left out. It marks threads that are not
    // one to one, which `choose` in useRecipients passes to `onThreadChosen` instead of adding a
    // person.
    const { member, thread } = suggestion;
    const { name, pictures } = lookOf(suggestion, userId);
    // A member and a thread may have the same number as id. The prefix keeps their keys apart:
    // `member5` beside `5`.
    return (
      <Pressable
        key={member ? `member${member.id}` : thread.id}
        accessibilityRole="button"
        onPress={() => onChoose(suggestion)}
        style={styles.row}
      >
        {pictures.length > 1 ? (
          <AvatarPair sources={pictures} size={SIZE} ringColor={colors.bodyFrontBg} />
        ) : (
          <Avatar size={SIZE} source={pictures[0]} />
        )}
        <View style={[global.bottomBorder, styles.texts]}>
          <Text numberOfLines={linesOf(1)} style={[global.text, styles.name]}>
            {titleTrim(name)}
          </Text>
          {thread && !isOneToOne(thread) && (
            <Icon fontIconName="angle-right" size={20} tintColor={colors.textIconColor} />
          )}
        </View>
      </Pressable>
    );
  };

  return (
    <ScrollView testID="suggestions" keyboardShouldPersistTaps="always">
      {(isLoading || suggestions.length > 0) && (
        <View style={styles.header}>
          <Text style={global.itemMeta}>{t('messages:suggestionsListHeader')}</Text>
          {isLoading && <ActivityIndicator size="small" color={colors.textIconColor} />}
        </View>
      )}
      {suggestions.map(renderRow)}
      {isLoading && <DelayedRows count={3} avatarSize={SIZE} lines={['40%']} />}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 40, paddingHorizontal: GUTTER },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingStart: GUTTER },
  texts: { flex: 1, flexDirection: 'row', alignItems: 'center', minHeight: 56, paddingEnd: GUTTER },
  name: { flex: 1 },
});
