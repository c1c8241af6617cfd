/*
 * Shows a list of photos and videos full screen in a bottom modal, with a header over a pager and
 * a footer on the current pages. The exported component holds what surrounds the pages: the
 * navigation contexts, the orientation lock, the status bar, and whether paging is allowed. The
 * inner `Viewer` holds the current index and draws each page that `LongPager` asks for. Pages
 * report upwards through setters, so a zoomed photo or a held video knob stops both the paging and
 * the swipe that closes the modal.
 */
import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { use, useCallback, useEffect, useState } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { MediaRecord } from '@/api/records';
import { useTranslation } from '@/i18n';
import { getNavigationService, useToUserBasedOnSettings } from '@/navigation';
import { _logViewItem } from '@/notifications/analytics/log';
import { listItemsTypes } from '@/notifications/analytics/tables';
import { isIos } from '@/platform/os';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { lockToPortraitOrientation, unlockAllOrientations } from '@/ui/device';
import { StatusBarManager } from '@/ui/device/statusBar';
import { BottomModal, CoveredContext } from '@/ui/modals';
import { OPENING } from '@/ui/modals/usePhase';
import { useReactonsVisible } from '@/ui/react/useReactonsVisible';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { BARHEIGHT, correctBottomSafeArea, GUTTER } from '@/ui/theme';
import { thumbOf, viewerImageOf } from '../attachments/sources';
import { photoActions } from '../photos/actions';
import type { ViewerProps } from './context';
import { LongPager, LongPagerDots } from './LongPager';
import { PhotoItem } from './PhotoItem';
import { RoundPlate } from './RoundPlate';
import { VideoItem } from './VideoItem';
import { ViewerFooter } from './ViewerFooter';
import { ViewerMenu } from './ViewerMenu';

interface Props extends ViewerProps {
  isVisible: boolean;
  /** Another screen covers it. */
  isAside?: boolean;
  onClose: () => void;
}

/**
 * Built once outside the component, so `useActions` gets the same object on every render.
 */
const updateActions = { mediaUpdateRequest: photoActions.mediaUpdateRequest };

/** The viewer turns with the phone, once it has slid in. */
const useTurning = (isVisible: boolean) =>
  useEffect(() => {
    // Nothing to undo here: when the viewer was visible before, the cleanup of that run has
    // already locked the phone again.
    if (!isVisible) return undefined;
    const timer = setTimeout(() => void unlockAllOrientations().catch(() => {}), OPENING);
    return () => {
      // The timer goes first. If the viewer closes before `OPENING` has passed, a timer left
      // running would unlock the phone after this lock and it would go on turning outside the
      // viewer.
      clearTimeout(timer);
      void lockToPortraitOrientation().catch(() => {});
    };
  }, [isVisible]);

interface ViewerInputs extends Props {
  /** Off while a zoomed photo or a video's knob has the finger. */
  viewPagerScrollEnabled: boolean;
  setViewPagerScrollEnabled: (isEnabled: boolean) => void;
  /**
   * True holds the phone in portrait even while the viewer is in view.
   */
  setUpright: (isUpright: boolean) => void;
}

/**
 * The caller keys it by `openingKey`, so each opening mounts it anew, with a fresh index and the
 * footer shown.
 */
