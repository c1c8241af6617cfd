import { isValidElement, useImperativeHandle, type ComponentType, type ReactNode, type Ref } from 'react';
import { FlatList, StyleSheet, View, type FlatListProps, type ScrollViewProps } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { hasNotch, isIos } from '@/platform/os';
import { correctBottomSafeArea, useTheme } from '../theme';
import { useKeyboard } from '../device/useKeyboard';
import { useViewAsButtonHeight } from '../session/viewAs';
import { Portal } from './portal';
import { SheetScrollView, type Scroller } from './SheetScrollView';
import { SheetWindow } from './SheetWindow';
import { usePhase, type Told } from './usePhase';

export interface SheetControls {
  open: () => void;
  close: () => void;
}

type Part = ReactNode | ComponentType;

export interface ScrollableModalProps extends Told {
  ref?: Ref<SheetControls>;
  innerRef?: Ref<SheetControls>;
  /** Stand still above and below what scrolls. */
  HeaderComponent?: Part;
  FooterComponent?: Part;
  children?: ReactNode;
  scrollViewProps?: ScrollViewProps;
  /** Of a list that takes the children's place. */
  flatListProps?: FlatListProps<any>;
  listRef?: Ref<FlatList>;
  contentRef?: Ref<Scroller>;

  /** As high as its content; otherwise it fills the screen or has the height given. */
  adjustToContentHeight?: boolean;
  /** As high as its content, but only while no keyboard is up. */
  adjustToContentHeightOnkeyboardHide?: boolean;
  modalHeight?: number;
  useFullHeight?: boolean;
  /** Left free above the highest sheet. */
  modalTopOffset?: number;
  modalStyle?: StyleProp<ViewStyle>;
  /** For screens that keep clear of the keyboard and the phone's edges themselves, such as the login. */
  isAuth?: boolean;

  closeOnOverlayTap?: boolean;
  panGestureEnabled?: boolean;
  /** How far it is pulled to close. */
  threshold?: number;
}

const draw = (Given: Part) => {
  if (!Given || typeof Given === 'string' || isValidElement(Given)) return Given as ReactNode;
  const Drawn = Given as ComponentType;
  return <Drawn />;
};

/** Some of the screen is always left to touch beside the sheet. */
const LEAST_BESIDE = 10;

const useTop = ({ modalTopOffset, useFullHeight, isAuth }: ScrollableModalProps) => {
  const { top } = useSafeAreaInsets();
  const bar = useViewAsButtonHeight();
  const besideBar = bar && !(isIos && hasNotch()) ? bar - 10 : bar;
  if (modalTopOffset !== undefined || useFullHeight) return modalTopOffset ?? 0;
  return isAuth ? top : Math.max(top, LEAST_BESIDE) + besideBar;
};

const useHeight = (props: ScrollableModalProps): ViewStyle => {
  const { keyboardShown } = useKeyboard();
  const { adjustToContentHeight = true, adjustToContentHeightOnkeyboardHide, modalHeight, isAuth } = props;
  const isFitted = isAuth || adjustToContentHeight || (adjustToContentHeightOnkeyboardHide && !keyboardShown);
  if (isFitted) return { maxHeight: modalHeight };
  return modalHeight ? { height: modalHeight } : { flexGrow: 1 };
};

const Content = (props: ScrollableModalProps) => {
  const { flatListProps, scrollViewProps, contentRef, children, isAuth } = props;
  const insets = useSafeAreaInsets();
  const ownsScrolling = !isAuth && scrollViewProps?.scrollEnabled !== false;
  const below = { paddingBottom: ownsScrolling ? correctBottomSafeArea(insets.bottom) : 0 };
  const footer = draw(props.FooterComponent);
  const scrolling = { style: styles.scroller, contentContainerStyle: footer ? undefined : below };
  return (
    <SafeAreaInsetsContext value={ownsScrolling ? { ...insets, bottom: 0 } : insets}>
      {draw(props.HeaderComponent)}
      {flatListProps ? (
        <FlatList
          {...flatListProps}
          ref={props.listRef}
          style={[scrolling.style, flatListProps.style]}
          contentContainerStyle={[scrolling.contentContainerStyle, flatListProps.contentContainerStyle]}
          renderScrollComponent={(scrollProps) => <SheetScrollView {...scrollProps} />}
        />
      ) : (
        <SheetScrollView
          {...scrollViewProps}
          ref={contentRef}
          style={[scrolling.style, scrollViewProps?.style]}
          contentContainerStyle={[scrolling.contentContainerStyle, scrollViewProps?.contentContainerStyle]}
        >
          {children}
        </SheetScrollView>
      )}
      {footer && <View style={below}>{footer}</View>}
    </SafeAreaInsetsContext>
  );
};

interface WindowProps extends ScrollableModalProps {
  isOpen: boolean;
  isAside: boolean;
  close: () => void;
}

const Window = ({ isOpen, isAside, close, ...props }: WindowProps) => {
  const { colors } = useTheme();
  const height = useHeight(props);
  return (
    <SheetWindow
      isOpen={isOpen}
      isAside={isAside}
      onRequestClose={close}
      closeOnOverlayTap={props.closeOnOverlayTap}
      isEnabled={props.panGestureEnabled}
      isTopOnly={props.scrollViewProps?.scrollEnabled === false}
      threshold={props.threshold}
      avoidKeyboard={!props.isAuth}
      topOffset={useTop(props)}
      style={[
        styles.sheet,
        // The edge is seen over a dark page too.
        { backgroundColor: colors.filterBottomSheetBg, boxShadow: `0 -1px 0 ${colors.borderColor}` },
        height,
        props.modalStyle,
      ]}
    >
      <Content {...props} />
    </SheetWindow>
  );
};

type Place = ComponentType<{ isAside: boolean; children: ReactNode }>;

const createSheet = (Around: Place) => {
  const Sheet = ({ ref, innerRef, ...props }: ScrollableModalProps) => {
    const { isThere, isOpen, isAside, open, close } = usePhase(props);
    useImperativeHandle(ref, () => ({ open, close }), [open, close]);
    useImperativeHandle(innerRef, () => ({ open, close }), [open, close]);
    if (!isThere) return null;
    return (
      <Around isAside={isAside}>
        <Window {...props} isOpen={isOpen} isAside={isAside} close={close} />
      </Around>
    );
  };
  return Sheet;
};

/** A sheet that comes up from the bottom of its screen. Its owner opens and closes it through the reference. */
export const ScrollableModal = createSheet(({ children }) => children);
/** A sheet that comes up over the whole app, wherever its owner stands. */
export const PortalScrollableModal = createSheet(Portal);

const styles = StyleSheet.create({
  sheet: { borderTopLeftRadius: 12, borderTopRightRadius: 12, overflow: 'hidden' },
  scroller: { flexGrow: 0, flexShrink: 1 },
});
