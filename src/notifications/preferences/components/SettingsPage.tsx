/*
 * Provides the frame for notification settings: a scrolling page that can be pulled to refresh,
 * and sections of rows to put inside it. The page does the scrolling, and a section lays its rows
 * out in a plain `View`. Both take their colours from the theme.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppRefreshControl } from '@/ui/lists';
import { SettingsList, type ItemProps } from '@/ui/settingsList';
import { correctBottomSafeArea, GUTTER, useTheme } from '@/ui/theme';

interface PageProps {
  refreshing: boolean;
  /**
   * Whatever isn't `children` is spread onto the refresh control, so a prop added to this
   * interface ends up there too unless it is taken out first.
   */
  onRefresh?: () => unknown;
  children: ReactNode;
}

/** The scrolling page of both kinds of notification settings. */
export const SettingsPage = ({ children, ...refresh }: PageProps) => {
  const { global, colors } = useTheme();
  // Stands after `styles.page` in the style array and so replaces the bottom part of its padding,
  // which keeps the last row clear of the phone's bottom edge.
  const paddingBottom = correctBottomSafeArea(useSafeAreaInsets().bottom) + GUTTER;
  return (
    <ScrollView
      style={global.settingsPage}
      contentContainerStyle={[styles.page, { paddingBottom }]}
      refreshControl={<AppRefreshControl {...refresh} tintColor={colors.textIconColor} />}
    >
      {children}
    </ScrollView>
  );
};

/** Rows under a heading. Without rows there is no heading either. */
export const SettingsSection = ({ title, rows }: { title?: string; rows: ItemProps[] }) => {
  // A row is spread after `hasNavArrow`, so it can still ask for an arrow.
  const { global, colors } = useTheme();
  if (rows.length === 0) return null;
  return (
    <SettingsList
      ListComponent={View}
      colors={colors}
      borderColor={colors.borderColor}
      backgroundColor={colors.bodyFrontBg}
      defaultTitleStyle={global.settingsItemTitle}
      listStyle={global.tabLinksContainer}
    >
      {title ? (
        <SettingsList.Header headerText={title.toUpperCase()} headerStyle={[global.sectionHeader, styles.heading]} />
      ) : null}
      {rows.map((row, at) => (
        <SettingsList.Item key={at} hasNavArrow={false} {...row} />
      ))}
    </SettingsList>
  );
};

const styles = StyleSheet.create({
  page: { padding: GUTTER, gap: 20 },
  heading: { marginStart: 15, marginBottom: 8 },
});
