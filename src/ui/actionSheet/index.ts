/** What can be done with an item: its buttons, and the app's one sheet that offers them. */
export { ActionBottomSheet } from './ActionBottomSheet';
export { filterActions, oneOf, stripActivityTags } from './actions';
export type { ActionButtonSpec, ActionConfig } from './actions';
export { ActionSheetButton } from './ActionSheetButton';
export { ActionSheetHeader, type ActionSheetHeaderProps } from './ActionSheetHeader';
export { ActionBottomSheetContext, withActionBottomSheet } from './context';
export { MoreActionsButton, type MoreActionsButtonProps } from './MoreActionsButton';
export { useActionRun } from './useActionRun';
