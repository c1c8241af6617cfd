export { ADDITIONAL_BOTTOM_SHEET_HEIGHT, ActionBottomSheetContext, withActionBottomSheet } from './context';
export type { ActionBottomSheetControls, SheetContent } from './context';
