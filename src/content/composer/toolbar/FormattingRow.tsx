/*
 * Lays out the editor's toolbar in a row of fixed height, with a button to close it in front when
 * `onClose` is given.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/ui/theme';
import type { InputRef } from '../../editor/inputRef';
import { RichTextToolbar } from '../../editor/RichTextToolbar';
import { RichTextToolbarCloseButton } from '../../editor/toolbarButtons';
import { BAR_PADDING, RICH_TOOLBAR_HEIGHT } from '../sizes';

interface Props {
  textInputRef?: InputRef;
  visible?: boolean;
  /** Without it there is no button to close the row. */
  onClose?: () => void;
  /**
   * Goes to the toolbar only, not to the close button.
   */
  iconColor?: string;
  backgroundColor?: string;
}

/** The editor's formats, after the button that puts them away. */
export function FormattingRow({ textInputRef, visible, onClose, iconColor, backgroundColor }: Props) {
  const { colors } = useTheme();
  // Shared by the row and the toolbar inside it, so that both have one colour. The theme's colour
  // serves when none is given.
  const ground = { backgroundColor: backgroundColor ?? colors.bodyFrontBg };
  return (
    <View style={[styles.row, ground]}>
      {onClose && <RichTextToolbarCloseButton onClose={onClose} />}
      <View style={styles.formats}>
        <RichTextToolbar textInputRef={textInputRef} visible={visible} iconColor={iconColor} containerStyle={ground} />
      </View>
    </View>
  );
}

/**
 * The formats take the width that the close button leaves, or all of it between the paddings when
 * there is no such button.
 */
const styles = StyleSheet.create({
  row: {
    height: RICH_TOOLBAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: BAR_PADDING,
  },
  formats: { flex: 1 },
});
