/*
 * Builds two groups of styles: what fills a screen that is empty or still loading, and the notices
 * and widgets. Much of it is made by thinning out a theme colour with shade, so it follows the
 * colours of the site. Both functions only read the ink and can be called in either order.
 */
import { StyleSheet } from 'react-native';
import { DEVICE_WIDTH, GUTTER } from '../constants';
import { centred, type Ink } from './ink';

/** What stands where there is nothing to show yet. */
export const emptyStates = ({ colors, text, shade, calcFontSize }: Ink) => {
  // Used as the tint of the icon, which takes the icon's own colours away and leaves its shape.
  const faint = shade(colors.descLightTextColor, 0.4);
  // Bars stand for lines of text and have no width; the screen or an entry such as holderOneLine
  // gives it.
  const bar = { height: 14, borderRadius: 4 } as const;
  const thin = { height: 9, borderRadius: 4 } as const;
  // The transparency is in the colour here. The placeholder entries use opacity instead, which
  // also fades whatever is inside them.
  const light = shade(colors.whiteColor, 0.15);
  const dark = shade(colors.headingsColor, 0.05);

  // The line height of emptyDesc is a scaled font size, not a factor: 20 becomes 22 at a scale of
  // 110, next to a text of 15 that becomes 16.5. The transparent text colour in the placeholders
  // hides any text put into them, so only the bar shows.
  return StyleSheet.create({
    emptyIcon: { height: 90, minWidth: 90, opacity: 0.8, tintColor: faint },
    emptyTitle: { ...text(20, colors.descLightTextColor, 'semiBold'), textAlign: 'center' },
    emptyDesc: { ...text(15, colors.descLightTextColor), textAlign: 'center', lineHeight: calcFontSize(20) },
    placeholder: { ...bar, backgroundColor: colors.whiteColor, color: 'transparent', opacity: 0.15 },
    placeholderDark: { ...bar, backgroundColor: colors.headingsColor, color: 'transparent', opacity: 0.1 },
    placeholderDarkTin: { ...thin, backgroundColor: colors.headingsColor, color: 'transparent', opacity: 0.1 },
    place: { ...bar, backgroundColor: light },
    placeDarkTin: { ...thin, backgroundColor: dark },
    placeDark: { ...bar, backgroundColor: dark },
    holderOneLine: { width: 100 },
  });
};

/**
 * The count badge has a radius of half its height, so it is a circle at its minimum width of 20
 * and a pill when wider. Progress texts shrink on screens narrower than 420: a width of 360 gives
 * 13 × 360 / 420, about 11.1 points, while wider screens stay at 13. Their line height doesn't
 * shrink along; 1.46 × 11 = 16.06 is rounded up to 17.
 */
export const widgets = ({ colors, text, headingOfTag, shade, lineHeight, borderBelow }: Ink) =>
  StyleSheet.create({
    notificationBox: { padding: GUTTER, backgroundColor: shade(colors.notifColor, 0.2), ...borderBelow },
    notificationStatusAccepted: text(14, colors.successColor),
    notificationStatusRejected: text(14, colors.warningColor),
    notificationBoxText: { ...text(12, colors.notifColor), lineHeight: lineHeight(1.17, 12) },
    widgetNotif: { ...centred, minWidth: 20, height: 20, borderRadius: 10, backgroundColor: colors.warningColor },
    widgetInner: { paddingVertical: 25 },
    widgetHeader: { alignItems: 'flex-end', marginBottom: 18, paddingHorizontal: GUTTER },
    widgetContent: { paddingHorizontal: GUTTER },
    widgetBorder: { marginHorizontal: GUTTER, ...borderBelow },
    widgetNotifTitle: text(11, colors.whiteColor, 'bold'),
    widgetItemDesc: text(13, colors.descLightTextColor),
    widgetItemDescFat: text(13, colors.textColor, 'semiBold'),
    widgetTitle: { ...headingOfTag('h5', 'semiBold'), flex: 1, flexWrap: 'wrap' },
    widgetSeeLink: { paddingStart: 10 },
    widgetProgressItemText: {
      ...text(13 * Math.min(DEVICE_WIDTH / 420, 1), colors.textColor, 'bold'),
      lineHeight: lineHeight(1.46, 11),
    },
    widgetItemTitle: text(17, colors.textColor, 'semiBold'),
    quickLinksContainer: {},
    restCount: text(13, colors.descLightTextColor, 'semiBold'),
  });