const Viewer = (props: ViewerInputs) => {
  const {
    images = [],
    data = images,
    mediaType,
    isVisible,
    isAside,
    onClose,
    viewPagerScrollEnabled,
    setViewPagerScrollEnabled,
    setUpright,
  } = props;
  const { isActivityComponentEnabled, maxNeighborsToLoad = 4, navigation = getNavigationService() } = props;
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const window = useWindowDimensions();
  // A square window counts as portrait.
  const deviceIsPortrait = window.height >= window.width;
  const { reactonsState: isReacting } = useReactonsVisible();
  const ownActions = useActions(updateActions);
  const ownOpener = useToUserBasedOnSettings(navigation);
  // An update action handed in by the opener wins over the one bound here. Both hooks above run in
  // either case, as hooks must.
  const update = props.actions?.mediaUpdateRequest ?? ownActions.mediaUpdateRequest;

  // Clamps the start page to the list: page 7 of 5 images becomes 4. For an empty list the upper
  // bound is -1, and the outer `Math.max` brings it back to 0. It is read on mount only, so a
  // later change of `initialPage` moves nothing.
  const [index, setIndex] = useState(Math.max(0, Math.min(props.initialPage ?? 0, images.length - 1)));
  const [isFooterShown, setIsFooterShown] = useState(true);
  // The updater form needs no dependency, so the callback stays the same and the memoised
  // `PhotoView` isn't redrawn because of it.
  const toggleFooter = useCallback(() => setIsFooterShown((isShown) => !isShown), []);
  // Turning the phone resets the zoom, and so does closing.
  useEffect(() => () => setViewPagerScrollEnabled(true), [deviceIsPortrait, setViewPagerScrollEnabled]);

  // A `mediaType` given for the whole list beats the type of the single record.
  const isFilm = (page: number) => (mediaType ?? images[page]?.type) === 'video';
  // In landscape a film has no footer, and what somebody writes in a sheet of the footer would go with it.
  const isFilmCovered = use(CoveredContext) && deviceIsPortrait && isFilm(index);
  // The value goes up to `useTurning`: once it is true, the orientation effect cleans up and locks
  // portrait, and once it is false again the unlocking starts over with its delay.
  useEffect(() => setUpright(isFilmCovered), [isFilmCovered, setUpright]);

  // `LongPager` calls this only for a page other than the current one and within the list, so
  // `images[page]` exists. The analytics call isn't awaited, so paging doesn't wait for it.
  const turnTo = (page: number) => {
    setIndex(page);
    props.onPageChanged?.({ index: page, image: images[page]!, images });
    const kind = listItemsTypes.media_item;
    void _logViewItem({ item_list_name: kind, item_list_id: kind, item_id: String(images[page]?.id) });
  };

  // Gives null, and not false, when there is no footer: the film page relies on `??` to put a bare
  // spacer above the bottom inset instead.
  const renderFooter = (record: MediaRecord) =>
    isActivityComponentEnabled && !props.disableFooter && isFooterShown ? (
      <ViewerFooter
        record={record}
        deviceIsPortrait={deviceIsPortrait}
        update={update}
        toUserBasedOnSettings={props.toUserBasedOnSettings ?? ownOpener}
        onClose={onClose}
      />
    ) : null;

  // Runs for neighbours as well as for the current page, so whatever depends on being in front has
  // to compare `page` with `index`.
  const renderPage = (page: number) => {
    const record = images[page];
    if (!record) return null;
    if (isFilm(page)) {
      return (
        <>
          <VideoItem
            video={record}
            isActivePage={isVisible && !isAside && page === index}
            deviceIsPortrait={deviceIsPortrait}
            setViewPagerScrollEnabled={setViewPagerScrollEnabled}
          />
          {deviceIsPortrait &&
            (renderFooter(record) ?? <View style={{ height: correctBottomSafeArea(insets.bottom) + 10 }} />)}
        </>
      );
    }
    // A photo takes its footer as a function because `PhotoItem` lays it over the image, while a
    // film has it below, in the same column.
    return (
      <PhotoItem
        thumb={thumbOf(record)}
        full={viewerImageOf(record)}
        delayRendering={page !== index}
        deviceIsPortrait={deviceIsPortrait}
        bottomInsets={insets.bottom}
        renderFooter={() => renderFooter(record)}
        onTap={toggleFooter}
        setViewPagerScrollEnabled={setViewPagerScrollEnabled}
      />
    );
  };

  // The menu's record comes from `data` but the pages from `images`, so both lists need the same
  // order. With no record at this index the menu isn't drawn.
  const current = data[index];
  // For landscape alone, where the header leaves the column and lies over the pages between the
  // side insets.
  const overPages = { start: insets.left, end: insets.right };
  return (
    <>
      <View pointerEvents="box-none" style={[styles.header, !deviceIsPortrait && [styles.headerOverPages, overPages]]}>
        <Pressable role="button" aria-label={t('common:close')} hitSlop={8} onPress={onClose}>
          <RoundPlate icon={{ fontIconName: 'times', weight: 400 }} />
        </Pressable>
        {current && isVisible && (
          <ViewerMenu
            record={current}
            navigation={navigation}
            update={update}
            onClose={onClose}
            parentActivityId={props.parentActivityId}
            isActivityComponentEnabled={isActivityComponentEnabled}
            isMoveButtonEnabled={props.isMoveButtonEnabled}
            showActionButtons={props.showActionButtons}
          />
        )}
      </View>
      <LongPager
        count={images.length}
        index={index}
        onIndexChange={turnTo}
        scrollEnabled={viewPagerScrollEnabled && !isReacting}
        reach={maxNeighborsToLoad || isActivityComponentEnabled ? 2 : 4}
        renderPage={renderPage}
      />
      {props.showPageIndicator !== false && (
        <LongPagerDots count={images.length} index={index} bottom={Math.max(insets.bottom - 4, 10)} />
      )}
    </>
  );
};

