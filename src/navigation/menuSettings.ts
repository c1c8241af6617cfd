import type { Menu, MenuItem } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, stoppedBy } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { PersistorTransform } from '@/store/lists';
import { on, slice } from '@/store/slice';
import type { RootState } from '@/store/state';

/** Whether an entry leads to a page of the site or elsewhere on the web. */
export const isWebPage = ({ type, object }: MenuItem) =>
  type === 'page' || type === 'custom' || (type === 'post_type' && object === 'page');

const withPlainLabel = (item: MenuItem): MenuItem => ({
  ...item,
  label: item.label && titleTrim(item.label),
  ...(Array.isArray(item.section) && { section: item.section.map(withPlainLabel) }),
});

const listOf = (items: unknown): MenuItem[] => (Array.isArray(items) ? items.map(withPlainLabel) : []);

/** The entries of a menu, of which the site may leave out a part. */
export const readMenu = (menu?: Partial<Menu> | null): Menu => ({
  tabbar: listOf(menu?.tabbar),
  more: listOf(menu?.more),
});

export interface MoreSection {
  label?: string;
  screens: { item: MenuItem; routeName: string }[];
}

export interface MenuSettingsState {
  menuLoading: boolean;
  menuLoadingErrorCode: string | null;
  /** The tab that the next tab bar opens on. */
  initialItem: MenuItem | null;
  menu: Menu;
  moreNavSections: MoreSection[];
  restoredState?: boolean;
}

const initialState: MenuSettingsState = {
  menuLoading: false,
  menuLoadingErrorCode: null,
  initialItem: null,
  menu: { tabbar: [], more: [] },
  moreNavSections: [],
};

/** The menu as a start without the site needs it: with these two lists and nothing else. */
export const bothLists = (menu: Partial<Menu>): Menu =>
  isMenu(menu) ? menu : { tabbar: menu.tabbar ?? [], more: menu.more ?? [] };

export const menuSettings = slice(initialState, {
  [ActionTypes.MENU_SCREEN_LOADING]: (state) => ({ ...state, menuLoading: true, menuLoadingErrorCode: null }),
  // An unchanged menu stays the same object: another one makes the navigators anew.
  [ActionTypes.MENU_SCREEN_LOADING_SUCCESS]: (state, { menu, initialItem }) => ({
    ...state,
    menu: JSON.stringify(state.menu) === JSON.stringify(bothLists(menu)) ? state.menu : bothLists(menu),
    menuLoading: false,
    initialItem,
    menuLoadingErrorCode: null,
  }),
  [ActionTypes.MENU_SCREEN_LOADING_FAILURE]: (state, { errorMessage }) => ({
    ...state,
    menuLoading: false,
    menuLoadingErrorCode: errorMessage,
  }),
  [ActionTypes.MENU_SCREEN_ADD_TO_MORE]: (state, { moreNavSections }) => ({ ...state, moreNavSections }),
  // A login ends a pending request, whose menu is that of somebody else.
  ...on([ActionTypes.LOGIN_SUCCESS, ActionTypes.SOCIALLOGIN_SUCCESS], (state: MenuSettingsState) =>
    state.menuLoading ? { ...state, menuLoading: false } : state,
  ),
  [ActionTypes.CHANGE_URL]: () => initialState,
});

declare module '@/store/state' {
  interface RootState {
    menuSettings: MenuSettingsState;
  }
}

export const persistorTransform: PersistorTransform<MenuSettingsState, Pick<MenuSettingsState, 'menu'>> = {
  beforeWrite: ({ menu }) => ({ menu }),
  // An older version of the app kept it as it came.
  afterRead: ({ menu }) => ({ ...initialState, menu: menu && bothLists(menu), restoredState: true }),
};

export const menuSettingsRequested = () => makeAction(ActionTypes.MENU_SCREEN_STARTED);
export const menuSettingsStopped = () => makeAction(ActionTypes.MENU_SCREEN_STOPPED);
export const menuSettingsLoading = () => makeAction(ActionTypes.MENU_SCREEN_LOADING);
export const menuSettingsLoadingSuccess = (menu: Menu, setToCache = false, initialItem: MenuItem | null = null) =>
  makeAction(ActionTypes.MENU_SCREEN_LOADING_SUCCESS, { menu, setToCache, initialItem });
export const menuSettingsLoadingFailure = (errorMessage = 'default') =>
  makeAction(ActionTypes.MENU_SCREEN_LOADING_FAILURE, { errorMessage });
export const menuSettingsAddToMore = (moreNavSections: MoreSection[]) =>
  makeAction(ActionTypes.MENU_SCREEN_ADD_TO_MORE, { moreNavSections });

const isMenu = (menu: unknown): menu is Menu =>
  typeof menu === 'object' &&
  menu !== null &&
  Object.keys(menu).length === 2 &&
  Array.isArray((menu as Menu).tabbar) &&
  Array.isArray((menu as Menu).more);

/** Whether the held menu is good enough for a start without the site. */
export const hasValidData = ({ menu }: Pick<MenuSettingsState, 'menu'>) => isMenu(menu);

export const hasTabs = ({ menuSettings: { menu } }: RootState) => Array.isArray(menu?.tabbar) && menu.tabbar.length > 0;

/** What is asked for one session is not the next one's. */
export const sessionChanges = [
  ActionTypes.LOGOUT,
  ActionTypes.LOGIN_SUCCESS,
  ActionTypes.SOCIALLOGIN_SUCCESS,
  ActionTypes.CHANGE_URL,
];

export const loadMenuSettings = createRequestEpic({
  ofType: [
    ActionTypes.MENU_SCREEN_STARTED,
    ActionTypes.LOGOUT,
    ActionTypes.PURCHASE_SUCCESS,
    ActionTypes.SOCIALLOGIN_SUCCESS,
  ],
  trigger: ({ siteIsGoingToChange, withSignup }) => !siteIsGoingToChange && !withSignup,
  loadingActionBuilder: menuSettingsLoading,
  requestPromiseBuilder: (_action, _state, api, token, appId, appVersion) =>
    api.getAppMenu(token ?? '', appId, appVersion),
  successActionBuilder: ({ initialItem }, menu) => menuSettingsLoadingSuccess(menu, false, initialItem),
  errorActionBuilder: (error) => errorToAction(error, menuSettingsLoadingFailure),
  afterModifications: stoppedBy(...sessionChanges),
});

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    typeof menuSettingsLoadingSuccess | typeof menuSettingsLoadingFailure | typeof menuSettingsAddToMore
  > {}
}
