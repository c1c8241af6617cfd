import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { createContext, use, useCallback, useMemo, useRef, useState } from 'react';
import type { ContextType, ReactNode } from 'react';
import type { MediaRecord } from '@/api/records';
import type { Id } from '@/lib/id';

/** Opens a member's profile: the tab, then the member. */
export type ProfileOpener = (tab: undefined, member: { id: Id }) => unknown;

/** What an opener tells the viewer. Theme, texts, token and the opener's navigation are found without being passed. */
export interface ViewerProps {
  /** One page each. */
  images?: readonly MediaRecord[];
  /** The records that the menu acts on; `images` by default. */
  data?: readonly MediaRecord[];
  initialPage?: number;
  /** "video" or anything else for all pages; without it each record's `type` decides. */
  mediaType?: string;
  /** Shows the footer. */
  isActivityComponentEnabled?: boolean;
  maxNeighborsToLoad?: number;
  isMoveButtonEnabled?: boolean;
  disableFooter?: boolean;
  showPageIndicator?: boolean;
  /** False leaves only "Report" in the menu. */
  showActionButtons?: boolean;
  /** The post that shows these items; it is refreshed when one is deleted or gets another poster. */
  parentActivityId?: Id;
  /** Takes the place of the store's own update. */
  actions?: { mediaUpdateRequest?: (item: MediaRecord, updates: { content?: string; privacy?: string }) => unknown };
  toUserBasedOnSettings?: ProfileOpener;
  onPageChanged?: (page: { index: number; image: MediaRecord; images: readonly MediaRecord[] }) => unknown;
  navigation?: ContextType<typeof NavigationContext>;
  route?: ContextType<typeof NavigationRouteContext>;
}

const nothing = () => {};
const noProps: ViewerProps = {};
const noControls = {
  setImageCollectionModalProps: nothing as (props: ViewerProps) => void,
  open: nothing,
  close: nothing,
};

export const ImageCollectionModalContext = createContext({
  ...noControls,
  imageCollectionModalProps: noProps,
  isVisible: false,
});

/** Never changes, so the rows of a feed don't render again when the viewer opens. */
const ControlsContext = createContext(noControls);

const CLEAR_DELAY = 10;

export const ImageCollectionModalProvider = ({ children }: { children: ReactNode }) => {
  const [imageCollectionModalProps, setProps] = useState(noProps);
  const [isVisible, setIsVisible] = useState(false);
  const clearing = useRef<ReturnType<typeof setTimeout>>(undefined);

  const controls = useMemo(
    () => ({
      setImageCollectionModalProps: (props: ViewerProps) => {
        clearTimeout(clearing.current);
        setProps(props);
      },
      open: () => setIsVisible(true),
      close: () => {
        setIsVisible(false);
        clearTimeout(clearing.current);
        clearing.current = setTimeout(() => setProps(noProps), CLEAR_DELAY);
      },
    }),
    [],
  );
  const value = useMemo(
    () => ({ ...controls, imageCollectionModalProps, isVisible }),
    [controls, imageCollectionModalProps, isVisible],
  );
  return (
    <ControlsContext value={controls}>
      <ImageCollectionModalContext value={value}>{children}</ImageCollectionModalContext>
    </ControlsContext>
  );
};

export const useImageCollectionModal = () => use(ImageCollectionModalContext);

/** For grids and rows: opens the viewer on the next frame, or closes it. */
export const useMediaViewer = () => {
  const { setImageCollectionModalProps, open, close } = use(ControlsContext);
  const navigation = use(NavigationContext);
  const route = use(NavigationRouteContext);
  const openViewer = useCallback(
    (props: ViewerProps) =>
      void requestAnimationFrame(() => {
        setImageCollectionModalProps({ navigation, route, ...props });
        open();
      }),
    [setImageCollectionModalProps, open, navigation, route],
  );
  return { openViewer, closeViewer: close };
};
