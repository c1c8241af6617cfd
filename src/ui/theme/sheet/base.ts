/*
 * Makes three independent style sheets: running texts and headings, links, and the boxes that
 * pages are laid out with. Each factory takes the colours and makers it needs from its argument
 * and keeps nothing between calls, so their order does not matter. Where an entry spreads a style
 * and then names a key again, the later key wins.
 */
import { StyleSheet } from 'react-native';
import { select } from '@/platform/os';
import { FontManager } from '../fontManager';
import { fontFamilyMappingFunction } from '../typography';
import { centred, circle, clear, inRow, overAll, type Ink } from './ink';

export const baseTexts = ({ colors, text, heading, headingOfTag, shade, calcFontSize, typography }: Ink) => {
  const { family } = typography.bodyText;
  // The family 'Default' is mapped to a plain font name, while any other goes through FontManager.
  // In the first case only the family is set, so contentText and inputLabel leave size and colour
  // to the styles they are combined with.
  const bodyFont =
    family === 'Default' ? { fontFamily: fontFamilyMappingFunction(family) } : FontManager.createFontStyles(family);
  // Four entries share this one object, so a change here reaches all of them; only activityHtmla
  // needs its own, for the heavier weight.
  const html = text(15);
  // For sectionHeader alone. Mind the order of arguments there: heading takes the weight before
  // the colour, text the colour before the weight.
  const faint = shade(colors.headingsColor, 0.4);

  // In content, the line height 23.52 is 1.47 times the size 16, so change both together;
  // contentPlain is the same text with no line height set.
  return StyleSheet.create({
    smallText: text(12, colors.headingsColor),
    title: text(18),
    heading: heading(16, 'medium'),
    boldText: text(16, colors.textColor, 'bold'),
    semiboldText: text(16, colors.textColor, 'semiBold'),
    text: text(16),
    desc: text(16, colors.descTextColor),
    textAlt: text(14),
    textAltMedium: text(14, colors.textColor, 'medium'),
    textAltSemi: text(14, colors.textColor, 'semiBold'),
    textMeta: text(13, colors.descLightTextColor),
    textMetaSemiBold: text(14, colors.descLightTextColor, 'semiBold'),
    regularText: { ...text(15), ...clear },
    textSmall: { ...text(14, shade(colors.textColor, 0.64)), ...clear },
    countText: text(34),
    bigTitle: { ...text(28, colors.textColor, 'bold'), ...clear },
    subtitle: { ...text(14, colors.primaryColor, 'medium'), marginBottom: 10 },
    caption: { ...text(16, colors.descLightTextColor), textAlign: 'center' },
    content: { ...text(16), lineHeight: calcFontSize(23.52) },
    contentPlain: text(16),
    linkContent: text(16, colors.primaryColor),
    contentText: bodyFont,
    inputLabel: bodyFont,
    helperText: text(13, colors.descLightTextColor),
    userHandle: text(13, colors.descLightTextColor),
    sectionHeader: heading(13, 'semiBold', faint),
    h1: headingOfTag('h1', 'semiBold'),
    h2: headingOfTag('h2', 'semiBold'),
    h3: headingOfTag('h3', 'semiBold'),
    h4: headingOfTag('h4', 'semiBold'),
    h5: headingOfTag('h5', 'semiBold'),
    h6: headingOfTag('h6', 'semiBold'),
    textHtml: html,
    notificationHtml: text(15, colors.textColor, 'medium'),
    activityHtml: html,
    activityHtmlrawtext: html,
    activityHtmlp: html,
    activityHtmla: text(15, colors.textColor, 'semiBold'),
  });
};

export const links = ({ colors, text }: Ink) => {
  // linkRegular and linkMeta are this same object.
  const link = text(16, colors.primaryColor);
  return StyleSheet.create({
    link: { ...text(14, colors.primaryColor), ...clear },
    deleteLink: { ...text(14, colors.warningColor), ...clear },
    cancelSearch: { ...text(17, colors.primaryColor), ...clear },
    seeLink: { ...text(select({ ios: 17, android: 16 }), colors.primaryColor), ...clear },
    linkRegular: link,
    linkArrow: { tintColor: colors.linkArrowColor, width: 16, height: 16 },
    linkArrowRight: { marginLeft: 6 },
    linkWithArrow: { ...inRow, justifyContent: 'space-between' },
    linkMeta: link,
    readMore: { ...text(13, colors.primaryColor, 'semiBold'), width: 100 },
  });
};

/**
 * The overlay's opacity of 0.5 dims the whole view with its children, on top of any transparency
 * in overlayColor. In listSeparatorBordered, a key set by both borders takes its value from
 * borderBelow, which is spread last.
 */
export const layout = ({ colors, hairline, borderAbove, borderBelow }: Ink) =>
  StyleSheet.create({
    container: { flex: 1, backgroundColor: colors.bodyFrontBg },
    listWrap: { flex: 1, backgroundColor: colors.bodyFrontBg },
    row: inRow,
    flexColumnCenter: { flex: 1, ...centred },
    shadow: { boxShadow: `0 2px 10px ${colors.shadow}` },
    shadowBelow: { boxShadow: `0 4px 6px -2px ${colors.shadow}` },
    bottomBorder: borderBelow,
    topBorder: borderAbove,
    borderTop: borderAbove,
    separator: { height: hairline, backgroundColor: colors.borderColor },
    listSeparator: { height: 8, backgroundColor: colors.bodyBg },
    listSeparatorBordered: { height: 8, backgroundColor: colors.bodyBg, ...borderAbove, ...borderBelow },
    coverImage: { width: '100%', height: 200 },
    overlay: { ...overAll, backgroundColor: colors.overlayColor, opacity: 0.5 },
    locked: { opacity: 0.5 },
    roundBox: { padding: 16, borderRadius: 12, backgroundColor: colors.bodyFrontBg },
    dotSep: { ...circle(3), borderRadius: 2, marginHorizontal: 8, backgroundColor: colors.descLightTextColor },
    avatarWrap: { marginRight: 12 },
  });
