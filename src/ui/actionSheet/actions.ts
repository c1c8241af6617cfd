import type { ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { TextKey, Translate } from '@/i18n';
import type { RootState } from '@/store/state';
import type { IconRecord } from '../icons';
import type { GlobalStyles } from '../theme';

/** One button of an item. Its texts are keys of translations. */
export interface ActionButtonSpec<Item = any> {
  label: TextKey;
  icon?: IconRecord;
  /** Gives what is dispatched. A button that did its work itself gives an action of the type `NOTHING`. */
  doFunction?: (item: Item, promptValue?: string) => unknown;
  /** False where the result isn't to be dispatched. */
  useDispatch?: boolean;
  /** The press leads elsewhere, so there is nothing to wait for. */
  isNavigation?: boolean;

  /** Asked before anything is done. */
  confirmMessage?: TextKey;
  /** Asks for a text, which `doFunction` gets. */
  promptMessage?: TextKey;
  promptDefaultValue?: (item: Item) => string;
  /** What keeps the button from working, with texts in the person's language. */
  onPressValidation?: { isValid?: (item: Item) => boolean; errorTitle?: string; errorMessage?: string };
  /** The failure that the button's work may end in. */
  getError?: (state: RootState) => unknown;

  /** Stands in the label's place until the first press, which only shows the label. */
  secondaryLabel?: (item: Item, global: GlobalStyles, textColor: string | undefined, t: Translate) => ReactElement;
  danger?: boolean;
  highlight?: boolean;
  style?: StyleProp<ViewStyle>;
  isInactive?: boolean;
  onInactivePress?: () => unknown;

  hasSwitch?: boolean;
  switchState?: boolean;
  switchDisabled?: boolean;
  switchOnValueChange?: (isOn: boolean) => unknown;

  /** A row of round buttons shows it with `actionIcon` and `actionLabel`; a press there opens the sheet with it. */
  opensBottomSheet?: boolean;
  actionIcon?: IconRecord;
  actionLabel?: TextKey;
}

/** One of several states that an item may be in, and the buttons that it has then. */
export interface ActionFlowStep<Item = any> {
  check: (item: Item) => unknown;
  buttons: ActionButtonSpec<Item>[];
}

export interface ActionConfig<Item = any> {
  /** Without this field the item has none of the buttons. */
  permissionField?: string;
  /** The first one whose check passes counts. */
  flow: ActionFlowStep<Item>[];
}

/** An item's one button out of several, each with the state in which it stands there. */
export const oneOf = <Item>(...steps: [check: (item: Item) => unknown, button: ActionButtonSpec<Item>][]) => ({
  flow: steps.map(([check, button]): ActionFlowStep<Item> => ({ check, buttons: [button] })),
});

/** The buttons that an item has now. */
export const filterActions = <Item extends object>(
  configs: readonly ActionConfig<Item>[],
  item: Item,
): ActionButtonSpec<Item>[] =>
  configs.flatMap(({ permissionField, flow }) => {
    if (permissionField && !(item as Record<string, unknown>)[permissionField]) return [];
    return flow.find(({ check }) => check(item))?.buttons ?? [];
  });

const images = /<img\b[^<>]*>/gi;
const emptyElements = /<([a-z][\w-]*)(?:\s[^<>]*)?><\/\1>/gi;

/** The line that tells what an activity is about, without its pictures and what they leave empty. */
export const stripActivityTags = (html?: string | null): string =>
  html ? html.replace(images, ' ').replace(emptyElements, '') : '<p></p>';
