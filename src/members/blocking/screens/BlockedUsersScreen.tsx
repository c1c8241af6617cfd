/*
 * Lists the members whom the logged-in member has blocked, each with the date and a button to
 * unblock. Loading and paging are left to the shared profile tab list; the code here supplies the
 * rows and the text for an empty list. A press in a row dispatches the unblock request directly,
 * without a question first.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { BlockRecord } from '@/api/records';
import { formatDate } from '@/lib/dates';
import { titleTrim } from '@/lib/text';
import type { ScreenInputs } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Avatar, avatarFromMember } from '@/ui/images';
import { linesOf } from '@/ui/react/useHasLargeText';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { ProfileTabList } from '../../tabs/components/ProfileTabList';
import { useProfileTab } from '../../tabs/useProfileTab';
import { blockingActions } from '../actions';

/**
 * Draws one block, not one member: the date, the suspended mark and the id to unblock by all come
 * from the block's record.
 */
const BlockedMember = ({ block }: { block: BlockRecord }) => {
  const { t, global, colors } = useLook();
  const { unblockUser } = useActions(blockingActions);
  const language = useAppSelector(({ config }) => config.language);
  // The member comes embedded in the block and may be absent, so every step is optional and the
  // row is drawn either way.
  const member = block._embedded?.user?.[0];
  // Also used in the button's accessibility label, so that a screen reader can tell the many
  // unblock buttons apart.
  const name = titleTrim(member?.name);
  return (
    <View style={styles.row}>
      <Avatar size={45} source={{ uri: avatarFromMember(member) }} />
      <View style={[global.bottomBorder, styles.beside]}>
        <View style={styles.texts}>
          <Text numberOfLines={linesOf(1)} style={global.itemTitle}>
            {name}
          </Text>
          <Text style={global.itemMeta}>
            {t('members:blockedOn')} {formatDate(language, false, 'LLL')(block.last_updated)}
          </Text>
        </View>
        {block.hide_sitewide ? (
          <View style={[global.wrappedTextButton, { backgroundColor: colors.warningColor }]}>
            <Text style={[global.wrappedTextButtonLabel, { color: colors.whiteColor }]}>{t('members:suspended')}</Text>
          </View>
        ) : (
          <DebouncedTouchable
            // Rows are reused for other members, whose button mustn't be deaf from this one's press.
            key={block.id}
            accessibilityLabel={`${t('members:unblock')}: ${name}`}
            activeOpacity={0.6}
            hitSlop={8}
            onPress={() => unblockUser(block.id)}
            style={global.wrappedTextButton}
          >
            <Text style={global.wrappedTextButtonLabel}>{t('members:unblock')}</Text>
          </DebouncedTouchable>
        )}
      </View>
    </View>
  );
};

/**
 * Defined outside the screen, so the list gets the same function on each render.
 */
const renderItem = ({ item }: { item: BlockRecord }) => <BlockedMember block={item} />;

/**
 * The tab id 'blocked_users' is also the one that `useBlockMember` clears and the unblock effect
 * searches, so a new name must be set in all three places.
 */
export default function BlockedUsersScreen(props: ScreenInputs<'BlockedUsers'>) {
  const { t } = useLook();
  return (
    <ProfileTabList
      {...useProfileTab(props, 'profile:filterBlockedUsers')}
      tabId="blocked_users"
      renderItem={renderItem}
      emptyText={{
        title: t('empty:blockedMembers'),
        webIcon: 'IconEmptyNotifications',
        icon: { fontIconName: 'user-slash', weight: 400 },
      }}
    />
  );
}

/**
 * The texts take the width that is left over, so a long name is cut to its line and doesn't push
 * the button out of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingStart: GUTTER },
  beside: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 14, paddingEnd: GUTTER },
  texts: { flex: 1, gap: 3 },
});
