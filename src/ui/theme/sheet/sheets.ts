/*
 * Builds the styles of dialogs, panels and bottom sheets. A few fragments carry the ground, the
 * heading and the button that several entries share. Containers with rounded corners hide their
 * overflow where children have grounds of their own, since square children would otherwise cover
 * the corners.
 */
import { StyleSheet } from 'react-native';
import { BOTTOM_SHEET_HEADER_HEIGHT, GUTTER } from '../constants';
import { centred, inRow, type Ink } from './ink';

/** Dialogs, panels and what comes up from the bottom of the screen. */
export const sheets = ({ colors, text, lineHeight, hairline, borderBelow, borderAbove }: Ink) => {
  // A plain object and not a result of text, so it names no font family and stays at 15 points
  // whatever the scale of the site. bottomSheetButtonText sets 17 after the spread; put before it,
  // that size would be lost.
  const sheetHeading = { fontSize: 15, fontWeight: '500', color: colors.textColor } as const;
  // Panels have a ground of their own, different from the bodyFrontBg of the boxes inside them,
  // which is what sets panelInner apart.
  const panel = { backgroundColor: colors.filterBottomSheetBg };
  // Has square corners, as a button in the middle of a stack needs. topButton and bottomButton
  // round the two outer corners by 14, the same as actionSheetContent.
  const sheetButton = { ...centred, minHeight: 56, backgroundColor: colors.bodyFrontBg } as const;

  // The header of a panel takes its minimum height from the shared constant, so code that reckons
  // with that height stays in step. Dialog buttons have flex 1 and so share a row equally. The
  // line height of accountSettingsModalInfoText is 1.2 × 15 = 18 at a scale of 100.
  return StyleSheet.create({
    dialogPopup: { borderRadius: 14, overflow: 'hidden', backgroundColor: colors.bodyFrontBg },
    dialogPopupInner: { padding: 20 },
    dialogPopupButton: { ...centred, flex: 1, minHeight: 44, ...borderAbove },
    panelSimple: { ...panel, padding: GUTTER },
    panelHeader: {
      ...panel,
      minHeight: BOTTOM_SHEET_HEADER_HEIGHT,
      paddingHorizontal: GUTTER,
      borderTopLeftRadius: 12,
      borderTopRightRadius: 12,
    },
    panel: { ...panel, flex: 1 },
    panelInner: { borderRadius: 12, overflow: 'hidden', backgroundColor: colors.bodyFrontBg },
    panelSubtitleText: text(13, colors.descLightTextColor, 'medium'),
    panelSubtitle: { paddingTop: 20, paddingBottom: 8, paddingHorizontal: GUTTER },
    panelSubtitleAlt: {},
    bottomSheetAlertTitle: { ...text(17, colors.textColor, 'semiBold'), textAlign: 'center' },
    bottomSheetSeparator: { height: hairline, backgroundColor: colors.borderColor },
    topButton: { ...sheetButton, borderTopLeftRadius: 14, borderTopRightRadius: 14 },
    bottomButton: { ...sheetButton, borderBottomLeftRadius: 14, borderBottomRightRadius: 14 },
    bottomSheetButton: sheetButton,
    bottomSheetButtonText: { ...sheetHeading, fontSize: 17 },
    actionSheetHeader: { ...inRow, padding: GUTTER, ...borderBelow },
    actionSheetContent: { borderRadius: 14, overflow: 'hidden', backgroundColor: colors.bodyFrontBg },
    actionSheetHeaderContent: { flex: 1, marginLeft: 12 },
    actionSheetHeaderTitle: text(17, colors.textColor, 'semiBold'),
    modalHandleStyle: { width: 36, height: 5, borderRadius: 3, backgroundColor: colors.optionsInactiveColor },
    archiveHeadingText: sheetHeading,
    archiveHeadingIcon: { width: 20, height: 20, marginRight: 10 },
    subscriptionHeadingText: sheetHeading,
    accountSettingsModalTitle: { ...text(20, colors.headingsColor, 'bold'), textAlign: 'center' },
    accountSettingsModalInfoText: {
      ...text(14, colors.descTextColor, 'medium'),
      textAlign: 'center',
      lineHeight: lineHeight(1.2, 15),
    },
  });
};
