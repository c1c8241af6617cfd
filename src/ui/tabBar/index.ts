/** What screens know of the bottom tab bar: the names of its routes, and the room it takes. */
import { FontManager } from '../theme/fontManager';

/** The tab navigator's identifier: screens find it by this name among their parents, to hear of presses on its tabs. */
export const TQAppTabs = 'TQAppTabs';

const MORE_MENU = 'MoreMenu';

export const constructTabRouteName = (baseName: string, position: number) => `${baseName}TabRoute${position}`;
export const constructMoreMenuRouteName = (baseName: string, position: number) => `${baseName}${MORE_MENU}${position}`;
/** The name of the route table that a route of the More menu was made from; other names stay as they are. */
export const baseRouteName = (routeName: string): string => routeName.split(MORE_MENU)[0]!;

/** Whether a route is the first screen of a tab. */
export const isMainNavigator = (route?: { params?: object }): boolean =>
  Boolean((route?.params as { isMainNavigator?: boolean } | undefined)?.isMainNavigator);

interface MenuIconLook {
  box_style?: string;
  style?: string;
}

/** The variant of the icon font in which the site wants a menu entry's icon. */
export const getMenuFontIconVariant = ({ box_style, style }: MenuIconLook, isActive: boolean) => {
  const fill = style === 'filled' || isActive ? 'filled' : 'lined';
  if (!box_style || box_style === 'none') return fill;
  return box_style === 'round' ? (`round-${fill}` as const) : (`box-${fill}` as const);
};

const USUAL_HEIGHT = 50;

const adjusted = (height: number) => FontManager.applyFontHeightAdjustment(height, 'appTabBar');

interface Heights {
  current: number;
  measured: number;
  max: number;
}

let heights: Heights | undefined;

// The fonts are measured at the start, so the first height is worked out when somebody asks for it.
const read = (): Heights => {
  const usual = adjusted(USUAL_HEIGHT);
  heights ??= { current: usual, measured: usual, max: usual };
  return heights;
};

/** The one record of the tab bar's height, whichever instance reads or writes it. */
export class TabBarHeightManager {
  setHeight(measured: number): void {
    const current = adjusted(measured);
    heights = { current, measured, max: Math.max(current, read().current) };
  }

  getHeight = () => read().current;
  /** As it was measured, without what the font needs. */
  _getHeight = () => read().measured;
  getMaxHeight = () => read().max;
}

export const {
  getHeight: getBottomTabBarHeight,
  _getHeight: getBottomTabBarRealHeight,
  getMaxHeight: getBottomTabBarMaxHeight,
} = new TabBarHeightManager();
