/*
 * Derives the props of a settings list, those of its rows and an icon builder from the current
 * theme. Screens spread the first two, so lists on different pages look alike. `ListComponent` is
 * a plain `View` because the page around it does the scrolling.
 */
import { StyleSheet, View } from 'react-native';
import { Icon, type GlyphName } from '@/ui/icons';
import type { ItemProps, SettingsListProps } from '@/ui/settingsList';
import { useLook } from '@/ui/theme/look';

/** How a `SettingsList` and its rows look inside a `ScrollingPage`. */
export const useListLook = () => {
  const { global, colors } = useLook();
  const listProps = {
    ListComponent: View,
    colors,
    backgroundColor: colors.bodyFrontBg,
    borderColor: colors.borderColor,
    defaultItemSize: 52,
    defaultTitleStyle: global.settingsItemTitle,
    listStyle: [global.tabLinksContainer, styles.group],
  } satisfies SettingsListProps;
  const itemProps = {
    titleInfoStyle: global.settingsTitleInfo,
    arrowTint: colors.textIconColor,
  } satisfies Partial<ItemProps>;
  // Rows without a tint of their own get the text colour.
  const iconOf = (name: GlyphName, tintColor = colors.textColor) => (
    <Icon fontIconName={name} weight={400} size={24} tintColor={tintColor} />
  );
  return { listProps, itemProps, iconOf };
};

const styles = StyleSheet.create({ group: { marginBottom: 20 } });
