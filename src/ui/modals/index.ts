/** What slides in over a screen. */
export { AsideContext, screensChanged } from './aside';
export { BottomModal } from './BottomModal';
export { BottomSheetHeader } from './BottomSheetHeader';
export { ModalContext, ModalType, withModal, type ModalControls } from './context';
export { DialogModal } from './DialogModal';
export { AppBehindSheet, ModalBgState, ModalScaleView, useModalBg } from './ModalScaleView';
export { CoveredContext, PortalHost } from './portal';
export {
  PortalScrollableModal,
  ScrollableModal,
  type ScrollableModalProps,
  type SheetControls,
} from './ScrollableModal';
export { SheetScrollView } from './SheetScrollView';
export { useScrollableModal } from './useScrollableModal';
