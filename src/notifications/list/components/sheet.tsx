/*
 * Provides the header and the full text for a notification's bottom sheet. For a manual push the
 * header names the sender, whose name leads to the profile; for other notifications it shows their
 * text.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { NotificationRecord } from '@/api/records';
import { isSameId } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { ActionSheetHeader, type ActionSheetHeaderProps } from '@/ui/actionSheet';
import { useLook } from '@/ui/theme/look';
import type { NotificationViewModel } from '../actionButtons';
import { NotificationText } from './NotificationContent';

/** A message that somebody sent by hand from the site. */
export const isManualPush = ({ action }: NotificationRecord) => action === 'manual_push';

/**
 * The first embedded entry can be one user or a list of them. From a list, the first whose id
 * isn't user_id is taken: with user_id 1 and the users 1 and 7, it is 7. If none is left, the
 * result is undefined and Sender draws nothing.
 */
const senderOf = ({ _embedded, user_id }: NotificationRecord) => {
  const first = _embedded?.user?.[0];
  return Array.isArray(first) ? first.find(({ id }) => !isSameId(id, user_id)) : first;
};

const Sender = ({ item, closeBottomSheet }: Omit<Props, 'avatarSource'>) => {
  const { global, t } = useLook({});
  const sender = senderOf(item);
  if (!sender) return null;
  // The sheet is closed as well, or it would stay open over the profile.
  const openProfile = () => {
    item.navigateToProfile?.();
    closeBottomSheet?.();
  };
  return (
    <Text numberOfLines={2} style={global.text}>
      {t('notifications:manualHeaderTitle')}
      <Text accessibilityRole="link" onPress={openProfile} style={global.semiboldText}>
        {titleTrim(sender.name)}
      </Text>
    </Text>
  );
};

interface Props extends Pick<ActionSheetHeaderProps, 'avatarSource' | 'closeBottomSheet'> {
  item: NotificationViewModel;
}

export const NotificationSheetHeader = ({ item, ...header }: Props) => (
  <ActionSheetHeader
    {...header}
    renderHtml={() => (isManualPush(item) ? <Sender {...header} item={item} /> : <NotificationText item={item} />)}
  />
);

export const FullText = ({ item }: { item: NotificationRecord }) => (
  <View style={[useLook({}).global.roundBox, styles.box]}>
    <NotificationText item={item} truncate={false} />
  </View>
);

const styles = StyleSheet.create({ box: { gap: 4, marginBottom: 8 } });
