/*
 * Draws one sub-site as a radio button with its name and a circle icon. The row keeps no state:
 * the screen says whether it is chosen and gets the press through onPress.
 */
import { Pressable, StyleSheet, Text } from 'react-native';
import type { Site } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { Icon } from '@/ui/icons';
import { FontWeights, GUTTER, type GlobalStyles } from '@/ui/theme';

/** How the rows of one screen look. */
export interface RowLook {
  global: GlobalStyles;
  textColor?: string;
  chosenTint?: string;
  /**
   * For the circle while the row isn't chosen.
   */
  otherTint?: string;
  /**
   * Left out, the row has no fill.
   */
  backgroundColor?: string;
}

interface Props extends RowLook {
  site: Site;
  isChosen: boolean;
  onPress: () => void;
}

export const SiteRow = ({ site, isChosen, onPress, ...look }: Props) => (
  <Pressable
    role="radio"
    aria-checked={isChosen}
    onPress={onPress}
    style={[styles.row, { backgroundColor: look.backgroundColor }]}
  >
    <Text
      numberOfLines={2}
      style={[look.global.text, styles.name, { color: look.textColor }, isChosen && styles.chosen]}
    >
      {titleTrim(site.blogname)}
    </Text>
    <Icon
      icon={{ fontIconName: 'circle', weight: isChosen ? 100 : 400 }}
      tintColor={isChosen ? look.chosenTint : look.otherTint}
      size={24}
    />
  </Pressable>
);

/**
 * Of the 56 points at least 36 are left for content after the padding; a name on two lines can
 * make the row taller.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 56,
    marginBottom: 8,
    paddingHorizontal: GUTTER,
    paddingVertical: 10,
    borderRadius: 12,
  },
  name: { flex: 1, marginEnd: 15 },
  chosen: { fontWeight: FontWeights.semiBold },
});
