/*
 * Makes the styles of buttons, their labels and the bars they stand in. A few base shapes and
 * labels come first; the sheet then gives the same object several names, or spreads it and
 * overrides single keys. Heights that depend on the font are worked out while the factory runs and
 * stay fixed in the sheet it returns.
 */
import { StyleSheet } from 'react-native';
import { FontManager } from '../fontManager';
import { GUTTER } from '../constants';
import { acrossBottom, centred, circle, inRow, type Ink } from './ink';

/** A button's height leaves room for one line of the site's own font. */
const oneLine = (height: number) => FontManager.applyFontHeightAdjustment(height, 'bodyText');

export const buttons = ({ colors, text, shade, borderAbove }: Ink) => {
  // Has no background of its own: primary and secondary add one, while checkDialogButton spreads
  // it bare and so gets its colour from elsewhere.
  const shape = { minHeight: 46, paddingVertical: 3, borderRadius: 12, paddingHorizontal: GUTTER, ...centred } as const;
  const primary = { ...shape, backgroundColor: colors.primaryButtonBg };
  // Two entries add flex: 1 to this, so that such buttons side by side share the width of their
  // row equally.
  const secondary = { ...shape, backgroundColor: colors.secondaryButtonBg };
  // Goes by three names in the sheet. One of them, primaryButtonColor, is therefore a whole text
  // style and not a colour.
  const primaryLabel = text(16, colors.primaryButtonColor, 'semiBold');
  const secondaryLabel = text(16, colors.secondaryButtonColor, 'semiBold');
  const roundIcon = { ...circle(48), ...centred };
  // footerButtonFixed is the same box with acrossBottom spread last, so the keys of acrossBottom
  // win.
  const footer = { padding: GUTTER, backgroundColor: colors.bodyFrontBg, ...borderAbove };

  // Several radii are half the height, which makes the ends fully round: 20 for 40, 15 for 30, 14
  // for 28. The last two heights pass through oneLine while their radii do not, so if a font
  // raises 30 to 36, the radius of 15 leaves 6 units of straight side.
  return StyleSheet.create({
    button: primary,
    buttonSecondary: secondary,
    buttonPrimaryLabel: primaryLabel,
    buttonSecondaryLabel: secondaryLabel,
    buttonText: text(15, colors.secondaryButtonColor, 'medium'),
    buttonLabel: secondaryLabel,
    buttonInner: { ...inRow, justifyContent: 'center' },
    listButton: { ...inRow, minHeight: 44, paddingHorizontal: GUTTER },
    roundButton: { ...circle(44), ...centred, backgroundColor: colors.secondaryButtonBg },
    playButton: { ...circle(60), ...centred, backgroundColor: colors.darkGreyColor },
    primaryButtonContainer: primary,
    secondaryButtonContainer: secondary,
    primaryButtonLabel: primaryLabel,
    secondaryButtonLabel: secondaryLabel,
    primaryButtonColor: primaryLabel,
    primaryButtonColorText: { textAlign: 'center', flexShrink: 1 },
    footerButton: footer,
    footerButtonFixed: { ...footer, ...acrossBottom },
    loadMoreButton: {
      ...centred,
      minHeight: 40,
      borderRadius: 20,
      marginVertical: 12,
      marginHorizontal: GUTTER,
      backgroundColor: colors.primaryButtonBg,
    },
    loadMoreButtonText: text(15, colors.primaryButtonColor, 'semiBold'),
    singleScreenActionButton: { ...secondary, flex: 1 },
    wrappedButton: {
      ...centred,
      minHeight: oneLine(30),
      borderRadius: 15,
      paddingHorizontal: 14,
      backgroundColor: colors.secondaryButtonBg,
    },
    wrappedIconButton: { ...roundIcon, backgroundColor: shade(colors.whiteColor, 0.18) },
    wrappedIconButtonHighlight: { ...roundIcon, backgroundColor: colors.primaryColor },
    wrappedActionIcon: { ...roundIcon, backgroundColor: colors.filterBg },
    actionIconText: { ...text(13, colors.textColor, 'medium'), marginTop: 6, textAlign: 'center' },
    wrappedTextButton: {
      ...centred,
      minHeight: oneLine(28),
      minWidth: 50,
      borderRadius: 14,
      paddingHorizontal: 12,
      backgroundColor: colors.secondaryButtonBg,
    },
    wrappedTextButtonLabel: text(14, colors.secondaryButtonColor, 'semiBold'),
    actionButtonWrap: { ...inRow, minHeight: 44 },
    socialProfileButton: { ...secondary, flex: 1 },
    nativeConfirmText: text(17, colors.primaryColor, 'semiBold'),
    nativeCancelText: text(17, colors.primaryColor),
    nativeAccessoryText: text(17, colors.primaryColor, 'medium'),
    saveButton: { ...primary, marginTop: GUTTER },
    checkDialogButton: { ...shape, flex: 1 },
  });
};
