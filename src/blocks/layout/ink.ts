/** Texts whose author chose what they stand on, but no colour for them: the theme's own may not be readable there. */
import { StyleSheet } from 'react-native';
import type { AppPageBlock } from '@/api/records';
import { getColorBrightness, inkOn } from '@/lib/colors';
import { remember, rememberRecord } from '@/lib/remember';
import { WHITE_COLOR, type GlobalStyles, type ThemeColors } from '@/ui/theme';
import { isGradient } from '../frame/BlockFrame';

/** What dims a cover's picture. */
export function overlayOf({ data, style = {} }: AppPageBlock, colors: Pick<ThemeColors, 'blackColor'>) {
  const gradient = style.gradient || style.customGradient;
  return {
    gradient,
    // The editor leaves out the ratio that a new cover has.
    opacity: (style.dimRatio ?? (data?.url ? 50 : 100)) / 100,
    backgroundColor: isGradient(gradient) ? undefined : style.overlayColor || colors.blackColor,
  };
}

/** Of a colour, or on average of a gradient's. */
const brightnessOf = (ground = '') => {
  const shades = ground.match(/#[\da-f]{3,6}\b|rgba?\([^)]*\)/gi) ?? [''];
  return shades.reduce((sum, shade) => sum + getColorBrightness(shade), 0) / shades.length;
};

/** How much brighter or darker than what it stands on a text must be. */
const LEAST_CONTRAST = 90;

const inkFor = (brightness: number, { textColor }: ThemeColors) => {
  const grey = Math.round(brightness);
  const isReadable = Math.abs(getColorBrightness(textColor) - grey) > LEAST_CONTRAST;
  return isReadable ? undefined : inkOn(`rgb(${grey},${grey},${grey})`);
};

const LIGHT_COVER = /^\s*<[^>]*\sclass="[^"]*\bis-light\b/;

/** The colour for texts on a cover, where the theme's can't be read. */
export function inkOnCover(cover: AppPageBlock, colors: ThemeColors): string | undefined {
  const { gradient, opacity, backgroundColor } = overlayOf(cover, colors);
  // Dimmed by less than half, the picture decides, else it counts as grey. The site's editor marks a light one.
  if (cover.data?.url && opacity < 0.5) {
    if (!cover.render) return undefined;
    return LIGHT_COVER.test(cover.render) ? inkFor(255, colors) : WHITE_COLOR;
  }
  const below = brightnessOf(cover.data?.url ? undefined : colors.bodyFrontBg);
  return inkFor(opacity * brightnessOf(backgroundColor ?? gradient) + (1 - opacity) * below, colors);
}

/** The colour of texts on a colour or a gradient. */
export const inkOnGround = (ground: string, colors: ThemeColors) => inkFor(brightnessOf(ground), colors);

const texts = [
  ...(['h1', 'h2', 'h3', 'h4', 'h5', 'h6'] as const),
  ...(['content', 'contentPlain', 'textHtml', 'caption', 'linkContent'] as const),
  ...(['widgetTitle', 'itemTitle', 'widgetItemTitle', 'blogItemTitle'] as const),
];

const globalInInk = rememberRecord((global: GlobalStyles) =>
  remember((color: string): GlobalStyles => ({
    ...global,
    ...Object.fromEntries(texts.map((name) => [name, StyleSheet.flatten([global[name], { color }])])),
  })),
);

/** The theme with all texts in one colour. Without an ink it stays as it is. */
export const inInk = (theme: { global: GlobalStyles; colors: ThemeColors }, ink?: string) =>
  ink
    ? {
        global: globalInInk(theme.global)(ink),
        colors: { ...theme.colors, textColor: ink, headingsColor: ink, linkColor: ink },
      }
    : undefined;
