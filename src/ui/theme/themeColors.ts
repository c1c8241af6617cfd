/*
 * Builds the app's colour table in two steps from the colours configured for a site. The base step
 * puts the site's colours over a default cover background, then lays the fixed colours and the
 * ones computed from the site's on top. The theme step spreads custom colours from the external
 * code setup over that base, then adds the quiz label colours and the colours of the auth inputs.
 * In both steps a later spread wins over an earlier one, so the order decides which source has the
 * last word.
 */
import { getExternalCodeSetup } from '@/hooks';
import type { AppColors } from '@/store/config';
import { shadeColor, shadeColorForBackground } from '@/lib/colors';
import * as constants from './constants';

/** Colours that a site may add. */
type SiteColor =
  | 'authBgColor'
  | 'authTextColor'
  | 'authFieldBgColor'
  | 'authFieldTextColor'
  | 'authButtonBgColor'
  | 'authButtonTextColor'
  | 'regBgColor'
  | 'regTextColor'
  | 'regFieldBgColor'
  | 'regFieldTextColor'
  | 'regButtonBgColor'
  | 'regButtonTextColor'
  | 'iapBenefitsCheckmark'
  | 'contentLoaderColor'
  | 'coverImageBg'
  | 'labelBgColor'
  | 'labelTextColor'
  | 'lightText'
  | 'coursesLabelCompleted'
  | 'coursesLabelProgress'
  | 'coursesLabelStart'
  | 'coursesLabelNotEnrolled'
  | 'coursesLabelFree';

/**
 * The added names are optional, so reading one, such as `authBgColor`, may give undefined.
 */
export type SiteColors = AppColors & Partial<Record<SiteColor, string>>;

const fixedColors = {
  whiteColor: constants.WHITE_COLOR,
  paleWhiteColor: constants.PALE_WHITE_COLOR,
  blackColor: constants.BLACK_COLOR,
  darkBlueColor: constants.DARK_BLUE_COLOR,
  greyColor: constants.GREY_COLOR,
  lightWhite: constants.LIGHT_WHITE_COLOR,
  mediumWhite: constants.MEDIUM_WHITE_COLOR,
  darkGreyColor: constants.DARK_GREY_COLOR,
  lightGreyColor: constants.LIGHT_GREY_COLOR,
  successColor: constants.SUCCESS_COLOR,
  warningColor: constants.WARNING_COLOR,
  errorTextColor: constants.ERROR_TEXT_COLOR,
  xProfileTextColor: constants.XPROFILE_TEXT_COLOR,
  xProfileMetaTextColor: constants.XPROFILE_META_TEXT_COLOR,
  filterBg: constants.FILTER_BG,
  tagBackground: constants.TAG_BACKGROUND,
  borderColorAlt: constants.BORDER_COLOR_ALT,
  inputBorderColorAlt: constants.INPUT_BORDER_COLOR_ALT,
  optionsInactiveColor: constants.OPTIONS_INACTIVE_COLOR,
  defaultBlockButtonBackgroundColor: constants.DEFAULT_BLOCK_BUTTON_BACKGROUND_COLOR,
  shadowText: constants.SHADOW_TEXT,
  shadow: constants.SHADOW,
  tqDarkColor: constants.TQ_DARK_COLOR,
  tqSignatureOrangeColor: constants.TQ_SIGNATURE_ORANGE_COLOR,
};

/** The states of a quiz question mean the same in every app. */
const quizLabelColors = {
  currentLabel: '#235af3',
  reviewLabel: '#ED9615',
  answeredLabel: '#a1b6c9',
  correctLabel: '#00c349',
  incorrectLabel: '#f11414',
};

/**
 * Reads only the site's colours, before custom ones are applied. A custom `primaryColor` therefore
 * replaces that entry alone: `linkColor` and `highlightColor` keep the site's primary colour
 * unless they are customised too.
 */
const deriveColors = (site: SiteColors) => {
  const overHeader = (color: string, alpha: number) => shadeColorForBackground(color, site.headerBg, alpha);
  return {
    searchColor: shadeColor(constants.BLACK_COLOR, 0.9),
    searchPlaceholderColor: overHeader(constants.BLACK_COLOR, 0.6),
    searchBgColor: overHeader(constants.BLACK_COLOR, 0.1),
    lightSearchColor: shadeColor(constants.WHITE_COLOR, 0.95),
    searchPlaceholderLightColor: overHeader(constants.WHITE_COLOR, 0.8),
    lightSearchBg: overHeader(constants.WHITE_COLOR, 0.2),
    authBg: site.authBgColor,
    regBg: site.regBgColor,
    linkColor: site.primaryColor,
    lightTextColor: site.descLightTextColor,
    linkArrowColor: shadeColor(site.primaryColor, 0.45),
    iconsColor: constants.GREY_COLOR,
    coursesBg: site.bodyBg,
    highlightColor: site.primaryColor,
    filterBottomSheetBg: site.bodyBg,
    textIconColor: shadeColor(site.textColor, 0.5),
    placeholderColor: shadeColor(site.textColor, 0.5),
    iapBenefitsCheckmarkBg: shadeColor(site.iapBenefitsCheckmark, 0.2),
  };
};

const inputColors = ({ textColor }: SiteColors) => {
  const custom: Partial<Record<string, string>> = getExternalCodeSetup().cssApi.inputColors ?? {};
  // `||` makes an empty string fall back just as a missing value does. With only
  // `inputBorderColor` customised, the border takes it, while placeholder and icon get `textColor`
  // at 0.28 and the focus border gets `textColor` unchanged.
  return {
    inputPlaceholderColor: custom.inputPlaceholderColor || shadeColor(textColor, 0.28),
    inputBorderColor: custom.inputBorderColor || shadeColor(textColor, 0.12),
    inputFocusBorderColor: custom.inputFocusBorderColor || textColor,
    inputIconColor: custom.inputIconColor || shadeColor(textColor, 0.28),
  };
};

/** The site's colours, the ones that are the same everywhere, and those made from them. */
export const buildBaseColors = (site: SiteColors) => ({
  coverImageBg: '#809AB4',
  ...site,
  ...fixedColors,
  ...deriveColors(site),
});
export type BaseColors = ReturnType<typeof buildBaseColors>;

/**
 * Pass the base that was built from the same `site`: the input colours are worked out from
 * `site.textColor`, not from `base`. Custom colours can replace base entries, fixed ones included,
 * but not the quiz labels, which are spread after them.
 */
export const buildThemeColors = (site: SiteColors, base: BaseColors) => ({
  ...base,
  ...(getExternalCodeSetup().cssApi.customColors as Partial<BaseColors>),
  ...quizLabelColors,
  authInputColors: inputColors(site),
});
export type ThemeColors = ReturnType<typeof buildThemeColors>;
