/*
 * Draws an icon, a title and a text, each of the two texts only if it isn't empty. The words come
 * from the caller, or from a fixed offline message.
 */
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { Icon, type IconRecord, type IconStyle } from '../icons';
import { GUTTER } from '../theme';
import { useLook, type Look } from '../theme/look';

export interface EmptyText {
  title?: string;
  text?: string;
  icon?: IconRecord | null;
  webIcon?: string;
  color?: string;
}

interface Props extends Pick<Look, 'global'> {
  emptyText?: EmptyText;
  style?: StyleProp<ViewStyle>;
  iconStyle?: IconStyle;
  /** Only false counts as offline. */
  online?: boolean;
}

/**
 * Stands outside the component because it needs no translation, unlike the title that goes with
 * it.
 */
const offlineIcon: IconRecord = { fontIconName: 'wifi-slash', weight: 400 };

/** What stands where a list has nothing to show. */
export const EmptyListView = ({ emptyText = {}, style, iconStyle, online, ...look }: Props) => {
  const { t, global } = useLook(look);
  const offline: EmptyText = { title: t('offlineToast:noInternet'), icon: offlineIcon };
  // Being offline replaces the caller's words entirely: its title, text and icon are all dropped.
  const { title, text, icon } = online === false ? offline : emptyText;
  // The icon takes its tint as a prop, so the colour is read out of the theme's style, which may
  // be a nested list or missing.
  const { tintColor } = StyleSheet.flatten(global.emptyIcon as StyleProp<TextStyle & { tintColor?: string }>) ?? {};
  // Only an empty `text` lowers the least height to 225; a missing one, as when offline, keeps
  // 260.
  return (
    <View style={[styles.container, { minHeight: text === '' ? 225 : 260 }, style]}>
      <View style={styles.block}>
        <Icon icon={icon} size={90} styles={[global.emptyIcon, iconStyle] as IconStyle} tintColor={tintColor} />
        {title ? <Text style={[global.emptyTitle, styles.text]}>{title}</Text> : null}
        {text ? <Text style={[global.emptyDesc, styles.text]}>{text}</Text> : null}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  container: { width: '100%', paddingHorizontal: GUTTER, alignItems: 'center', justifyContent: 'flex-end' },
  block: { maxWidth: 320, alignItems: 'center', gap: 8 },
  text: { textAlign: 'center' },
});
