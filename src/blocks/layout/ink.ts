/** Texts whose author chose what they stand on, but no colour for them: the theme's own may not be readable there. */
import { processColor, StyleSheet } from 'react-native';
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

/** A colour as phones paint it or, on average, a gradient. Of one with a variable they paint nothing. */
function paintOf(ground = '') {
  const words = ground.includes('var(') ? [] : (ground.match(/#[\da-f]+|(?:rgb|hsl)a?\([^)]*\)|[a-z]+/gi) ?? []);
  const shades = words.map((word) => processColor(word)).filter((shade) => typeof shade === 'number');
  const average = (measure: (shade: number) => number) =>
    shades.reduce((sum, shade) => sum + measure(shade), 0) / (shades.length || 1);
  return {
    opacity: average((shade) => (shade >>> 24) / 255),
    brightness: average((shade) =>
      getColorBrightness(`rgb(${[16, 8, 0].map((bits) => (shade >>> bits) & 255).join()})`),
    ),
  };
}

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
  const { gradient, backgroundColor, ...overlay } = overlayOf(cover, colors);
  const veil = paintOf(backgroundColor ?? gradient);
  const opacity = overlay.opacity * veil.opacity;
  // Dimmed by less than half, the picture decides, else it counts as grey. The site's editor marks a light one.
  if (cover.data?.url && opacity < 0.5) {
    if (!cover.render) return undefined;
    return LIGHT_COVER.test(cover.render) ? inkFor(255, colors) : WHITE_COLOR;
  }
  const below = getColorBrightness(cover.data?.url ? undefined : colors.bodyFrontBg);
  return inkFor(opacity * veil.brightness + (1 - opacity) * below, colors);
}

/** The colour of texts on a colour or a gradient. On one that is hardly seen, they keep the one that they inherit. */
export function inkOnGround(ground: string, colors: ThemeColors, inherited?: string) {
  const { opacity, brightness } = paintOf(ground);
  return opacity < 0.5 ? inherited : inkFor(brightness, colors);
}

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
