/*
 * Draws the top row of a post: avatar, action line and date line, then pin, mute mark and options.
 * `DateLine` receives the whole of the props, so the privacy settings pass through the header
 * untouched, and it reads the language from the store for scheduled dates. Two small predicates,
 * `hasPrivacyBadge` and `isPinnedHere`, hold the rules for the privacy badge and the pin.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import type { Translate } from '@/i18n';
import { getLocalizedDateFormatter } from '@/lib/dates';
import { isSameId, type Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { Avatar, useProfileImageSource } from '@/ui/images';
import { useLook, type Look } from '@/ui/theme/look';
import { ActivityTypes, defaultFilter } from '../../constants';
import type { ActivityViewModel } from '../../viewModel';
import type { LinkHandlers } from '../links';
import { ActionLine } from './ActionLine';
import { ActivityPrivacyBadge } from './ActivityPrivacyBadge';

export interface ActivityItemHeaderProps extends Look, Partial<Pick<LinkHandlers, 'attemptDeepLink'>> {
  item: ActivityViewModel;
  /** The member who is logged in. */
  user?: { id?: Id; name?: string } | null;
  showAvatar?: boolean;
  avatarSize?: number;
  textColor?: string;
  style?: StyleProp<ViewStyle>;
  contentWrapperStyle?: StyleProp<ViewStyle>;
  /**
   * Gets the height of the text column, not of the whole header, whenever that column is laid out
   * anew.
   */
  setItemHeight?: (height: number) => unknown;
  /**
   * Without it the privacy badge still shows, but can't be pressed.
   */
  onChangePrivacy?: () => unknown;
  privacyModalVisible?: boolean;
  hidePrivacy?: boolean;
  activitiesFilter?: string;
  /**
   * With `activitiesFilter` this decides on the pin: a group screen marks pinned group posts,
   * other screens mark pinned posts from outside groups, and only under `defaultFilter`.
   */
  isGroupScreen?: boolean;
  renderActivityOptions?: () => ReactNode;
}

/** "2 hours ago (edited)". */
export const dateLineOf = (date: string, isEdited: boolean, t: Translate) =>
  isEdited ? `${date} (${t('activities:edited')})` : date;

/**
 * Needs every condition: an editable update with privacy `public` has a badge, the same update in
 * a group has none. Updates and comments are the only types with one, and a privacy of `media` is
 * left out.
 */
const hasPrivacyBadge = ({ can_edit, type, isGroupPost, privacy }: ActivityViewModel) =>
  can_edit &&
  (type === ActivityTypes.activityUpdate || type === ActivityTypes.activityComment) &&
  !isGroupPost &&
  Boolean(privacy) &&
  privacy !== 'media';

/** A pin is marked only in the feed that it holds for. */
const isPinnedHere = ({ item, isGroupScreen, activitiesFilter }: ActivityItemHeaderProps) =>
  item.is_pinned && (isGroupScreen ? item.isGroupPost : activitiesFilter === defaultFilter && !item.isGroupPost);

function DateLine(props: ActivityItemHeaderProps) {
  const { item, textColor } = props;
  const { t, global, colors } = useLook(props);
  const language = useAppSelector(({ config }) => config.language);
  // A scheduled post shows its planned day and time, others the ready-made `dateRecorded`. The
  // square brackets keep the translated word literal in the format; without them letters of it,
  // such as the "a" in "at", would be read as date tokens.
  const date = item.isSchedulePost
    ? getLocalizedDateFormatter(language)(item.date, 'format', `MMMM D, YYYY [${t('common:at').toLowerCase()}] h:mm A`)
    : item.dateRecorded;
  return (
    <View style={styles.dateLine}>
      {item.isSchedulePost && (
        <Icon fontIconName="clock" weight={300} size={18} tintColor={colors.descLightTextColor} styles={styles.clock} />
      )}
      <Text style={[global.activityDate, styles.date, textColor ? { color: textColor } : null]}>
        {dateLineOf(date, item.is_edited, t)}
      </Text>
      {!props.hidePrivacy && hasPrivacyBadge(item) && (
        <>
          <View style={global.dotSep} />
          <ActivityPrivacyBadge
            hideBorder
            privacy={item.privacy}
            privacyModalVisible={props.privacyModalVisible}
            onPress={props.onChangePrivacy}
          />
        </>
      )}
    </View>
  );
}

/** Who posted, what they did and when, with the post's marks and options. */
export function ActivityItemHeader(props: ActivityItemHeaderProps) {
  const { item, user, avatarSize = 40, setItemHeight } = props;
  const { t, colors } = useLook(props);
  const source = useProfileImageSource(item.user);
  // On the viewer's own post the logged-in user's name comes first, and the name in the post steps
  // in when that is empty. It serves as the avatar's label for screen readers.
  const name = (isSameId(item.user.id, user?.id) && titleTrim(user?.name)) || item.user.name;
  const mark = { size: 20, tintColor: colors.textIconColor, styles: styles.mark };
  // With the avatar shown, the texts are at least as tall as it and centred beside it: one action
  // line of 20 and a date line of 18 plus its margin of 1 make 39, one less than the default 40.
  // More lines make the column taller, while `flex-start` holds avatar and marks at the top.
  return (
    <View style={[styles.header, props.style]}>
      {props.showAvatar && (
        <DebouncedTouchable onPress={item.authorClick} aria-label={name} style={styles.avatar}>
          <Avatar size={avatarSize} source={source} />
        </DebouncedTouchable>
      )}
      <View
        style={[styles.texts, props.showAvatar && { minHeight: avatarSize }, props.contentWrapperStyle]}
        onLayout={setItemHeight && (({ nativeEvent }) => void setItemHeight(nativeEvent.layout.height))}
      >
        <ActionLine
          action={item.action}
          color={props.textColor ?? colors.textColor}
          lineHeight={20}
          onLinkPress={props.attemptDeepLink?.(false)}
        />
        <DateLine {...props} />
      </View>
      {isPinnedHere(props) && (
        <View accessible role="img" aria-label={t('activities:pinned')}>
          <Icon fontIconName="thumbtack" weight={400} {...mark} />
        </View>
      )}
      {item.can_mute && item.is_muted && (
        <View accessible role="img" aria-label={t('activities:muted')}>
          <Icon fontIconName="bell-slash" weight={300} {...mark} />
        </View>
      )}
      {props.renderActivityOptions?.()}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'flex-start', marginBottom: 10 },
  avatar: { marginEnd: 10 },
  texts: { flex: 1, justifyContent: 'center' },
  dateLine: { flexDirection: 'row', alignItems: 'center', minHeight: 18, marginTop: 1 },
  date: { flexShrink: 1 },
  clock: { marginEnd: 4 },
  mark: { marginTop: 5, marginHorizontal: 4 },
});
