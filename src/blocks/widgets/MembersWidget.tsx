import { FlatList, StyleSheet } from 'react-native';
import type { MemberRecord } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Avatar, useProfileImageSource } from '@/ui/images';
import { blockWidgetHOC, type WidgetProps } from './frame/blockWidgetHOC';
import { WidgetFrame } from './frame/WidgetFrame';
import { createBlockUsersSelector } from './selectors';

const SIZE = 60;

const Face = ({ member, onPress }: { member: MemberRecord; onPress: () => unknown }) => (
  <DebouncedTouchable
    accessibilityLabel={titleTrim(member.name || member.display_name)}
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

const MembersWidgetView = ({ view, items = [], seeAll }: WidgetProps<MemberRecord>) => (
  <WidgetFrame of={{ ...view, users: items }} name="users" count={items.length} onSeeAll={seeAll}>
    <FlatList
      horizontal
      directionalLockEnabled
      showsHorizontalScrollIndicator={false}
      data={items}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item }) => <Face member={item} onPress={() => view.toUserBasedOnSettings(undefined, item)} />}
      style={styles.strip}
      contentContainerStyle={view.global.widgetContent}
    />
  </WidgetFrame>
);

export const MembersWidget = blockWidgetHOC('users', createBlockUsersSelector, MembersWidgetView);

const styles = StyleSheet.create({
  strip: { height: SIZE },
  face: { marginEnd: 10, alignItems: 'center' },
  online: { top: 1, end: 1.5, width: 13, height: 13, borderRadius: 6.5 },
});
