/*
 * Draws one section of the More menu as a settings list: a heading if there is a label, then a row
 * for each entry. A row comes from the entry's own component function where it has one, and
 * otherwise from its title, icon, unread badge and arrow. The section keeps no state of its own: a
 * press hands the entry and its route name back to the caller, which decides what opens.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import type { MenuItem } from '@/api/records';
import { shadeColor } from '@/lib/colors';
import { Icon, MoreIcon } from '@/ui/icons';
import { SettingsList } from '@/ui/settingsList';
import { useTheme } from '@/ui/theme';
import { hasUnreadCount } from '@/ui/tabBar/unread';
import type { MoreSection } from '../menuSettings';
import { TabBarBadge } from '../tabs/TabBarIcon';
import { opensOutside } from './sections';

interface Props {
  section: MoreSection;
  /**
   * Only chooses the arrow here: an entry for which opensOutside holds gets the external-link
   * icon.
   */
  linkHandling?: string;
  onPress: (item: MenuItem, routeName: string) => unknown;
}

/** Entries of the More menu under their heading. */
export const MenuSection = ({ section: { label, screens }, linkHandling, onPress }: Props) => {
  const { global, colors } = useTheme();
  const heading = [global.sectionHeader, styles.heading, { color: shadeColor(colors.headingsColor, 0.7) }];

  // Keys are positions, so when a search drops an entry, those after it take over the earlier
  // keys. An entry's component is called as a plain function without arguments: it gets no
  // onPress, and a hook in it would count as one of MenuSection's.
  const renderEntry = ({ item, routeName }: MoreSection['screens'][number], at: number) => {
    // Custom code may draw an entry in its own way.
    if (item.component) return <Fragment key={at}>{item.component()}</Fragment>;
    return (
      <SettingsList.Item
        key={at}
        title={item.label ?? ''}
        icon={item.icon && <MoreIcon icon={item.icon} style={styles.icon} />}
        rightSideContent={hasUnreadCount(item.object) && <TabBarBadge type={item.object} />}
        hasNavArrow={item.hasNavArrow}
        arrowIcon={
          opensOutside(item, linkHandling) && (
            <Icon fontIconName="external-link" weight={400} size={20} tintColor={colors.descLightTextColor} />
          )
        }
        onPress={() => onPress(item, routeName)}
      />
    );
  };

  return (
    <SettingsList
      ListComponent={View}
      contentContainerStyle={styles.section}
      listStyle={styles.rows}
      backgroundColor={colors.bodyFrontBg}
      borderColor={colors.borderColor}
      defaultItemSize={50}
      defaultTitleStyle={[global.settingsItemTitle, styles.label]}
      colors={colors}
      global={global}
    >
      {label && <SettingsList.Header headerText={label} headerStyle={heading} />}
      {screens.map(renderEntry)}
    </SettingsList>
  );
};

/**
 * The rows need overflow hidden, or their corners would stick out of the rounded ones.
 */
const styles = StyleSheet.create({
  section: { marginTop: 30 },
  heading: { marginBottom: 8, marginStart: 4 },
  rows: { borderRadius: 10, overflow: 'hidden' },
  label: { paddingVertical: 6 },
  icon: { width: 24, height: 24 },
});
