/*
 * Holds the colours and fonts that the Bible screens share. Styles name a font by its key through
 * inFont, which looks up the family name in bibleFonts; fontFaces ties the same family names to
 * font files, so a new font needs an entry in both.
 */
import sansRegular from '@expo-google-fonts/source-sans-pro/SourceSansPro_400Regular.ttf';
import sansBold from '@expo-google-fonts/source-sans-pro/SourceSansPro_700Bold.ttf';
import serifRegular from '@expo-google-fonts/source-serif-pro/SourceSerifPro_400Regular.ttf';

/** The Bible screens look the same on every site. */
export const ACCENT = '#3288BD';
export const LINE = '#E2E5E6';

export const bibleColors = {
  black: '#000000',
  white: '#FFFFFF',
  highlight: '#E2F4FF',
  musicPlayerBg: '#F5F9FC',
  verseNumber: ACCENT,
};

export const bibleFonts = {
  sourceSerifProRegular: 'SourceSerifPro-Regular',
  sans: 'SourceSansPro',
  sansRegular: 'SourceSansPro-Regular',
  sansBold: 'SourceSansPro-Bold',
};

/**
 * Two of the family names share one file, sansRegular.
 */
export const fontFaces = {
  [bibleFonts.sourceSerifProRegular]: serifRegular,
  [bibleFonts.sans]: sansRegular,
  [bibleFonts.sansRegular]: sansRegular,
  [bibleFonts.sansBold]: sansBold,
};

/** The style of a black text. */
export const inFont = (font: keyof typeof bibleFonts, fontSize: number) => ({
  fontFamily: bibleFonts[font],
  fontSize,
  color: bibleColors.black,
});
