/*
 * Draws the card at the top of a profile, with the name, the handle, the action buttons and an
 * avatar across its upper edge. The parts go through `HookComponent`, which gets a replacement
 * from the external code's slots and, for some parts, a default from here. The sizes depend on one
 * another: the cover's height and `OVERLAP` place the card, and the frame's size places the avatar
 * and sets the padding under it.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { formatDate } from '@/lib/dates';
import { displayUserName } from '@/lib/text';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { MemberViewModel } from '@/store/viewModels';
import { ActionButtonsRow, RoundIconButton, type RoundIconButtonProps } from '@/ui/actionRow';
import type { ActionButtonSpec } from '@/ui/actionSheet';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { DEVICE_WIDTH, GUTTER, WHITE_COLOR, type GlobalStyles } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { roundCrop } from '../../photo/components/PhotoPicker';
import { ProfileAvatarWithOptions } from '../../photo/components/ProfileAvatarWithOptions';

/**
 * On a width of 400 the avatar is 124 and its frame 132; from about 452 on the limit of 140 holds,
 * with a frame of 148.
 */
const AVATAR_SIZE = Math.min(0.31 * DEVICE_WIDTH, 140);
const FRAME_SIZE = AVATAR_SIZE + 8;
/** How much of the cover lies behind the card. */
const OVERLAP = 50;

interface Detail {
  user: MemberViewModel;
  global: GlobalStyles;
}

const FullName = ({ user, global }: Detail) => (
  <Text role="heading" numberOfLines={3} style={[global.textHeaderTitle, styles.centred]}>
    {user.fullname}
  </Text>
);

/**
 * Nothing is drawn when custom code hides handles or the member has no `nicename`.
 */
const Handle = ({ user, global, hideHandle }: Detail & { hideHandle: boolean }) =>
  hideHandle || !user.nicename ? null : (
    <Text style={[global.textHeaderMeta, styles.centred, styles.handle]}>{displayUserName(user.nicename)}</Text>
  );

/**
 * The size and the round crop follow the spread, so props handed in can't override them.
 */
const UserAvatar = (props: Pick<Props, 'user' | 'isOwnAccount'>) => (
  <ProfileAvatarWithOptions {...props} size={AVATAR_SIZE} imagePickerProps={roundCrop} />
);

const Wrapper = ({ styles: { wrapper }, children }: { styles: { wrapper: ViewStyle }; children?: ReactNode }) => (
  <View style={wrapper}>{children}</View>
);

/**
 * Takes its place from `styles.container` and ignores the other measures passed along with it,
 * which only a custom container can use.
 */
const AvatarFrame = ({
  styles: { container },
  children,
}: {
  styles: { container: ViewStyle };
  children?: ReactNode;
}) => <View style={container}>{children}</View>;

const ActionButton = (props: RoundIconButtonProps) => (
  <HookComponent
    Default={RoundIconButton}
    Custom={getExternalCodeSetup().profileScreenHooksApi.ActionButton}
    {...props}
  />
);

const moreButton = { label: 'common:more', icon: { fontIconName: 'ellipsis-h', weight: 100 } } as const;

/**
 * Asks for a row of at most four buttons. `look` and `ground` go to both the row and the button
 * for the rest, so that the two match.
 */
const Actions = ({ user, buttons }: { user: MemberViewModel; buttons: ActionButtonSpec[] }) => {
  const { colors } = useLook();
  const look = { color: colors.textColor, withLabel: true };
  const ground = { backgroundColor: colors.bodyBg };
  return (
    <View style={styles.actions}>
      <GuestAuthWrapper>
        <ActionButtonsRow
          {...look}
          object={user}
          actionButtons={buttons}
          maxButtons={4}
          highlightFirst
          textStyle={{ color: colors.textColor }}
          buttonStyle={ground}
          containerStyle={styles.row}
          BottomSheetButton={ActionButton}
          renderButton={() => <ActionButton {...look} button={moreButton} style={ground} />}
          bottomSheetHeaderProps={{ id: user.id, title: user.fullname, avatarSource: { uri: user.avatarUrl } }}
        />
      </GuestAuthWrapper>
    </View>
  );
};

