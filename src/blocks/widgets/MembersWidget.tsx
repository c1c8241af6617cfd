/*
 * Shows a block's members as a horizontal strip of round-the-row avatars with an online mark. The
 * users from the selector feed a FlatList, and pressing a face passes the whole member record to
 * toUserBasedOnSettings.
 */
import { FlatList, StyleSheet } from 'react-native';
import type { MemberRecord } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Avatar, useNameWithStatus, useProfileImageSource } from '@/ui/images';
import { blockWidgetHOC, type WidgetProps } from './frame/blockWidgetHOC';
import { WidgetFrame } from './frame/WidgetFrame';
import { createBlockUsersSelector } from './selectors';

/**
 * Both the avatar size and the strip's height. They have to change together, or the faces would be
 * cut off or leave a gap.
 */
const SIZE = 60;

/**
 * A component and not an inline element, because the label and the image source come from hooks
 * that run for each member. The avatar has no visible text, so the label carries the name, with
 * display_name used when name is empty.
 */
const Face = ({ member, onPress }: { member: MemberRecord; onPress: () => unknown }) => (
  <DebouncedTouchable
    accessibilityLabel={useNameWithStatus(titleTrim(member.name || member.display_name), member.id)}
    onPress={onPress}
    style={styles.face}
  >
    <Avatar
      size={SIZE}
      source={useProfileImageSource(member)}
      onlineStatusId={member.id}
      onlineStatusStyle={styles.online}
    />
  </DebouncedTouchable>
);

type ViewProps = WidgetProps<MemberRecord>['view'] & {
  users?: MemberRecord[];
  onMembersSeeAllClick: () => unknown;
  onUserClick: (member: MemberRecord) => unknown;
};

const MembersWidgetView = ({ users = [], onMembersSeeAllClick, onUserClick, ...view }: ViewProps) => (
  <WidgetFrame of={{ ...view, users }} name="users" count={users.length} onSeeAll={onMembersSeeAllClick}>
    <FlatList
      horizontal
      directionalLockEnabled
      showsHorizontalScrollIndicator={false}
      data={users}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item }) => <Face member={item} onPress={() => onUserClick(item)} />}
      style={styles.strip}
      contentContainerStyle={view.global.widgetContent}
    />
  </WidgetFrame>
);

export const MembersWidget = blockWidgetHOC('users', createBlockUsersSelector, ({ view, items, seeAll }) => (
  <MembersWidgetView
    {...view}
    users={items}
    onMembersSeeAllClick={seeAll}
    onUserClick={(member) => view.toUserBasedOnSettings(undefined, member)}
  />
));

/**
 * The online mark is a circle, as its radius of 6.5 is half of 13. Using end instead of right lets
 * it switch sides in right-to-left layouts.
 */
const styles = StyleSheet.create({
  strip: { height: SIZE },
  face: { marginEnd: 10, alignItems: 'center' },
  online: { top: 1, end: 1.5, width: 13, height: 13, borderRadius: 6.5 },
});
