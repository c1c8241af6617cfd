/*
 * Wraps the app with a single sheet and hands every screen below it the controls through a
 * context. A screen sets content, style, scrolling and callbacks, then calls `showModal`, which
 * opens the sheet by its reference and makes the app step back. Each setting is a state of its own
 * and outlives the closing, so whoever opens the sheet next has to set whatever should differ. The
 * sheet reports its closing and its going aside, which keeps the app behind in step.
 */
import { createContext, memo, useMemo, useRef, useState, type ComponentType, type ReactNode } from 'react';
import type { ScrollViewProps, StyleProp, ViewStyle } from 'react-native';
import { getFeatureParts } from '../featureParts';
import { AppBehindSheet, ModalBgState, useModalBg } from './ModalScaleView';
import { ScrollableModal, type SheetControls } from './ScrollableModal';

/** What the app's sheet shows: the login, or what its user draws. */
export const ModalType = { auth: 'auth', default: 'default', photoComments: 'photoComments' } as const;
export type ModalType = (typeof ModalType)[keyof typeof ModalType];

/**
 * Replaces the former set as a whole: without `renderHeader` the header of the screen before is
 * gone too.
 */
interface ModalComponents {
  type: ModalType;
  renderContent?: () => ReactNode;
  renderHeader?: (hideModal: () => void) => ReactNode;
}

const nothing = () => {};

/** The app's one sheet, for any screen to fill and open. What is set stays until it is set again. */
const noModal = {
  setModalComponents: nothing as (components: ModalComponents) => void,
  showModal: nothing,
  hideModal: nothing,
  /** Whether a touch beside the sheet and a pull close it. */
  setGestureCloseEnabled: nothing as (isEnabled: boolean) => void,
  setModalStyle: nothing as (style: StyleProp<ViewStyle>) => void,
  setScrollViewProps: nothing as (props: ScrollViewProps) => void,
  setModalCallbacks: nothing as (callbacks: { close?: () => unknown }) => void,
  type: ModalType.default as ModalType,
};
export type ModalControls = typeof noModal;

/**
 * Outside `withModal` the controls do nothing, so a screen drawn on its own can still call them.
 */
export const ModalContext = createContext(noModal);

const useAppModal = () => {
  const sheet = useRef<SheetControls>(null);
  const { cardModalBgState, openCardModalBg, closeCardModalBg } = useModalBg();
  const [components, setModalComponents] = useState<ModalComponents>({ type: ModalType.default });
  const [modalStyle, setModalStyle] = useState<StyleProp<ViewStyle>>();
  const [scrollViewProps, setScrollViewProps] = useState<ScrollViewProps>({});
  const [callbacks, setModalCallbacks] = useState<{ close?: () => unknown }>({});
  const [isGestureCloseEnabled, setGestureCloseEnabled] = useState(true);
  const { type } = components;

  // The state setters keep their identity, so this object changes only with `type`. Setting
  // content or style therefore doesn't redraw the screens that read the context.
  const controls = useMemo<ModalControls>(
    () => ({
      setModalComponents,
      showModal: () => {
        sheet.current?.open();
        openCardModalBg();
      },
      // The app comes forward at once and doesn't wait until the sheet has slid out. A sheet
      // closed by touch gets there through `onClose` below.
      hideModal: () => {
        sheet.current?.close();
        closeCardModalBg();
      },
      setGestureCloseEnabled,
      setModalStyle,
      setScrollViewProps,
      setModalCallbacks,
      type,
    }),
    [type, openCardModalBg, closeCardModalBg],
  );
  return {
    controls,
    components,
    cardModalBgState,
    sheetProps: {
      ref: sheet,
      isAuth: type === ModalType.auth,
      closeOnOverlayTap: isGestureCloseEnabled,
      panGestureEnabled: isGestureCloseEnabled,
      modalStyle,
      scrollViewProps: { keyboardShouldPersistTaps: 'always' as const, ...scrollViewProps },
      onClose: closeCardModalBg,
      // While another screen covers the sheet's own, the sheet is out of view, so the app has to
      // be full size and readable again. It steps back once more when the sheet returns.
      onAside: (isAside: boolean) => (isAside ? closeCardModalBg() : openCardModalBg()),
      // Runs after the slide out, with the callback set last. It isn't cleared, so a screen that
      // sets none would have the former screen's `close` called.
      onClosed: () => callbacks.close?.(),
    },
  };
};

/** Gives the app its sheet. The app steps back while that is open. */
export const withModal = <Props extends object>(Component: ComponentType<Props>) => {
  // The app itself doesn't draw again when its sheet does.
  const App = memo(Component) as unknown as ComponentType<Props>;

  const WithModal = (props: Props) => {
    const { controls, components, cardModalBgState, sheetProps } = useAppModal();
    const { AuthModal } = getFeatureParts();
    const { type, renderContent, renderHeader } = components;

    // Drawn only when no `renderContent` is set, which wins even for the type `auth`. For the
    // other types nothing is drawn then.
    const renderDefault = () => (type === ModalType.auth ? <AuthModal {...props} modal={controls} /> : null);
    return (
      <ModalContext value={controls}>
        <AppBehindSheet isOpen={cardModalBgState === ModalBgState.open}>
          <App {...props} />
        </AppBehindSheet>
        <ScrollableModal {...sheetProps} HeaderComponent={renderHeader?.(controls.hideModal)}>
          {(renderContent ?? renderDefault)()}
        </ScrollableModal>
      </ModalContext>
    );
  };
  return WithModal;
};