interface Props {
  user: MemberViewModel;
  /**
   * Custom code may still change this list, and an empty result leaves out the whole row.
   */
  filteredActions: ActionButtonSpec[];
  isOwnAccount: boolean;
  /** Of the cover. */
  height: number;
  style?: StyleProp<ViewStyle>;
}

/** The card at the top of a profile. Custom code may replace each of its parts. */
export const ProfileHeader = ({ user, filteredActions, isOwnAccount, height, style }: Props) => {
  const { t, global, colors } = useLook();
  const language = useAppSelector(({ config }) => config.language);
  const topicLoading = useAppSelector(({ userProfile }) => userProfile.topicLoading);
  const slots = getExternalCodeSetup().profileScreenHooksApi;
  // Read at the first render only, so a later change of the slot doesn't reach a header that is
  // already mounted.
  const [hideHandle] = useState(slots.hideHandle);
  // Everything below uses this list and not `filteredActions`, so the padding and the row agree on
  // whether there are buttons.
  const buttons = slots.profileHeaderButtonsFilter(filteredActions);

  // With buttons, the row brings its own space of 12 below; without them the card needs 30 of its
  // own.
  const wrapper = { ...styles.panel, backgroundColor: colors.bodyFrontBg, paddingBottom: buttons.length ? 0 : 30 };
  // Centres the avatar on the card's upper edge. With a height of 240 and a frame of 148 the card
  // starts at 240 - 50 = 190 and the frame at 190 - 74 = 116, so the frame ends at 264.
  const container = { ...styles.frame, top: height - OVERLAP - FRAME_SIZE / 2 };
  const frame = { container, avatarContainerSize: FRAME_SIZE, headerTopOffset: OVERLAP, height };
  const detail = { user, global, isUserProfile: true };
  return (
    <View style={[styles.outer, { paddingTop: height - OVERLAP }, style]}>
      <View style={[global.shadow, styles.card]}>
        <HookComponent Default={Wrapper} Custom={slots.ProfileHeaderWrapper} styles={{ wrapper }}>
          <HookComponent Custom={slots.BeforeDetailsComponent} user={user} />
          <HookComponent
            Default={FullName}
            Custom={slots.UserFullNameComponent}
            {...detail}
            topicLoading={topicLoading}
          />
          <HookComponent Custom={slots.UserTypeComponent} {...detail} />
          <HookComponent Default={Handle} Custom={slots.UserHandleComponent} {...detail} hideHandle={hideHandle} />
          <HookComponent
            Custom={slots.UserRegisteredComponent}
            {...detail}
            t={t}
            formatDateFunc={formatDate(language, false, 'LL')}
          />
          <HookComponent Custom={slots.AfterDetailsComponent} user={user} />
          <HookComponent Custom={slots.UserFollowingComponent} {...detail} colors={colors} t={t} />
          {buttons.length > 0 && <Actions user={user} buttons={buttons} />}
        </HookComponent>
      </View>
      <HookComponent Default={AvatarFrame} Custom={slots.UserAvatarContainer} styles={frame}>
        <HookComponent Default={UserAvatar} Custom={slots.UserAvatar} {...detail} isOwnAccount={isOwnAccount} t={t} />
      </HookComponent>
      <HookComponent Custom={slots.AfterProfileHeader} user={user} />
    </View>
  );
};

/**
 * The panel's top padding is the half of the frame that hangs into the card plus 10, or 84 for a
 * frame of 148. The frame is absolute and takes no room of its own, so without that padding the
 * avatar would cover the name.
 */
const styles = StyleSheet.create({
  outer: { alignItems: 'center' },
  card: { alignSelf: 'stretch', marginHorizontal: GUTTER, borderRadius: 14 },
  panel: { alignItems: 'center', borderRadius: 14, paddingTop: FRAME_SIZE / 2 + 10, paddingHorizontal: 8 },
  centred: { textAlign: 'center' },
  handle: { marginTop: 4 },
  // A label may take two lines.
  actions: { alignSelf: 'stretch', marginTop: 30, minHeight: 93, paddingBottom: 12 },
  row: { justifyContent: 'space-evenly', alignItems: 'flex-start' },
  frame: {
    position: 'absolute',
    zIndex: 1,
    width: FRAME_SIZE,
    height: FRAME_SIZE,
    borderRadius: FRAME_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: WHITE_COLOR,
  },
});
