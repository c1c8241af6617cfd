/*
 * Shows who a member is and what they have earned on a card above their fields. The member record
 * is turned into a view model, which is handed on to the parts. Many of these go through
 * HookComponent with both a default part and one from the custom hooks, so a change to the props
 * there concerns both. Site settings decide whether the member type and the follow counts appear.
 * The social links come from the field groups in the store instead of the record, so they depend
 * on those being loaded.
 */
import { useMemo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { MemberRecord } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { formatDate } from '@/lib/dates';
import { cleanSvg, displayUserName } from '@/lib/text';
import { getGamipressBadgesSettings, getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { memberToViewModel } from '@/store/viewModels';
import { SvgText } from '@/ui/images/RemoteSvg';
import { FontWeights, GUTTER, WHITE_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { getGamipressBadgeData } from '../../gamification/badges';
import { ProfileAchievements, ProfilePoints, ProfileRanks } from '../../gamification/components/ProfileBadges';
import { roundCrop } from '../../photo/components/PhotoPicker';
import { ProfileAvatarWithOptions } from '../../photo/components/ProfileAvatarWithOptions';
import { getXProfileInfo } from '../selectors';
import { FollowCounts, FullName, Handle, Registered, UserType } from './cardParts';
import { getSocialLinks, handleSocialLinkPress } from './socialLinks';

const SocialIcons = ({ userId }: { userId: number }) => {
  // These are the stored groups as they are, with empty ones still among them. Without an entry
  // for the member this is undefined, and getSocialLinks is called with that too.
  const groups = useAppSelector((state) => getXProfileInfo(state, userId));
  const links = useMemo(() => getSocialLinks(groups), [groups]);
  // With no links the whole row is left out, and its top margin with it.
  if (!links.length) return null;
  return (
    <View style={styles.networks}>
      {links.map(({ platform, name, link, icon }) => (
        <Pressable
          key={platform}
          role="link"
          aria-label={name}
          onPress={() => void handleSocialLinkPress(platform, link)}
          style={styles.network}
        >
          <SvgText svg={cleanSvg(icon)} size={33} fill="#A6ADB5" />
        </Pressable>
      ))}
    </View>
  );
};

/** Who a member is and what they have earned, above their fields. */
export const HeaderCard = ({ member, isOwnAccount }: { member: MemberRecord; isOwnAccount: boolean }) => {
  const { t, global, colors } = useLook();
  // Besides the custom parts this holds `hideHandle`, which hides the handle whoever the member
  // is. A member without a nicename has it hidden in any case.
  const hooks = getExternalCodeSetup().profileScreenHooksApi;
  const settings = useAppSelector(getPlatformSettings);
  // Goes into the formatter for the registration date, so the date follows the app's language.
  const language = useAppSelector(({ config }) => config.language);
  const shownBadges = useAppSelector(getGamipressBadgesSettings).profile;
  // Custom parts get the badges too, since they are merged into `user`. The object stays the same
  // until the member or the badge settings change, so other renders do not compute it again.
  const user = useMemo(
    () => ({ ...memberToViewModel(member), gamipressBadges: getGamipressBadgeData(shownBadges, member) }),
    [member, shownBadges],
  );
  const { points, achievements, ranks } = user.gamipressBadges;
  // The three rows of badges share these props, and each adds just its own data.
  const badgeRow = { userId: member.id, containerStyle: styles.badges };

  return (
    <View style={[styles.card, { backgroundColor: colors.bodyFrontBg }]}>
      <View style={styles.avatar}>
        <HookComponent
          Default={ProfileAvatarWithOptions}
          Custom={hooks.XProfileUserAvatar}
          {...{ isOwnAccount, t, global, user }}
          size={94}
          imagePickerProps={roundCrop}
        />
        {Boolean(settings[Settings.ENABLE_MEMBER_TYPE_DISPLAY]) && (
          <HookComponent
            Default={UserType}
            Custom={hooks.XProfileUserTypeComponent}
            user={user}
            styles={{
              container: [styles.type, { backgroundColor: user.labelBgColor || colors.primaryColor }],
              text: [global.text, styles.typeText, { color: user.labelColor || WHITE_COLOR }],
            }}
          />
        )}
      </View>
      <HookComponent
        Default={FullName}
        Custom={hooks.XProfileUserFullNameComponent}
        user={user}
        styles={{ container: styles.name, text: [global.xProfileTitle, styles.centred] }}
      />
      <View style={styles.meta}>
        <HookComponent
          Default={Handle}
          Custom={hooks.XProfileUserHandleComponent}
          hideHandle={hooks.hideHandle || !user.nicename}
          name={displayUserName(user.nicename)}
          colors={colors}
          styles={{ text: global.xProfileNicename, dot: styles.dot }}
        />
        <HookComponent
          Default={Registered}
          Custom={hooks.XProfileUserRegisteredComponent}
          {...{ global, user, t }}
          formatDateFunc={formatDate(language, false, 'll')}
        />
      </View>
      <ProfilePoints {...badgeRow} data={points} />
      <ProfileAchievements {...badgeRow} data={achievements} />
      <ProfileRanks {...badgeRow} data={ranks} />
      {Boolean(settings[Settings.ENABLE_ACTIVITY_FOLLOW]) && (
        <HookComponent
          Default={FollowCounts}
          Custom={hooks.XProfileUserFollowingComponent}
          {...{ global, user, t }}
          styles={{ row: styles.counts, block: styles.count }}
        />
      )}
      <SocialIcons userId={member.id} />
    </View>
  );
};

/**
 * The type label hangs 10 below the avatar's box because its `bottom` is -10. The name's top
 * margin of 20 leaves 10 free under it, so the two numbers have to change together.
 */
const styles = StyleSheet.create({
  card: { marginHorizontal: GUTTER, marginBottom: 25, borderRadius: 14, paddingVertical: 24 },
  avatar: { alignItems: 'center' },
  type: { position: 'absolute', bottom: -10, borderRadius: 10, paddingHorizontal: 10, paddingVertical: 3 },
  typeText: { fontSize: 10, lineHeight: 14, fontWeight: FontWeights.bold, textTransform: 'uppercase' },
  name: { marginTop: 20, marginHorizontal: 18 },
  centred: { textAlign: 'center' },
  meta: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', marginTop: 6 },
  dot: { marginHorizontal: 7 },
  badges: { marginTop: 20, marginHorizontal: 18 },
  counts: { flexDirection: 'row', justifyContent: 'center', marginTop: 20 },
  count: { minWidth: 110, alignItems: 'center' },
  networks: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', marginTop: 16, marginHorizontal: 18 },
  network: { padding: 6 },
});
