/*
 * Draws one member as a pressable card with picture, name, badges and a line of detail, and lays a
 * menu of actions over its end. The row holds no state of its own: `MemberRow` prepares the item
 * and the actions, while the look comes through `useLook`, which is given the props. The detail
 * line is chosen by `metaLineOf` from the group, the member type setting and the user name.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { Translate } from '@/i18n';
import { formatDate } from '@/lib/dates';
import type { Id } from '@/lib/id';
import { displayUserName } from '@/lib/text';
import type { Target } from '@/navigation';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { MemberViewModel } from '@/store/viewModels';
import { MoreActionsButton } from '@/ui/actionSheet';
import { CardButton } from '@/ui/buttons/CardButton';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Avatar, useProfileImageSource } from '@/ui/images';
import { linesOf } from '@/ui/react/useHasLargeText';
import { GUTTER } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import type { GamipressBadgeData } from '../../gamification/badges';
import { GamipressBadges } from '../../gamification/components/GamipressBadges';

/**
 * Asks for no more of the view model than the row draws, so that a caller with a smaller object
 * can use it too. What is optional here has a fallback below or is left out.
 */
type Shown = Pick<MemberViewModel, 'id' | 'fullname' | 'avatarUrl' | 'nicename' | 'onClick'> &
  Partial<Pick<MemberViewModel, 'avatar_urls' | 'type' | 'groupJoiningDate'>> & {
    gamipressBadges?: GamipressBadgeData;
  };

export interface MemberItemProps extends Look {
  item: Shown;
  /** A list of buttons is offered in a menu; anything else is for a row of another kind. */
  actions?: object;
  navigation: Target;
  lastItem?: boolean;
  groupId?: Id;
  locale?: string;
  /** Shows a spinner in the menu's place. */
  showLoader?: boolean;
}

/**
 * The first that applies wins: the date of joining, the member type, the user name. With `groupId`
 * 5 and a joining date the type is not shown even if the setting is on; with no group and the
 * setting off, the user name is left.
 */
const metaLineOf = ({ item, groupId, locale }: MemberItemProps, showsTypes: boolean, t: Translate) => {
  if (groupId && item.groupJoiningDate) return `${t('members:joined')} ${formatDate(locale)(item.groupJoiningDate)}`;
  return (showsTypes && item.type) || displayUserName(item.nicename);
};

/** A member's row in every list of members. */
export const MemberItem = (props: MemberItemProps) => {
  const { item, actions, navigation, lastItem, showLoader = false } = props;
  const { t, global, colors } = useLook(props);
  // Turned into a boolean inside the selector, so the row is drawn again when the answer changes
  // and not whenever the settings object does.
  const showsTypes = useAppSelector((state) =>
    Boolean(getPlatformSettings(state)[Settings.ENABLE_MEMBER_TYPE_DISPLAY]),
  );
  // A record without `avatar_urls` still gets a picture: its single `avatarUrl` is passed as the
  // full size.
  const source = useProfileImageSource({ avatar_urls: item.avatar_urls || { full: item.avatarUrl } });
  const meta = metaLineOf(props, showsTypes, t);
  // The menu is a sibling of the card, not a child, so a press on it does not also open the
  // profile. Its holder spans the row's height, and 'box-none' lets touches beside the button
  // through to the card. An empty detail line is left out rather than drawn as a blank one.
  return (
    <View>
      <CardButton onPress={item.onClick} activeOpacity={0.6} style={styles.row}>
        <Avatar size={64} source={source} onlineStatusId={item.id} style={styles.avatar} />
        <View style={[!lastItem && global.bottomBorder, styles.texts]}>
          <Text numberOfLines={linesOf(2)} style={global.itemTitle}>
            {item.fullname}
          </Text>
          <GamipressBadges user={item} navigation={navigation} badges={item.gamipressBadges} />
          {meta ? (
            <Text numberOfLines={linesOf(1)} style={global.itemMeta}>
              {meta}
            </Text>
          ) : null}
        </View>
      </CardButton>
      <View pointerEvents="box-none" style={styles.end}>
        {showLoader ? (
          <ActivityIndicator size="small" color={colors.highlightColor} style={styles.dots} />
        ) : (
          <GuestAuthWrapper actionOnGuestLogin="hide">
            <MoreActionsButton
              object={item}
              actionButtons={Array.isArray(actions) ? actions : []}
              color={colors.textIconColor}
              headerProps={{
                id: item.id,
                title: item.fullname,
                avatarSource: { uri: item.avatarUrl },
                onClick: item.onClick,
              }}
              touchableStyle={styles.dots}
              accessibilityLabel={`${t('common:more')}: ${item.fullname}`}
            />
          </GuestAuthWrapper>
        )}
      </View>
    </View>
  );
};

/**
 * The wide end padding of `texts` keeps long names from running under the menu, which is
 * positioned absolutely and takes no room itself. A picture of 64 with 12 above and below makes
 * the row at least 88 high.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 14, paddingStart: GUTTER },
  avatar: { alignSelf: 'center', marginVertical: 12 },
  texts: { flex: 1, justifyContent: 'center', gap: 4, paddingVertical: 12, paddingEnd: 56 },
  end: { position: 'absolute', top: 0, bottom: 0, end: 4, justifyContent: 'center' },
  dots: { padding: 8 },
});
