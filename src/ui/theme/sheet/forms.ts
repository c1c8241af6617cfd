/*
 * Makes the styles of form fields, choices, search and the profile editor. Boxes and texts are
 * kept in separate entries, so an input combines one of each, for example formInput with
 * formInputText.
 */
import { StyleSheet } from 'react-native';
import { select } from '@/platform/os';
import { GUTTER } from '../constants';
import { centred, circle, inRow, type Ink } from './ink';

export const forms = ({ colors, text, heading, hairline, borderBelow }: Ink) => {
  const input = text(16);
  // The bordered box behind inputs, dropdowns and selects. Entries that spread it add only how
  // their content is arranged.
  const field = {
    minHeight: 46,
    borderRadius: 8,
    paddingHorizontal: 14,
    borderWidth: hairline,
    borderColor: colors.inputBorderColorAlt,
    backgroundColor: colors.bodyBg,
  };
  // One row of a list of choices, for checkboxes and select items alike, with a line below it and
  // no box around it.
  const choice = { ...inRow, minHeight: 46, borderBottomWidth: hairline, borderBottomColor: colors.borderColorAlt };
  // Has the measures of `field` but no border; keep the two in step if they are to line up.
  const profileField = { minHeight: 46, borderRadius: 8, paddingHorizontal: 14, backgroundColor: colors.bodyBg };

  // Both radio states are 25 wide and borders are drawn inwards, so switching moves nothing: a
  // border of 1.5 leaves an opening of 22, one of 8 leaves a dot of 9. formTextArea sets
  // textAlignVertical because Android would otherwise centre the text vertically.
  return StyleSheet.create({
    formLabel: { ...heading(20, 'bold'), marginBottom: 8 },
    formSubLabel: { ...text(14, colors.descTextColor), marginBottom: 8 },
    formItemContainer: { marginBottom: 24 },
    formInput: field,
    formInputText: text(16, colors.textColor, select({ ios: 'medium', android: 'regular' } as const)),
    formTextArea: { minHeight: 120, paddingVertical: 12, textAlignVertical: 'top' },
    formDropdown: { ...field, ...inRow, justifyContent: 'space-between' },
    formCheckboxOuter: choice,
    formCheckboxInner: { ...inRow, flex: 1 },
    selectContainer: { ...field, justifyContent: 'center' },
    selectItemOuter: choice,
    selectItemInner: { ...inRow, flex: 1, justifyContent: 'space-between' },
    repeaterButtonText: text(15, colors.primaryColor, 'medium'),
    input,
    invalidField: text(12, colors.warningColor),
    inputDesc: text(12, colors.descTextColor),
    label: { ...text(12), marginBottom: 7 },
    inputWrap: { paddingVertical: 12, ...borderBelow },
    searchBarText: text(17),
    radio: { ...circle(25), borderWidth: 1.5, borderColor: colors.optionsInactiveColor },
    activeRadio: { ...circle(25), borderWidth: 8, borderColor: colors.primaryColor },
    radioBoxTitle: text(16, colors.textColor, 'medium'),
    radioBoxDesc: { ...text(14, colors.descTextColor), marginTop: 2 },
    toUserLabel: text(15, colors.descLightTextColor),
    toUserInput: { ...text(15), flex: 1 },
    profileInputText: input,
    profileInput: profileField,
    profileDropdown: { ...profileField, ...inRow, justifyContent: 'space-between' },
    profileInputLabel: { ...text(14, colors.textColor, 'medium'), marginBottom: 7 },
    profileInputDesc: { ...text(13, colors.descLightTextColor), marginTop: 6 },
    profileItemIconWrap: { ...centred, width: 29, height: 29, marginRight: GUTTER },
    profileItemIcon: { width: 21, height: 21 },
  });
};
