/** What can be done with an item: its buttons, and the app's one sheet that offers them. */
export { ActionBottomSheet, type ActionBottomSheetProps } from './ActionBottomSheet';
export { filterActions, oneOf, stripActivityTags } from './actions';
export type { ActionButtonSpec, ActionConfig, ActionFlowStep } from './actions';
export { ActionSheetButton, type ActionSheetButtonProps } from './ActionSheetButton';
export { ActionSheetHeader, type ActionSheetHeaderProps } from './ActionSheetHeader';
export { ADDITIONAL_BOTTOM_SHEET_HEIGHT, ActionBottomSheetContext, withActionBottomSheet } from './context';
export type { ActionBottomSheetControls, SheetContent } from './context';
export { MoreActionsButton, type MoreActionsButtonProps } from './MoreActionsButton';
export { useActionRun } from './useActionRun';
