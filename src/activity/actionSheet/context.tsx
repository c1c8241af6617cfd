import { createContext, memo, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import type { ComponentType, ReactNode } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { hasNotch, isIos } from '@/platform/os';
import { Sheet, type SheetControls } from './Sheet';

/** What pages in the sheet leave free below themselves. */
export const ADDITIONAL_BOTTOM_SHEET_HEIGHT = isIos && hasNotch() ? 60 : 30;

export interface SheetContent {
  renderContent?: () => ReactNode;
  renderHeader?: (close: () => void) => ReactNode;
  /** Stands for whoever filled the sheet, who may later ask whether it still is theirs. */
  owner?: object;
}

const nothing = () => {};

const closed = {
  setBottomProps: nothing as (content: SheetContent) => void,
  showBottomSheet: nothing,
  closeBottomSheet: nothing,
  /** Told of every closing from now on, until another one takes its place. */
  setBottomSheetClosedCallback: nothing as (callback?: () => unknown) => void,
  isOwnedBy: (_owner: object): boolean => false,
};

/** The app's one sheet of actions, for any screen to fill and open. */
export const ActionBottomSheetContext = createContext(closed);

export type ActionBottomSheetControls = typeof closed;

/** Gives the component, and all in it, the sheet of actions. */
export const withActionBottomSheet = <Props extends object>(Component: ComponentType<Props>) => {
  // The app itself doesn't draw again when its sheet does.
  const Wrapped = memo(Component) as unknown as ComponentType<Props>;

  const WithActionBottomSheet = (props: Props) => {
    const [content, setContent] = useState<SheetContent>({});
    const owner = useRef<object>(undefined);
    const onClosed = useRef<() => unknown>(undefined);
    const sheet = useRef<SheetControls>(null);

    const controls = useMemo<ActionBottomSheetControls>(
      () => ({
        setBottomProps: (next) => {
          owner.current = next.owner;
          setContent(next);
        },
        showBottomSheet: () => {
          Keyboard.dismiss();
          sheet.current?.open();
        },
        closeBottomSheet: () => sheet.current?.close(),
        setBottomSheetClosedCallback: (callback) => {
          onClosed.current = callback;
        },
        isOwnedBy: (asking) => owner.current === asking,
      }),
      [],
    );
    const { closeBottomSheet } = controls;
    useEffect(() => {
      const subscription = Keyboard.addListener('keyboardDidShow', closeBottomSheet);
      return () => subscription.remove();
    }, [closeBottomSheet]);

    return (
      <ActionBottomSheetContext value={controls}>
        <View style={styles.app}>
          <Wrapped {...props} />
        </View>
        <Sheet
          ref={sheet}
          onClosed={useCallback(() => void onClosed.current?.(), [])}
          HeaderComponent={content.renderHeader?.(closeBottomSheet)}
        >
          {content.renderContent?.()}
        </Sheet>
      </ActionBottomSheetContext>
    );
  };
  return WithActionBottomSheet;
};

const styles = StyleSheet.create({ app: { flex: 1 } });
