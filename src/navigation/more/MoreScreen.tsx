/*
 * Shows the More menu: the member's own row, the sections of entries and animated headers with a
 * search. MoreScreen gathers values from the store and the press handlers, holds the search term
 * and filters the sections by it. It hands all of this to HookComponent, together with the
 * built-in Menu and the renderer of custom code. Menu lets custom code change the filtered
 * sections once more before it draws them, and takes its insets, scroll handlers and header motion
 * from useMoreScroll.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useDispatch } from 'react-redux';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useTranslation } from '@/i18n';
import { Features, getAppSharing, isFeatureEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { memberToViewModel } from '@/store/viewModels';
import { isColorDark } from '@/lib/colors';
import { getFeatureParts } from '@/ui/featureParts';
import { AnimatedScreenHeader, LargeTitleHeader, ListHeader } from '@/ui/header';
import { EmptyListView } from '@/ui/lists/EmptyListView';
import { getTabBarAvoidingStyle } from '@/ui/device/scrolling';
import { DEVICE_HEIGHT, GUTTER, NAV_HEIGHT } from '@/ui/theme';
import { useKeyboard } from '@/ui/device/useKeyboard';
import { withDefaultProfileImageSettings } from '@/ui/images';
import { IntercomButton } from '@/ui/widgets/IntercomButton';
import type { MoreSection } from '../menuSettings';
import { selectFeatureTest } from '../root/inputs';
import type { ScreenInputs } from '../screens/screenOptions';
import { useScreenProps } from '../screens/screenProps';
import { getParam } from '../screens/withNavigation';
import { MenuSection } from './MenuSection';
import { ProfileItem, profileItemStyles } from './ProfileItem';
import { searchSections } from './sections';
import { getItemHandler, useItemPress } from './useItemPress';
import { useMoreScroll, type MoreMeasures } from './useMoreScroll';

/**
 * What a caller passes wins over the values from the store, since MoreScreen spreads these props
 * after them.
 */
interface Props extends ScreenInputs, MoreMeasures {
  screenTitle?: string;
  showSearch?: boolean;
  /**
   * Takes away the search too, as it is part of that header.
   */
  hideNavigationHeader?: boolean;
  hideScrollHeader?: boolean;
}

/** All that the menu is drawn from and opened with. A menu of custom code gets the same. */
const useInputs = (navigation: ScreenInputs['navigation']) => ({
  ...useScreenProps(['global', 'colors', 'config', 'auth', 'online']),
  ...useItemPress(navigation),
  t: useTranslation('more').t,
  isFeatureEnabled: useAppSelector(selectFeatureTest),
  settings: useAppSelector((state) => state.settings.settings),
  menuSettings: useAppSelector((state) => state.menuSettings),
  userObject: useAppSelector((state) => state.user.userObject),
  appSharing: useAppSelector(getAppSharing),
  isAppSharingEnabled: useAppSelector((state) => isFeatureEnabled(state)(Features.SHAREAPPLINK)),
});

/**
 * The props once MoreScreen has filled the gaps, so the title and showSearch are no longer
 * optional.
 */
interface MenuProps extends Props, ReturnType<typeof useInputs> {
  screenTitle: string;
  showSearch: boolean;
  /**
   * Already filtered by searchTerm, so a menu that draws these doesn't have to search again.
   */
  sections: MoreSection[];
  user: ReturnType<typeof memberToViewModel>;
  searchTerm: string;
  setSearchTerm: (term: string) => void;
}

/** A row of custom code chooses the member's picture by these settings. */
const ProfileSlot = withDefaultProfileImageSettings(HookComponent);

