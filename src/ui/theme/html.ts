/*
 * Turns an ink into the looks of site HTML: style records by tag for native drawing, and CSS
 * strings for web views. The CSS is put together as text when the theme is built, with colours,
 * sizes and font data already filled in, so later changes to these don't reach it. Custom code
 * gets to filter one of the strings. Native records and web CSS are written separately, so a
 * change to a tag usually has to be made in both.
 */
import { StyleSheet, type TextStyle } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { generateAssetsFontCss } from './fontCss';
import { normalizeCss } from './normalizeCss';
import type { Ink } from './sheet/ink';

/** The styles by tag of site HTML that is drawn natively. */
const htmlStyles = ({ colors, text, headingOfTag, lineHeight, shade }: Ink): Record<string, TextStyle> => {
  // The line height comes after the spread, so it replaces one that the text style may bring.
  const tight = (size: number, color?: string, weight: 'regular' | 'heavy' = 'regular') => ({
    ...text(size, color, weight),
    lineHeight: lineHeight(1.31, size),
  });
  const strong = tight(14, colors.textColor, 'heavy');
  // For the lists themselves; their items have an entry of their own, at size 14.
  const faint = shade(colors.textColor, 0.5);

  // Headings step down in weight from heavy to light. Their bottom margins are the same numbers as
  // in contentCss, so keep the two in step.
  return {
    strong,
    b: strong,
    i: tight(14, colors.descLightTextColor),
    a: tight(14, colors.primaryColor),
    p: tight(14, colors.descLightTextColor),
    h1: { ...headingOfTag('h1', 'heavy'), marginBottom: 23 },
    h2: { ...headingOfTag('h2', 'bold'), marginBottom: 23 },
    h3: { ...headingOfTag('h3', 'semiBold'), marginBottom: 22 },
    h4: { ...headingOfTag('h4', 'medium'), marginBottom: 22 },
    h5: { ...headingOfTag('h5', 'regular'), marginBottom: 23 },
    h6: { ...headingOfTag('h6', 'light'), marginBottom: 23 },
    ul: { ...tight(16, faint), marginBottom: 20 },
    ol: { ...tight(14, faint), marginBottom: 20 },
    li: tight(14),
    pre: { ...text(16), marginBottom: 20 },
  };
};

/**
 * Sets colours and spacing but no font sizes, and takes the underline off links.
 */
const tagsStyles = ({ colors }: Ink) => ({
  p: { color: colors.textColor, marginBottom: 8 },
  a: { color: colors.primaryColor, textDecorationLine: 'none' },
  blockquote: {
    whiteSpace: 'pre-wrap',
    borderLeftWidth: 3,
    borderLeftColor: colors.borderColor,
    margin: 5,
    paddingTop: 5,
    paddingLeft: 8,
  },
});

