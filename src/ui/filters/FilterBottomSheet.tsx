import { createContext, memo, useEffect, useEffectEvent, useMemo, useRef, useState, type ComponentType } from 'react';
import type { ReactNode } from 'react';
import { Keyboard } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppBehindSheet, ScrollableModal, type SheetControls } from '../modals';
import { useTheme } from '../theme';

/** What the sheet shows: the main filters, all of them, or one sub-filter by its key. */
export type FilterView = 'mainFilter' | 'all' | (string & {});

type Close = (isByChoice?: boolean) => void;
type Render = (view: FilterView | undefined, close: Close) => ReactNode;

export interface FilterSheetProps {
  renderContent?: Render;
  renderHeader?: Render;
  bottomSheetCallbackEnabled?: boolean;
  /** Leaves the screen behind as it is. */
  disableCardModalBG?: boolean;
  dismissKeyboardOnFilterModalOpen?: boolean;
}

interface FilterSheetCallbacks {
  bottomSheetOpenCallback?: () => unknown;
  bottomSheetClosedCallback?: (isByChoice: boolean) => unknown;
}

const nothing = () => {};

const noSheet = {
  setFilterProps: nothing as (props: FilterSheetProps) => void,
  showFilter: nothing as (view: FilterView) => void,
  closeFilter: nothing as Close,
  setCallbackProps: nothing as (props: FilterSheetCallbacks) => void,
};
export type FilterSheetControls = typeof noSheet;

/** The app's one sheet of filters, which the list in view fills. */
export const FilterBottomSheetContext = createContext(noSheet);

/** What it shows now. Apart from the rest, since chips follow it and whole lists needn't. */
export const FilterViewContext = createContext<FilterView | undefined>(undefined);

const useFilterSheet = () => {
  const [filterProps, setFilterProps] = useState<FilterSheetProps>({});
  const [callbacks, setCallbackProps] = useState<FilterSheetCallbacks>({});
  const [filterView, setFilterView] = useState<FilterView>();
  const [isOpen, setIsOpen] = useState(false);
  const isByChoice = useRef(false);
  const sheet = useRef<SheetControls>(null);

  const hidesKeyboard = useRef(false);
  useEffect(() => {
    hidesKeyboard.current = Boolean(filterProps.dismissKeyboardOnFilterModalOpen);
  }, [filterProps]);

  const controls = useMemo<FilterSheetControls>(
    () => ({
      setFilterProps,
      setCallbackProps,
      showFilter: (view) => {
        setFilterView(view);
        setIsOpen(true);
        if (hidesKeyboard.current) Keyboard.dismiss();
        sheet.current?.open();
      },
      closeFilter: (byChoice) => {
        isByChoice.current = byChoice === true;
        setIsOpen(false);
        sheet.current?.close();
      },
    }),
    [],
  );

  const wasOpen = useRef(isOpen);
  const tell = useEffectEvent(() => {
    if (wasOpen.current === isOpen) return;
    wasOpen.current = isOpen;
    if (!filterProps.bottomSheetCallbackEnabled) return;
    if (isOpen) callbacks.bottomSheetOpenCallback?.();
    else callbacks.bottomSheetClosedCallback?.(isByChoice.current);
  });
  useEffect(() => tell(), [isOpen]);

  const onClose = () => setIsOpen(false);
  // A second tap on a chip may have opened it again while it slid away.
  const onClosed = () => {
    if (!isOpen) setFilterView(undefined);
  };
  return { controls, filterProps, filterView, isOpen, sheet, onClose, onClosed };
};

/** Gives the component, and all in it, the sheet of filters. The app behind it steps back while it is open. */
export const withFilterBottomSheet = <Props extends object>(Component: ComponentType<Props>) => {
  const App = memo(Component) as unknown as ComponentType<Props>;

  const WithFilterBottomSheet = (props: Props) => {
    const { controls, filterProps, filterView, isOpen, sheet, onClose, onClosed } = useFilterSheet();
    const { colors } = useTheme();
    const { top } = useSafeAreaInsets();
    const { renderHeader, renderContent, disableCardModalBG } = filterProps;

    return (
      <FilterBottomSheetContext value={controls}>
        <FilterViewContext value={filterView}>
          <AppBehindSheet isOpen={isOpen} enabled={!disableCardModalBG}>
            <App {...props} />
          </AppBehindSheet>
          <ScrollableModal
            ref={sheet}
            onClose={onClose}
            onClosed={onClosed}
            onAside={(isAside) => isAside && controls.closeFilter()}
            modalTopOffset={top}
            modalStyle={{ backgroundColor: colors.filterBottomSheetBg }}
            HeaderComponent={renderHeader?.(filterView, controls.closeFilter)}
          >
            {renderContent?.(filterView, controls.closeFilter)}
          </ScrollableModal>
        </FilterViewContext>
      </FilterBottomSheetContext>
    );
  };
  return WithFilterBottomSheet;
};
