import { createContext, memo, useEffect, useMemo, useRef, useState } from 'react';
import type { ComponentType, ReactNode } from 'react';
import { Keyboard, StyleSheet, useWindowDimensions } from 'react-native';
import { hasNotch, isIos } from '@/platform/os';
import { ScrollableModal, type SheetControls } from '../modals';
import { Behind } from '../overlays/Behind';
import { DEVICE_HEIGHT, TOP_SAFE_AREA } from '../theme';

export interface SheetContent {
  renderContent?: () => ReactNode;
  renderHeader?: (close: () => void) => ReactNode;
  /** Stands for one opening, so that whoever filled the sheet can tell whether it still is theirs. */
  opening?: object;
}

const nothing = () => {};

const noSheet = {
  setBottomProps: nothing as (content: SheetContent) => void,
  showBottomSheet: nothing,
  closeBottomSheet: nothing,
  /** Told of every closing from now on, until another one takes its place. */
  setBottomSheetClosedCallback: nothing as (callback?: () => unknown) => void,
  /** Whether the sheet shows what this opening filled it with. */
  isOpenFor: (_opening: object): boolean => false,
};

/** The app's one sheet of actions, for any screen to fill and open. */
export const ActionBottomSheetContext = createContext(noSheet);

/** The room that custom code leaves below what it puts into the sheet. */
export const ADDITIONAL_BOTTOM_SHEET_HEIGHT = isIos && hasNotch() ? 60 : 30;

export type ActionBottomSheetControls = typeof noSheet;

/** The sheet, and what its users hold of it for as long as the app runs. */
const useActionSheet = () => {
  const [content, setContent] = useState<SheetContent>({});
  const sheet = useRef<SheetControls>(null);
  const opening = useRef<object>(undefined);
  const closedCallback = useRef<() => unknown>(undefined);
  // One item's sheet may still be on its way out when the next one is filled and opened.
  const shown = useRef<object>(undefined);
  const isClosing = useRef(false);
  const isReopened = useRef(false);
  const [isShown, setShown] = useState(false);

  const controls = useMemo<ActionBottomSheetControls>(
    () => ({
      setBottomProps: (next) => {
        opening.current = next.opening;
        setContent(next);
      },
      showBottomSheet: () => {
        Keyboard.dismiss();
        isReopened.current = isClosing.current;
        shown.current = opening.current;
        sheet.current?.open();
      },
      closeBottomSheet: () => sheet.current?.close(),
      setBottomSheetClosedCallback: (callback) => {
        closedCallback.current = callback;
      },
      isOpenFor: (asked) => opening.current === asked,
    }),
    [],
  );

  const onOpen = () => setShown(true);
  const onClose = () => {
    isClosing.current = true;
    setShown(false);
  };
  const onClosed = () => {
    const isNextOnItsWay = isReopened.current || opening.current !== shown.current;
    isClosing.current = isReopened.current = false;
    if (isNextOnItsWay) return;
    // Nobody needs an item's buttons any more; what a screen filled in itself stays for its next opening.
    if (opening.current) controls.setBottomProps({});
    closedCallback.current?.();
  };
  // Its buttons are of no use any more when somebody comes back to the screen.
  const onAside = (isAside: boolean) => isAside && controls.closeBottomSheet();
  return { content, controls, isShown, sheetProps: { ref: sheet, onOpen, onClose, onClosed, onAside } };
};

/** Gives the component, and all in it, the sheet of actions. */
export const withActionBottomSheet = <Props extends object>(Component: ComponentType<Props>) => {
  // The app itself doesn't draw again when its sheet does.
  const App = memo(Component) as unknown as ComponentType<Props>;

  const WithActionBottomSheet = (props: Props) => {
    const { content, controls, isShown, sheetProps } = useActionSheet();
    const { width, height } = useWindowDimensions();
    const { closeBottomSheet } = controls;
    useEffect(() => {
      const subscription = Keyboard.addListener('keyboardDidShow', closeBottomSheet);
      return () => subscription.remove();
    }, [closeBottomSheet]);

    return (
      <ActionBottomSheetContext value={controls}>
        <Behind isCovered={isShown}>
          <App {...props} />
        </Behind>
        <ScrollableModal
          {...sheetProps}
          modalStyle={width > height && styles.besideCutout}
          HeaderComponent={content.renderHeader?.(closeBottomSheet)}
        >
          {content.renderContent?.()}
        </ScrollableModal>
      </ActionBottomSheetContext>
    );
  };
  return WithActionBottomSheet;
};

const styles = StyleSheet.create({
  besideCutout: { width: DEVICE_HEIGHT - TOP_SAFE_AREA, alignSelf: 'center' },
});
