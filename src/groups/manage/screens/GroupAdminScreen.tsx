/*
 * Builds the menu from the table of sections, narrowed to the admin tabs that the store holds for
 * the group, and opens the chosen section with the group's id and a copy of its record. The large
 * title lies over the list instead of in it, and moves with it through one shared value: the
 * list's scroll handler writes it, and the title and the header read it. An extension hook may
 * change the links before they are shown.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedScrollHandler, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { getExternalCodeSetup } from '@/hooks';
import { builtKey } from '@/i18n';
import { encodeEnt, titleTrim } from '@/lib/text';
import { TabLinks } from '@/members/tabs/components/TabLinks';
import { openScreen, unlistedRoute, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { backButtonProfile } from '@/ui/buttons/backButton';
import { AnimatedScreenHeader, LargeTitleHeader, type HeaderProps } from '@/ui/header';
import { FontManager, FontWeights, GUTTER, NAV_HEIGHT } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { getGroup } from '../../cache/selectors';
import { getAdminTabs } from '../../group/selectors';
import { isDescribedBySite, mapIcon, menuSections, offered, sections, titleOf, type SectionName } from '../sections';
import { useCourseLabels } from '../wizard';

/** The menu "Manage": the sections that the site offers the group's organizers. */
export default function GroupAdminScreen({ route, navigation }: ScreenInputs<'GroupAdmin'>) {
  // Without params the id falls back to 0, so the selectors still get a number.
  const { groupId = 0 } = route.params ?? {};
  const { t, global, colors } = useLook();
  const record = useAppSelector((state) => getGroup(state, groupId));
  const adminTabs = useAppSelector((state) => getAdminTabs(state, groupId));
  const labels = useCourseLabels();
  const name = titleTrim(encodeEnt(record?.name));

  const open = (section: SectionName) => {
    // Several of these sections share a route: 'forum' and 'courses' both open
    // GroupManageSettingsForm, which learns from nav which one to load. For other sections this is
    // false, and spreading false adds nothing to the params.
    const form = isDescribedBySite(section) && { screenTitle: titleOf(section, labels), nav: section };
    // The prepared name must come after the spread, or the record's raw name would overwrite it.
    const params = { groupId, group: { ...record, name, title: name }, ...form };
    openScreen(navigation, unlistedRoute(sections[section].route), params, `${sections[section].route}${groupId}`);
  };
  // The links keep the order of menuSections, whatever the order of the site's tabs.
  const links = offered(menuSections, adminTabs).map((section) => ({
    icon: mapIcon(section),
    label: t(builtKey(titleOf(section, labels))),
    onPress: () => open(section),
  }));

  const scrollY = useSharedValue(0);
  // Reanimated runs this on the UI thread, so the title follows the finger without a render.
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => {
    scrollY.value = contentOffset.y;
  });
  // Scrolled by 40, the title moves up by 40 and keeps pace with the links. Pulled down past the
  // top the offset is negative, say -30, and the title stays at 0 instead of sinking.
  const rising = useAnimatedStyle(() => ({ transform: [{ translateY: -Math.max(0, scrollY.value) }] }));
  // Serves twice: as the height of the title's box and as the list's top padding, so that the
  // first link starts right below the title. The two must stay equal.
  const height = NAV_HEIGHT + FontManager.applyFontHeightAdjustment(69, 'appHeaderTitle', 1.1);
  const headerProps: HeaderProps = {
    getHeaderLeft: (room) => backButtonProfile({ navigation, global, name, ...room }),
  };

  return (
    <View style={styles.screen}>
      <TabLinks
        links={getExternalCodeSetup().socialGroupSingleApi.manageGroupTabFilter(links)}
        topSeparator={false}
        listItemTextStyle={styles.link}
        contentContainerStyle={{ paddingTop: height }}
        onScroll={onScroll}
      />
      <Animated.View
        pointerEvents="none"
        style={[styles.title, global.bottomBorder, { height, backgroundColor: colors.headerBg }, rising]}
      >
        <LargeTitleHeader title={t('group:manage')} scrollY={scrollY} />
      </Animated.View>
      <AnimatedScreenHeader screenTitle="group:manage" {...{ navigation, headerProps, scrollY }} />
    </View>
  );
}

/**
 * The title's box is out of the layout and takes no room of its own. Its text sits at the bottom
 * edge, below the part that the navigation bar covers.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  link: { fontWeight: FontWeights.medium },
  title: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    justifyContent: 'flex-end',
    paddingHorizontal: GUTTER,
    paddingBottom: 12,
  },
});
