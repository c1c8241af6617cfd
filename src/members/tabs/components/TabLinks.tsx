/*
 * Turns an array of links into rows of a `SettingsList` inside an animated scroll view. Each link
 * supplies its row's title, icon, spinner and press handler, and the caller may add something
 * after the title through `renderTitleInfo`. Icons go through `HookComponent`, so custom code can
 * supply a component for them. Props that aren't taken out here pass on to the list.
 */
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Count } from '@/api/records';
import { getHookApiByName, HookComponent } from '@/hooks';
import { Icon, type IconRecord } from '@/ui/icons';
import { SettingsList, type SettingsListProps } from '@/ui/settingsList';
import { correctBottomSafeArea } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { TabIcon } from '../tabs';

export interface TabLink {
  id?: string;
  icon?: IconRecord | TabIcon;
  label: string;
  /**
   * Not drawn here: it shows only if `renderTitleInfo` draws it.
   */
  count?: Count;
  onPress?: () => unknown;
  /** A spinner shows, and presses are dropped. */
  loading?: boolean;
}

export interface TabLinksProps extends Omit<SettingsListProps, 'children'> {
  links: readonly TabLink[];
  topSeparator?: boolean;
  /** Draws what stands after a row's title, such as its count. */
  renderTitleInfo?: (link: TabLink) => ReactNode;
  listItemTextStyle?: StyleProp<TextStyle>;
  /** A plain handler, or an animated one. */
  onScroll?: ComponentProps<typeof Animated.ScrollView>['onScroll'];
}

const ICON_SIZE = 28;

/**
 * A missing, undefined or zero size gives 28, so an icon with `size: 24` draws at 24 and a tab
 * icon made without a size at 28.
 */
const sizeOf = (icon: TabLink['icon']) => (typeof icon === 'object' && 'size' in icon && icon.size) || ICON_SIZE;

/** A menu of rows that lead to other screens: the tabs of a profile, the parts of a group's settings. */
export const TabLinks = (props: TabLinksProps) => {
  const { links, topSeparator = true, renderTitleInfo, listItemTextStyle, onScroll, ...list } = props;
  const { global, colors } = useLook(props);
  const bottom = correctBottomSafeArea(useSafeAreaInsets().bottom);
  // The caller's `scrollViewProps` come last and may replace any of these, `onScroll` included.
  const scrollViewProps = {
    scrollEventThrottle: 16,
    onScroll,
    showsVerticalScrollIndicator: false,
    style: global.settingsPage,
    ...list.scrollViewProps,
  };

  const renderIcon = (icon: TabLink['icon']) => (
    <HookComponent
      Default={Icon}
      Custom={getHookApiByName(list.hookApi)?.TabIcon}
      icon={icon}
      size={sizeOf(icon)}
      tintColor={colors.textColor}
      styles={styles.icon}
    />
  );

  // Props before `{...list}` are defaults that the caller can replace, while those after it win
  // over what was passed. The bottom padding is the top padding plus the safe area: with `bottom`
  // at 34, 20 + 34 = 54. The index in a row's key keeps two links with the same label apart.
  return (
    <SettingsList
      ListComponent={Animated.ScrollView}
      backgroundColor={colors.bodyFrontBg}
      borderColor={colors.borderColor}
      defaultItemSize={52}
      listStyle={[styles.rows, topSeparator && styles.separated]}
      {...list}
      global={global}
      colors={colors}
      scrollViewProps={scrollViewProps as SettingsListProps['scrollViewProps']}
      contentContainerStyle={[
        styles.content,
        { paddingBottom: styles.content.paddingTop + bottom },
        list.contentContainerStyle,
      ]}
    >
      {links.map((link, at) => (
        <SettingsList.Item
          key={`${link.label}${at}`}
          icon={link.icon && renderIcon(link.icon)}
          title={link.label}
          titleStyle={[global.settingsItemTitle, { color: colors.textColor }, listItemTextStyle]}
          titleInfoComponent={renderTitleInfo?.(link)}
          arrowTint={colors.textIconColor}
          loading={link.loading}
          onPress={link.onPress}
        />
      ))}
    </SettingsList>
  );
};

/**
 * `content.paddingTop` is also read as a number in the component, so it must stay one.
 */
const styles = StyleSheet.create({
  content: { paddingTop: 20 },
  rows: { borderBottomWidth: StyleSheet.hairlineWidth },
  separated: { borderTopWidth: StyleSheet.hairlineWidth },
  // Smaller glyphs take the same room, so that all titles stand in line.
  icon: { width: ICON_SIZE, height: ICON_SIZE, lineHeight: ICON_SIZE, textAlign: 'center' },
});
