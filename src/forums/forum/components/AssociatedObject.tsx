/*
 * Shows a pressable strip that names a forum's group and leads to it. AssociatedObject picks
 * between the default banner and a component from custom code, and passes the same props to
 * either. Neither knows about navigation: the header supplies the callback along with the finished
 * texts and the theme.
 */
import { useState } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { Icon } from '@/ui/icons';
import { AppImage } from '@/ui/images';
import type { Look } from '@/ui/theme/look';
import { FontWeights, GUTTER } from '@/ui/theme';

/**
 * Required makes the parts of the look mandatory, so the banner can read colors and global without
 * checks.
 */
interface Props extends Required<Look> {
  subtitle: string;
  /**
   * May be missing, in which case the banner keeps its second line of text but leaves it empty.
   */
  name?: string;
  /** The picture's size. */
  uri?: string;
  /**
   * Called on a press of the strip. Its result is ignored.
   */
  navigate: () => unknown;
}

export const AssociatedGroupBanner = ({ subtitle, name, uri, navigate, colors, global }: Props) => (
  <TouchableOpacity
    role="link"
    activeOpacity={0.6}
    onPress={navigate}
    style={[styles.strip, { borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg }]}
  >
    <AppImage source={{ uri }} style={styles.picture} />
    <View style={styles.texts}>
      <Text style={global.itemFooterMeta}>{subtitle}</Text>
      <Text numberOfLines={1} style={[global.text, { fontWeight: FontWeights.medium }]}>
        {name}
      </Text>
    </View>
    <Icon fontIconName="u-turn-left" weight={400} size={20} tintColor={colors.textIconColor} />
  </TouchableOpacity>
);

/** Leads to the group that a forum belongs to. */
export const AssociatedObject = (props: Props) => {
  // Read once, on the first render, so the component type stays the same while the strip is
  // mounted. The arrow function is needed: given a function component directly, useState would
  // call it as an initializer instead of storing it.
  const [Custom] = useState(() => getExternalCodeSetup().forumSingleHooksApi.AssociatedGroupComponent);
  return <HookComponent Default={AssociatedGroupBanner} Custom={Custom} {...props} />;
};

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 10,
    paddingHorizontal: GUTTER,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  picture: { width: 40, height: 40, borderRadius: 8 },
  texts: { flex: 1 },
});