const contentCss = ({ colors, calcFontSize, headingFontSize }: Ink) => {
  const { textColor, descTextColor, descLightTextColor, headingsColor, primaryColor, borderColor } = colors;
  // Sizes given through here follow calcFontSize like native texts do. Lengths written out in the
  // CSS, such as the 13px of quiz headings, stay fixed.
  const px = (size: number) => `${calcFontSize(size)}px`;
  // headingFontSize gives the final number; only the unit is added.
  const heading = (tag: string, marginBottom: number) =>
    `${tag} { font-size: ${headingFontSize(tag)}px; color: ${textColor}; margin-bottom: ${marginBottom}px; }`;

  // Order matters where selectors weigh the same: an element with both the show and the hide class
  // is hidden, as the hide rule comes last. Likewise, images in a caption lose the bottom margin
  // that the alignment rules above give them. The escape in the quote mark's content is resolved
  // by JavaScript, so the CSS holds the character itself. Of the white-space lines in pre, a
  // browser skips those it doesn't know.
  return `
body { font-size: ${px(16)}; color: ${textColor}; overflow: hidden; background-color: ${colors.bodyFrontBg}; }
p, table { color: ${descTextColor}; margin: 0 0 12px; }
p br { line-height: 20px; }
.wp-video { max-width: 100%; height: auto; }
figure { vertical-align: bottom; margin: 0; margin-bottom: 12px; }
img {
  max-width: 100%; width: auto !important; height: auto !important; vertical-align: bottom; margin-bottom: 12px;
}
img.alignright { margin: 12px 0 12px 24px; }
img.alignleft { margin: 12px 24px 12px 0; }
img.aligncenter { margin-top: 12px; margin-bottom: 12px; }
.alignright { float: right; }
.alignleft { float: left; }
.aligncenter { display: block; margin-left: auto; margin-right: auto; }
.wp-caption-text { font-size: ${px(12)}; color: ${descTextColor}; margin: 0; }
.wp-caption { margin-bottom: 1.14em; max-width: 100%; }
.wp-caption img { margin-bottom: 0; }
strong { font-weight: 800; color: ${textColor}; }
b { font-weight: 800; color: ${textColor}; }
i { color: ${textColor}; }
a { color: ${primaryColor}; }
pre {
  margin-bottom: 12px; font-size: ${px(12)}; max-width: 100%;
  white-space: pre-wrap; white-space: -moz-pre-wrap; white-space: -pre-wrap; white-space: -o-pre-wrap;
  word-wrap: break-word;
}
h1, h2, h3, h4, h5, h6 { margin-top: 0; }
${heading('h1', 23)}
${heading('h2', 23)}
${heading('h3', 22)}
${heading('h4', 22)}
${heading('h5', 23)}
${heading('h6', 23)}
ol, ul { margin-bottom: 20px; margin-left: 20px; }
li { color: ${textColor}; }
iframe.wp-embedded-content { display: none; }
blockquote.wp-embedded-content { padding: 0; margin: 0; }
blockquote:not(.wp-embedded-content) { position: relative; margin-left: 0; padding-left: 30px; }
blockquote:not(.wp-embedded-content):before {
  content: '\u201c'; font-size: 60px; color: ${borderColor}; position: absolute; top: 20px; left: 0;
}
blockquote p { margin-bottom: 0; }
cite a { color: ${descLightTextColor}; text-decoration: none; }
table { border-collapse: collapse; border-spacing: 0; }
th, td { text-align: left; padding-left: 10px; padding-right: 10px; border-bottom: 1px solid ${borderColor}; }
th { padding-top: 10px; padding-bottom: 9px; background-color: ${colors.bodyBg}; color: ${descLightTextColor}; }
td { padding-top: 15px; padding-bottom: 15px; }
input[type="text"] {
  -webkit-appearance: none; -moz-appearance: none; appearance: none;
  font-size: ${px(16)}; box-sizing: border-box; padding-left: 10px; padding-right: 10px; height: 36px;
  border-radius: 3px; border: 1px solid ${borderColor};
  -webkit-box-shadow: none; -moz-box-shadow: none; box-shadow: none; outline: none;
}
.tolvan-app-show { display: block !important; }
.tolvan-app-hide { display: none !important; }
.app-quiz-shortcode { font-family: Sofia; }
.app-quiz-shortcode h3 {
  font-size: 13px; text-transform: uppercase; height: 48px; background-color: ${colors.bodyBg};
  color: ${headingsColor}; letter-spacing: 0.7px; padding-left: 16px; padding-top: 14px; padding-bottom: 14px;
  box-sizing: border-box; margin-bottom: 0;
}
.app-quiz-shortcode a {
  border-bottom: 1px solid ${borderColor}; height: 48px; padding-left: 14px; padding-top: 14px;
  padding-bottom: 14px; font-size: 15px; text-decoration: none; color: ${headingsColor};
  box-sizing: border-box; display: block;
}`;
};

/** How site HTML looks, drawn natively or in a web view. */
export const createHtmlStyles = (ink: Ink) => {
  const { colors, text, typography, calcFontSize } = ink;
  const bodySize = `font-size: ${calcFontSize(16)}px;`;
  // The line height has no unit, so each element multiplies its own font size: 16px gives 23.52px.
  const readable = `body, p { ${bodySize} color: ${colors.textColor}; line-height: 1.47; }`;

  // The font rules read FontManager.fontData at this moment. A theme made before the fonts were
  // loaded lacks their data, which is why globalStyle builds a new one when the edition changes.
  // In htmlStylesCss the content rules come last, so they win over equally specific ones of
  // normalizeCss.
  return {
    htmlStyles: htmlStyles(ink),
    htmlStylesCss: `${normalizeCss}\n\n\t\t${generateAssetsFontCss(typography.bodyText.family)}${contentCss(ink)}`,
    tagsStyles: tagsStyles(ink),
    htmlActivityStylesCss: `body { color: ${colors.textColor}; } p, table { color: ${colors.textColor}; }`,
    // Stays a function, as the size is known only to the caller; "regular" stands for 16.
    baseFontStyle: (size: number | 'regular') => text(size === 'regular' ? 16 : size),
    htmlAdjustedCss: `body { ${bodySize} line-height: 1.44; }`,
    htmlContentCss: getExternalCodeSetup().cssApi.filterContentCss(readable, typography),
    /** Links show as a ruled list, and embedded frames don't. */
    htmlCourseMaterials: `
a {
  text-decoration: none; font-size: ${calcFontSize(15)}px; display: block; padding: 14px 32px 14px 0;
  border-bottom: ${StyleSheet.hairlineWidth}px solid ${colors.borderColor};
}
body { margin-bottom: -4px; }
iframe { display: none !important; }`,
  };
};
