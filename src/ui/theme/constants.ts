import { Dimensions, useWindowDimensions } from 'react-native';
import { hasNotch, isIos, select } from '@/platform/os';
import { windowInsets } from '@/platform/windowInsets';

// Measured once: a phone turned later keeps the layout it started with.
const shown = Dimensions.get('window');
const { top: topInset = 0, bottom: bottomInset = 0 } = windowInsets ?? {};
/** What Android's bars take of the window. There the app lies between them, on iOS behind them. */
const besideApp = isIos ? 0 : topInset + bottomInset;
const isNotchedIphone = isIos && hasNotch();

export const HEADERHEIGHT = select({ ios: 44, android: 56 });
/** What a header leaves free above itself: on Android the system does. */
export const BARHEIGHT = select({ ios: topInset, android: 0 });
export const NAV_HEIGHT = HEADERHEIGHT + BARHEIGHT;
export const STATUS_BAR_HEIGHT = topInset;

// The app may start on a phone that is held sideways, and iPads turn.
export const DEVICE_WIDTH = Math.min(shown.width, shown.height);
export const DEVICE_HEIGHT = Math.max(shown.width, shown.height) - besideApp;
/** The app's height for layouts that follow the window. */
export const useWindowHeight = (): number => useWindowDimensions().height - besideApp;
/** The margin at both sides of a page. */
export const GUTTER = 17;
export const TOP_SAFE_AREA = isNotchedIphone ? 44 : 0;
export const BOTTOM_SAFE_AREA = isNotchedIphone ? 45 : 20;

export const LIST_FILTER_HEIGHT = 61;
export const SEGMENT_FILTER_HEIGHT = 53;
export const BOTTOM_SHEET_HEADER_HEIGHT = 64;
export const LIST_PROGRESS_VIEW_OFFSET_ANDROID = 192;
/** The widest that an item of the feed gets on a tablet. */
export const ACTIVITY_ITEM_IPAD_TABLET_MAX_WIDTH = DEVICE_WIDTH / 1.4;

/** The screen header shrinks while the page scrolls this far. */
export const INITIAL_HEADER_SCROLL = 0;
export const SCROLL_RANGE = INITIAL_HEADER_SCROLL + 30;

export const TQ_SIGNATURE_FONT_FAMILY = { medium: 'RobotoMedium' } as const;

export const WHITE_COLOR = '#FFFFFF';
export const PALE_WHITE_COLOR = '#EDEEF2';
export const BLACK_COLOR = '#000000';
export const DARK_BLUE_COLOR = '#122b46';
export const GREY_COLOR = 'rgba(0,0,0,0.33)';
export const LIGHT_WHITE_COLOR = 'rgba(255,255,255,0.33)';
export const MEDIUM_WHITE_COLOR = 'rgba(255,255,255,0.7)';
export const DARK_GREY_COLOR = 'rgba(0,0,0,0.55)';
export const LIGHT_GREY_COLOR = 'rgba(70,89,135,0.10)';
export const SUCCESS_COLOR = '#10D639';
export const WARNING_COLOR = '#FF3B30';
export const ERROR_TEXT_COLOR = '#A84B46';
export const XPROFILE_TEXT_COLOR = '#080808';
export const XPROFILE_META_TEXT_COLOR = '#787E8B';
export const FILTER_BG = 'rgba(98, 100, 151, 0.11)';
export const LIST_HEADER_BG = '#F9F9F9';
export const TAG_BACKGROUND = '#F7F8F9';
export const HEADER_BORDER_COLOR = 'rgba(87, 87, 91,0.4)';
export const BORDER_COLOR_ALT = '#c6c6c8';
export const INPUT_BORDER_COLOR_ALT = '#95A0AC';
export const OPTIONS_INACTIVE_COLOR = '#C3C5CA';
export const DEFAULT_BLOCK_BUTTON_BACKGROUND_COLOR = '#32383B';
export const SHADOW_TEXT = 'rgba(0, 0, 0, 0.4)';
export const SHADOW = 'rgba(0, 0, 0, 0.05)';
export const TQ_DARK_COLOR = '#333659';
export const TQ_SIGNATURE_ORANGE_COLOR = '#df613c';

/** A bar keeps its height and holds three texts side by side, so they grow only so far with the system's text size. */
export const MAX_SCALE_IN_BARS = 1.2;

/** Texts on a picture grow only so far, as the picture keeps its height. */
export const MAX_SCALE_ON_PICTURES = 2;
