/*
 * Puts a member's profile together: a cover header, and a list of tab links that has the profile
 * card as its own header. The record comes from the store, is turned into a view model, and feeds
 * the actions, the links and the card. One shared value, `scrollY`, is written by the list's
 * scroll handler and handed to the cover and the status bar, so they can follow the list. Without
 * a network the outline takes the place of all this.
 */
import { useEffect, useEffectEvent, useMemo, useRef, type ComponentRef } from 'react';
import { StyleSheet, View, type ScrollView } from 'react-native';
import { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';
import type { MemberRecord } from '@/api/records';
import { MiniController } from '@/content/audio/MiniController';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { isSameId } from '@/lib/id';
import type { ScreenInputs } from '@/navigation';
import { isIos } from '@/platform/os';
import type { NestedListState } from '@/store/lists';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import type { RootState } from '@/store/state';
import { memberToViewModel } from '@/store/viewModels';
import { CoverImageHeader, CoverImageStatusBarController } from '@/ui/cover';
import { useCoverStatusBar } from '@/ui/cover/useCoverStatusBar';
import { useProfileCoverSource, type RemoteImage } from '@/ui/images';
import { BubbleIcon } from '@/ui/labels/BubbleIcon';
import { ModalBgState, ModalScaleView } from '@/ui/modals';
import { getBottomTabBarHeight, isMainNavigator } from '@/ui/tabBar';
import { useTabPress } from '@/ui/tabBar/useTabPress';
import { DEVICE_HEIGHT, FontWeights, HEADERHEIGHT, NAV_HEIGHT, useTheme } from '@/ui/theme';
import { IntercomButton } from '@/ui/widgets';
import { BlockMemberModal } from '../../blocking/components/BlockMemberModal';
import { useBlockMember } from '../../blocking/useBlockMember';
import { userProfileActions } from '../../tabs/actions';
import { TabLinks, type TabLink } from '../../tabs/components/TabLinks';
import { getCurrentUserId, selectUser } from '../../users/selectors';
import { OfflineProfile } from '../components/OfflineProfile';
import { ProfileHeader } from '../components/ProfileHeader';
import { useProfileActions } from '../useProfileActions';
import { useProfileLinks } from '../useProfileLinks';

type Props = ScreenInputs<'ProfileScreen'>;

/**
 * On a height of 800 the share is only 216, so 240 holds; at 926 it is 250. The cover and the card
 * must get the same value, as the card places itself by it.
 */
const COVER_HEIGHT = Math.floor(Math.max(240, DEVICE_HEIGHT / 3.7));
/** From here on the status bar has its usual look, and a profile without a cover shows its title. */
const SCROLL_THRESHOLD = 90;

/**
 * One constant object, so the selector gives the same reference each time while no member is
 * found.
 */
const nobody: MemberRecord = { id: 0 };

/** Of oneself, the session's record is the fuller one. */
const shownMember = (state: RootState, { route }: Props) => {
  const member = selectUser(state, { route }, 'user') ?? nobody;
  const { userObject } = state.user;
  return userObject && isSameId(userObject.id, member.id) ? userObject : member;
};

type WithPhotos = { profilePhotos: { 'my-photos'?: Pick<NestedListState, 'count'> } };

/** Once the photos were listed, their own total is newer than the tab's. */
const TabBadge = ({ link: { id, label, count }, userId }: { link: TabLink; userId: number }) => {
  // The totals are kept by user id as a string. While there is no 'my-photos' entry the result is
  // undefined.
  const photosCount = useAppSelector(({ profilePhotos }: WithPhotos) =>
    profilePhotos['my-photos']?.count.get(String(userId)),
  );
  // A tab is the photos tab by its id, or by its label in lower case when it has no id. With a
  // count of 12 and a listed total of 9 the badge says 9; a tab without a count keeps none,
  // whatever the total.
  const text = count && (((id ?? label.toLowerCase()) === 'photos' && photosCount) || count);
  return <BubbleIcon text={text} containerStyle={styles.badge} textStyle={styles.badgeText} />;
};

const Profile = ({ record, navigation, route }: Props & { record: MemberRecord }) => {
  const { colors } = useTheme();
  const { customHeaderBackground, HeaderRightComponent } = getExternalCodeSetup().profileScreenHooksApi;
  const isOwnAccount = useAppSelector((state) => isSameId(getCurrentUserId(state), record.id));
  const isBehindCard = useAppSelector(({ cardModal }) => cardModal.action === ModalBgState.open);
  // Rebuilt only when the record or the ownership changes, so other renders pass the same object
  // on.
  const user = useMemo(() => memberToViewModel(record, undefined, isOwnAccount), [record, isOwnAccount]);
  const { openBlockModal, sheet } = useBlockMember(record.id);
  const actions = useProfileActions({ record, user, navigation, openBlockModal });
  const { tabsList, profileTabsLoading } = useProfileLinks(record, isOwnAccount, navigation);
  const renderTabBadge = (link: TabLink) => <TabBadge link={link} userId={record.id} />;

  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  // `TabLinks` receives the same ref, so a press on the tab scrolls the profile back to its top.
  useTabPress(() => list.current?.scrollTo({ y: 0, animated: true }));
  const scrollY = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => {
    scrollY.value = contentOffset.y;
  });
  const setStatusBarStyle = useCoverStatusBar(scrollY, SCROLL_THRESHOLD + HEADERHEIGHT + NAV_HEIGHT);

  const ownCover = useProfileCoverSource(record);
  // Custom code's background wins over the member's cover. With neither, the header gets
  // `SCROLL_THRESHOLD` as its scroll range.
  const cover = (customHeaderBackground as RemoteImage | number | undefined) ?? ownCover;
  // A bundled image is a number and has no address. The address is also the controller's key, so
  // another cover mounts a new controller instead of reusing the old one.
  const coverAddress = (typeof cover === 'object' && cover.uri) || undefined;
  return (
    <View style={styles.screen}>
      <CoverImageStatusBarController
        key={coverAddress}
        image={coverAddress}
        backgroundColor={colors.coverImageBg}
        onSetStatusStyle={setStatusBarStyle}
      />
      <IntercomButton />
      <ModalScaleView
        modalState={isBehindCard ? ModalBgState.open : ModalBgState.closed}
        style={{ backgroundColor: colors.bodyBg }}
      >
        <CoverImageHeader
          title={user.fullname}
          source={cover}
          backgroundColor={colors.coverImageBg}
          height={COVER_HEIGHT}
          scrollRange={cover ? undefined : SCROLL_THRESHOLD}
          y={scrollY}
          navigation={navigation}
          renderHeaderRight={HeaderRightComponent && (() => <HookComponent Custom={HeaderRightComponent} />)}
        />
        <TabLinks
          ref={list}
          links={tabsList}
          loading={profileTabsLoading}
          topSeparator={false}
          onScroll={onScroll}
          scrollViewProps={{ style: styles.screen }}
          ListHeaderComponent={
            <ProfileHeader user={user} filteredActions={actions} isOwnAccount={isOwnAccount} height={COVER_HEIGHT} />
          }
          renderTitleInfo={renderTabBadge}
        />
        {isIos && isMainNavigator(route) && <View style={{ height: getBottomTabBarHeight() }} />}
      </ModalScaleView>
      <MiniController />
      {!isOwnAccount && <BlockMemberModal {...sheet} />}
    </View>
  );
};

/** One member: their cover, their card, and the tabs of their profile as rows. */
export default function ProfileScreen(props: Props) {
  const record = useAppSelector((state) => shownMember(state, props));
  const { userProfileWillUnmount } = useActions(userProfileActions);
  // An effect event sees the latest record, so the action gets the member as last shown and not as
  // first rendered.
  const close = useEffectEvent(() => void userProfileWillUnmount(record));
  // The empty list ties the cleanup to the unmount and not to each new record. Inside `Profile` it
  // would also run when the network goes, as that swaps `Profile` for the outline while the screen
  // stays open.
  useEffect(() => () => close(), []);
  return useOnline() ? <Profile {...props} record={record} /> : <OfflineProfile navigation={props.navigation} />;
}

/**
 * The automatic start margin takes up the free space before the badge and so pushes it to the end
 * of its row.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  badge: { marginStart: 'auto' },
  badgeText: { fontWeight: FontWeights.bold },
});
