import { PixelRatio, StyleSheet } from 'react-native';
import { isAndroid } from '@/platform/os';
import { BARHEIGHT, DEVICE_WIDTH, GUTTER, HEADERHEIGHT, MAX_SCALE_IN_BARS, NAV_HEIGHT } from '../constants';
import { acrossTop, centred, clear, inRow, type Ink } from './ink';

/**
 * The least width and height of either side of a bar, so that a small icon still has a large area
 * to press.
 */
const TOUCH_TARGET = 44;

/**
 * The headerTitle taken from the argument is a function, used for the two iosStyle titles; the
 * sheet's own headerTitle entry is made by inFontOf.
 */
export const headers = ({ colors, text, headerTitle, typography, makeTextStyle, weights, borderBelow }: Ink) => {
  // The same sum as fakeHeader's minHeight, so content with this margin begins where that header
  // ends. Change both together.
  const belowHeader = { marginTop: HEADERHEIGHT + BARHEIGHT };
  // React Native multiplies text sizes by the font scale, so this shrinks the size beforehand to
  // cap the result. If the cap were 1.2 and the scale 2, the size would be 17 × 0.6 = 10.2 and be
  // drawn at 20.4, which is 17 × 1.2. Below the cap, Math.min keeps it at 17.
  const barSize = 17 * Math.min(1, MAX_SCALE_IN_BARS / PixelRatio.getFontScale());
  const headerButton = { ...text(barSize, colors.headerIconColor, 'medium'), ...clear };
  const headerSide = { minWidth: TOUCH_TARGET, minHeight: TOUCH_TARGET, justifyContent: 'center' } as const;

  /** A title in the font of another slot, yet as large as running text is. */
  const inFontOf = (slot: 'appHeaderTitle' | 'appHeadings', size: number, color: string) =>
    makeTextStyle({ family: typography[slot].family, size, weight: weights.semiBold, color });

  // The plain header clears border, elevation and shadow together, since any of them would draw an
  // edge below it; headerBorder brings back a line where one is wanted. Widths given as a share of
  // the screen keep long texts from crowding each other: at a width of 400, a custom title gets
  // 156 and headerText 80. In fakeHeader the padding counts towards minHeight, which leaves
  // HEADERHEIGHT for the content.
  return StyleSheet.create({
    header: {
      backgroundColor: colors.headerBg,
      borderBottomColor: 'transparent',
      borderBottomWidth: 0,
      elevation: 0,
      boxShadow: 'none',
    },
    headerTransparent: { ...acrossTop, ...clear, borderBottomWidth: 0, elevation: 0, boxShadow: 'none' },
    headerBorder: borderBelow,
    headerLogo: { width: 210, height: 34 },
    headerCustomTitle: { maxWidth: 0.39 * DEVICE_WIDTH, ...centred },
    headerButtonLeft: { flex: 1, alignItems: 'flex-start', justifyContent: 'center', paddingStart: 6 },
    headerButtonRight: { flex: 1, alignItems: 'flex-end', justifyContent: 'center', paddingEnd: GUTTER },
    headerTitle: { ...inFontOf('appHeaderTitle', barSize, colors.headerColor), textAlign: 'center' },
    headerText: { ...headerButton, maxWidth: 0.2 * DEVICE_WIDTH },
    headerTextButton: headerButton,
    headerTextButtonLeft: { ...headerButton, marginLeft: GUTTER },
    headerTextButtonRight: { ...headerButton, marginRight: GUTTER },
    headerLeft: { ...headerSide, alignItems: 'flex-start', paddingLeft: GUTTER },
    headerRight: { ...headerSide, alignItems: 'flex-end', paddingRight: GUTTER },
    // Stands where a bar has no button on the right, so that its title stays in the middle.
    fakeHeaderRight: { ...headerSide, paddingRight: GUTTER },
    headerRightButton: {
      minWidth: 63,
      height: 28,
      borderRadius: 14,
      paddingHorizontal: 12,
      backgroundColor: colors.headerIconColor,
      ...centred,
    },
    headerRightButtonText: text(15, colors.headerBg, 'bold'),
    appHeaderTitle: { ...inFontOf('appHeaderTitle', barSize, colors.headerColor), marginHorizontal: 'auto' },
    iosStyleScreenTitle: headerTitle({ size: 34, color: colors.headerColor }),
    iosStyleScreenSubtitle: headerTitle({ size: 16, color: colors.descLightTextColor }),
    screenTitle: { ...text(20, colors.headingsColor, 'bold'), ...clear },
    titleWithButton: { ...inRow, justifyContent: 'space-between' },
    screenDescription: { ...text(15, colors.descTextColor), marginTop: 8 },
    screenMetas: { ...inRow, flexWrap: 'wrap', marginTop: 8 },
    screenMeta: text(13, colors.descLightTextColor),
    screenHeaderBottom: { ...inRow, justifyContent: 'space-between' },
    scrollHeaderContainer: {
      flex: 1,
      backgroundColor: colors.bodyFrontBg,
      ...(isAndroid ? { paddingTop: NAV_HEIGHT } : {}),
    },
    fakeHeader: { minHeight: HEADERHEIGHT + BARHEIGHT, paddingTop: BARHEIGHT, backgroundColor: colors.headerBg },
    fakeBar: { ...acrossTop, width: '100%', height: NAV_HEIGHT, backgroundColor: colors.headerBg },
    fakeHeaderOffset: belowHeader,
    fakeHeaderForgotPassword: belowHeader,
    fakeHeaderCodeVerification: belowHeader,
    fakeBarOffset: { marginTop: BARHEIGHT },
    fakeHeaderFix: { ...acrossTop, width: '100%' },
    textHeaderTitle: inFontOf('appHeadings', 28, colors.headingsColor),
    textHeaderTitleCodeVerification: {},
    textHeaderTitleForgotPassword: {},
    codeVerificationConfirmation: {},
    textHeaderMeta: text(13, colors.descLightTextColor),
    textHeaderShortContent: text(15, colors.descTextColor),
    textHeaderActionButton: text(15, colors.primaryColor, 'medium'),
    textSingleScreenTab: text(17, colors.textColor, 'semiBold'),
    textGroupBreadCrumb: text(14, colors.descLightTextColor, 'medium'),
    textItemSubtitle: text(14, colors.descLightTextColor),
  });
};
