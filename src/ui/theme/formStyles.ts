/*
 * Builds the style sheet of form rows, fields, tags, pickers and footer buttons from the colours
 * and helpers of an ink. A few base records are made first and spread into several entries, so a
 * change to one of them reaches each entry that spreads it. It runs whenever globalStyle builds a
 * theme, and keeps no state.
 */
import { StyleSheet } from 'react-native';
import { GUTTER } from './constants';
import { acrossBottom, centred, inRow, type Ink } from './sheet/ink';

/** For forms such as those that write a topic or move, split and merge replies. */
export const createFormStyles = ({ colors, text, shade, borderBelow }: Ink) => {
  // Without "as const" the literal would widen to string, which the style types refuse.
  const row = { ...inRow, justifyContent: 'space-between' } as const;
  // Also the base of footerButtonFixed, which adds its place at the bottom and the full width.
  const footerButton = { ...centred, minHeight: 47, backgroundColor: colors.secondaryButtonBg } as const;
  // Spread into mergeWarningIcon too, which only adds a margin.
  const icon = { width: 20, height: 20, tintColor: colors.textIconColor };

  return StyleSheet.create({
    selectField: { ...row, minHeight: 45 },
    label: { ...text(15), marginRight: 12 },
    selectIcon: { width: 16, height: 16, marginLeft: 8 },
    forumIcon: { width: 24, height: 24, marginRight: 10 },
    spreadInput: { flex: 1 },
    formInputWrap: borderBelow,
    noPadding: { paddingHorizontal: 0, paddingVertical: 0 },
    fieldsGroup: { paddingHorizontal: GUTTER, backgroundColor: shade('#EDEEF2', 0.32) },
    tagsContainer: {
      ...inRow,
      minHeight: 24,
      borderRadius: 20,
      paddingHorizontal: 10,
      marginRight: 6,
      backgroundColor: colors.secondaryButtonBg,
    },
    tags: { ...inRow, flexWrap: 'wrap' },
    input: { ...inRow, minHeight: 45, ...borderBelow },
    border: borderBelow,
    tagsInput: { flex: 1, minHeight: 45 },
    checkInput: { ...row, minHeight: 60 },
    icon,
    iconButton: { ...centred, width: 44, height: 44 },
    preview: { width: 76, height: 76, borderRadius: 8 },
    checkLabel: text(15, colors.descLightTextColor),
    footerButton,
    footerButtonFixed: { ...footerButton, ...acrossBottom, width: '100%' },
    buttonText: text(16, colors.secondaryButtonColor),
    pickerLabel: text(17, colors.descLightTextColor),
    picker: text(15, colors.primaryColor),
    selectorLabel: text(13, colors.descLightTextColor),
    advancedSelector: { ...row, paddingVertical: 12 },
    mergeWarning: { ...text(13, colors.descLightTextColor), flex: 1 },
    mergeWarningIcon: { ...icon, marginRight: 8 },
  });
};
