/*
 * Lays out the top row of a sheet: an optional title, a middle part that the caller may render,
 * and the close button. The styles and colours come from `useLook`, which gets the look props that
 * were passed.
 */
import type { ComponentRef, ReactNode, Ref } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { CloseButton } from '../buttons';
import { useLook, type Look } from '../theme/look';

interface Props extends Omit<Look, 't'> {
  ref?: Ref<ComponentRef<typeof View>>;
  title?: string;
  renderContent?: () => ReactNode;
  onClose: () => unknown;
  containerStyle?: StyleProp<ViewStyle>;
}

/** The row at the top of every sheet. */
export const BottomSheetHeader = ({ ref, title, renderContent, onClose, containerStyle, ...look }: Props) => {
  const { global, colors } = useLook(look);
  // The middle view stays even without content, because its `flex: 1` takes the free width and
  // keeps the close button at the end.
  return (
    <View ref={ref} style={[global.row, global.panelHeader, styles.row, containerStyle]}>
      {typeof title === 'string' && (
        <Text role="heading" numberOfLines={2} style={[global.filterTitle, styles.title]}>
          {title}
        </Text>
      )}
      <View style={styles.content}>{renderContent?.()}</View>
      <CloseButton colors={colors} onClose={onClose} />
    </View>
  );
};

const styles = StyleSheet.create({
  row: { gap: 12 },
  title: { flexShrink: 1 },
  content: { flex: 1 },
});