/** The entries under the member's own row, with a search above them. */
const Menu = ({ navigation, route, sections, user, searchTerm, setSearchTerm, ...props }: MenuProps) => {
  const { t, global, colors, online, toUserBasedOnSettings, attemptDeepLink, screenTitle: title } = props;
  const dispatch = useDispatch();
  const { keyboardShown, keyboardHeight } = useKeyboard();
  // The search part is spread into ListHeader, and its searchToggled also disables the
  // AnimatedScreenHeader. The rest moves the list and the headers.
  const { search, ...scroll } = useMoreScroll(props);

  const { moreScreenApi, screenHooksApi, profileScreenHooksApi } = getExternalCodeSetup();
  // Custom code gets the sections after the search, so an entry that it adds shows whatever the
  // search term is. This runs at each render of Menu, so it should be quick and change nothing by
  // itself. The empty view goes by this result, not by the sections that came in.
  const shown = moreScreenApi.tabsList(
    sections,
    dispatch,
    navigation,
    toUserBasedOnSettings,
    attemptDeepLink,
    props.auth,
  );
  // The header is positioned absolutely and takes no room in the layout, so the space above the
  // first row has to come from padding. The minimum height keeps the content as high as the device
  // even when a search leaves a single entry.
  const content = { paddingTop: scroll.contentInsetTop, minHeight: DEVICE_HEIGHT, paddingHorizontal: GUTTER };
  const { MiniController } = getFeatureParts();

  // Later siblings are drawn over earlier ones, so both headers have to come after the list that
  // scrolls beneath them. With taps persisting when handled, a tap on an entry during a search
  // opens it at once, where it would otherwise only close the keyboard.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyBg }]}>
      <IntercomButton />
      <View style={[styles.screen, { paddingTop: scroll.containerPaddingTop }]}>
        <Animated.ScrollView
          {...scroll.scrollProps}
          {...getTabBarAvoidingStyle(route, content, keyboardShown, keyboardHeight)}
          keyboardShouldPersistTaps="handled"
          style={scroll.listMotion}
        >
          <ProfileSlot
            Default={ProfileItem}
            Custom={moreScreenApi.MoreScreenProfileItem}
            user={user}
            colors={colors}
            global={global}
            styles={profileItemStyles}
            navigation={navigation}
            settings={props.settings}
            hideHandle={profileScreenHooksApi.hideHandle}
            showProfile={screenHooksApi.moreScreenShowProfile}
            navigateToUserProfile={() => toUserBasedOnSettings(undefined, props.userObject)}
          />
          {shown.map((section, at) => (
            <MenuSection
              key={section.label ?? at}
              section={section}
              linkHandling={props.linkHandling}
              onPress={props.pressItem}
            />
          ))}
          {shown.length === 0 && (
            <EmptyListView
              global={global}
              online={online}
              emptyText={{
                title: t('empty:moreScreenTitle'),
                text: t('empty:moreScreenText'),
                icon: { fontIconName: 'search-times', weight: 300 },
              }}
            />
          )}
          <View style={styles.end} />
        </Animated.ScrollView>
      </View>
      {!props.hideNavigationHeader && (
        <Animated.View style={[global.iosFilterHeader, global.bottomBorder, styles.header, scroll.headerMotion]}>
          <ListHeader
            {...search}
            searchTerm={searchTerm}
            setSearchTerm={setSearchTerm}
            showSearch={props.showSearch}
            scrollY={scroll.searchY}
            headerDefaultHeight={scroll.titleHeight}
            lightStyle={isColorDark(colors.headerBg)}
            Title={<LargeTitleHeader title={title} scrollY={scroll.scrollY} style={styles.title} />}
          />
        </Animated.View>
      )}
      <MiniController />
      {!props.hideScrollHeader && (
        <AnimatedScreenHeader
          navigation={navigation}
          screenTitle={title}
          scrollY={scroll.scrollY}
          disabled={search.searchToggled}
          loadingDeepLink={Boolean(props.loadingDeepLink)}
        />
      )}
    </View>
  );
};

/** Everything of the site's menu that has no tab of its own. */
export const MoreScreen = (props: Props) => {
  const { navigation, route } = props;
  const inputs = useInputs(navigation);
  // Held here and not in Menu, so that a menu of custom code gets the same term and setter.
  const [searchTerm, setSearchTerm] = useState('');
  // A route whose item brings sections shows those, and otherwise the store's are shown. An empty
  // list that the route brings still counts, since ?? passes over only null and undefined.
  const all: MoreSection[] = getParam('item', route)?.data?.sections ?? inputs.menuSettings.moreNavSections;
  // Each search starts from the full list, so a shorter term can bring back entries that a longer
  // one dropped.
  const sections = useMemo(() => searchSections(all, searchTerm), [all, searchTerm]);
  const member = inputs.userObject;
  const user = useMemo(() => memberToViewModel(member as Parameters<typeof memberToViewModel>[0]), [member]);

  // The order of the props matters. Those before the caller's are defaults, which the caller may
  // replace, even with an explicit undefined. Those after them are settled here: showSearch left
  // out becomes true while a false stays false, and sections, user and the search term can't be
  // passed in from outside.
  return (
    <HookComponent
      {...inputs}
      hideNavigationHeader={false}
      hideScrollHeader={false}
      containerPaddingTop={NAV_HEIGHT}
      {...props}
      screenTitle={props.screenTitle ?? inputs.t('more:headerTitle')}
      showSearch={props.showSearch ?? true}
      Default={Menu}
      Custom={getExternalCodeSetup().screenHooksApi.customMoreScreenRenderer}
      onMenuItemPress={getItemHandler()}
      sections={sections}
      user={user}
      searchTerm={searchTerm}
      setSearchTerm={setSearchTerm}
    />
  );
};
// The screen draws its own headers, so the navigator's would be one too many.
MoreScreen.options = { headerShown: false };

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  header: { position: 'absolute', top: 0, left: 0, right: 0 },
  title: { paddingBottom: 10 },
  end: { height: 30 },
});
