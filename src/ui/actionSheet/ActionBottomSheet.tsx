import { NavigationRouteContext } from '@react-navigation/native';
import { use, useContext, useEffect, useEffectEvent, useRef, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { DebouncedTouchable } from '../buttons/DebouncedTouchable';
import { ListRowContext } from '../react/listRow';
import { ActionList, type ActionListProps } from './ActionList';
import { ActionBottomSheetContext } from './context';

export interface ActionBottomSheetProps<Item = any> extends Omit<ActionListProps<Item>, 'closeBottomSheet'> {
  /** What is pressed to open the sheet. */
  children?: ReactNode;
  renderSheetHeader?: (close: () => void) => ReactNode;
  disabled?: boolean;
  /** Opens the sheet as a press would, whenever it becomes true. */
  shouldOpen?: boolean;
  onActionSheetShow?: () => unknown;
  onActionSheetClose?: () => unknown;
  touchableStyle?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  /** Names the item, so that its open sheet stays when a list replaces the row with a new one for the same item. */
  itemKey?: string;
}

/** The opening whose row has just gone. There is one sheet, so there is one at most. */
let orphan: { itemKey: string; opening: { id: number } } | undefined;

let openings = 0;

const Opener = (props: ActionBottomSheetProps) => {
  const { children, actionButtons, object, errorMessage, disabled, shouldOpen, itemKey } = props;
  const sheet = useContext(ActionBottomSheetContext);
  const opening = useRef({ id: 0 });

  const fill = () => {
    const own = opening.current;
    // Once the sheet shows another item, or this one anew, what belongs to this opening leaves it alone.
    const close = () => void requestAnimationFrame(() => sheet.isOpenFor(own) && sheet.closeBottomSheet());
    sheet.setBottomProps({
      opening: own,
      renderHeader: () => props.renderSheetHeader?.(close),
      renderContent: () => <ActionList key={own.id} {...props} closeBottomSheet={close} />,
    });
    sheet.setBottomSheetClosedCallback(props.onActionSheetClose);
  };

  const open = () => {
    if (props.onActionSheetShow) requestAnimationFrame(props.onActionSheetShow);
    opening.current = { id: ++openings };
    fill();
    requestAnimationFrame(sheet.showBottomSheet);
  };

  const openWhenAsked = useEffectEvent(() => {
    if (shouldOpen && !disabled) open();
  });
  useEffect(() => openWhenAsked(), [shouldOpen]);

  const refresh = useEffectEvent(() => {
    if (sheet.isOpenFor(opening.current)) fill();
  });
  useEffect(() => refresh(), [actionButtons, object, errorMessage]);

  const leave = useEffectEvent(() => {
    const own = opening.current;
    if (!sheet.isOpenFor(own)) return;
    if (!itemKey) return sheet.closeBottomSheet();
    orphan = { itemKey, opening: own };
    requestAnimationFrame(() => {
      if (orphan?.opening !== own) return;
      orphan = undefined;
      if (sheet.isOpenFor(own)) sheet.closeBottomSheet();
    });
  });
  const adopt = useEffectEvent(() => {
    if (!orphan || orphan.itemKey !== itemKey || !sheet.isOpenFor(orphan.opening)) return;
    opening.current = orphan.opening;
    orphan = undefined;
    fill();
  });
  useEffect(() => {
    adopt();
    return () => leave();
  }, []);

  return (
    <DebouncedTouchable
      onPress={open}
      disabled={disabled}
      hitSlop={7}
      style={props.touchableStyle}
      accessibilityLabel={props.accessibilityLabel}
    >
      {children}
    </DebouncedTouchable>
  );
};

/** Opens the app's sheet of actions with the buttons of one item. */
export const ActionBottomSheet = (props: ActionBottomSheetProps) => {
  const row = use(ListRowContext);
  const id: unknown = props.object?.id;
  // Lists reuse a row for another item, which must not come into the open sheet.
  const item = [row, id].join(' ');
  const isListed = row !== undefined && id !== undefined;
  const itemKey = props.itemKey ?? (isListed ? item : undefined);
  // Another screen may list the same item with other buttons.
  const screen = use(NavigationRouteContext)?.key;
  return <Opener key={item} {...props} itemKey={itemKey && `${screen} ${itemKey}`} />;
};