/** The full-screen viewer of photos and videos. */
export default function ImageCollectionModal({ openingKey, ...props }: Props & { openingKey: number }) {
  const { isVisible, onClose } = props;
  // Custom code may open the viewer from outside the screens, or without a word on where it stands.
  const navigation =
    props.navigation ?? (getNavigationService().getNavigator() as unknown as ViewerProps['navigation']);
  // Both fallbacks feed the contexts below, from which navigation hooks inside the modal take
  // their screen.
  const route = props.route ?? (getNavigationService().getCurrentRoute() as ViewerProps['route']);
  const [viewPagerScrollEnabled, setViewPagerScrollEnabled] = useState(true);
  const [isAside, setAside] = useState(false);
  // Being covered counts like being closed for the orientation and the status bar, though the
  // modal stays mounted.
  const isInView = isVisible && !isAside;
  const [isUpright, setUpright] = useState(false);
  useTurning(isInView && !isUpright);
  // What `lighten` returns becomes the effect's cleanup, so it runs when the viewer leaves the
  // view.
  useEffect(() => (isInView ? StatusBarManager.lighten() : undefined), [isInView]);

  // A login or logout replaces the screen that opened the viewer.
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  useWhenSet(isLoggedIn, onClose);
  useWhenSet(!isLoggedIn, onClose);

  // Swiping the modal away is left to iOS, and there it stops together with the paging, since the
  // drag then belongs to the zoomed photo or the knob. `navigation` stands after the spread, so
  // the fallback replaces a missing prop.
  return (
    <NavigationContext value={navigation}>
      <NavigationRouteContext value={route}>
        <BottomModal
          visible={isVisible}
          opening={openingKey}
          onRequestClose={onClose}
          onAside={setAside}
          disableSwipe={!isIos || !viewPagerScrollEnabled}
          modalProps={{ style: styles.sheet, avoidKeyboard: false }}
        >
          <Viewer
            key={openingKey}
            {...props}
            navigation={navigation}
            isAside={isAside}
            viewPagerScrollEnabled={viewPagerScrollEnabled}
            setViewPagerScrollEnabled={setViewPagerScrollEnabled}
            setUpright={setUpright}
          />
        </BottomModal>
      </NavigationRouteContext>
    </NavigationContext>
  );
}

/**
 * `headerOverPages` is applied after `header`, so its top margin of 10 wins in landscape over the
 * one that leaves room for the bar.
 */
const styles = StyleSheet.create({
  sheet: { flexGrow: 1, backgroundColor: '#000' },
  header: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginTop: Math.max(BARHEIGHT, 10),
    marginBottom: 10,
    paddingHorizontal: GUTTER,
  },
  headerOverPages: { position: 'absolute', top: 0, zIndex: 1, marginTop: 10 },
});
