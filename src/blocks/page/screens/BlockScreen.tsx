/*
 * Shows one page of blocks beneath a title that scrolls, with header parts from custom code and a
 * gate for pages that the reader may not open. The exported component settles which page is meant
 * and mounts an inner one keyed by its id, so state starts afresh when the id changes. The inner
 * one takes the page from `usePage` and hands its blocks to `BlocksRenderer`. The scroll offset
 * ties the rest together: the list writes it, while the headers and `useChunkRequests` read it,
 * the latter to ask for further widgets in time.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { AppPage, AppPageBlock } from '@/api/records';
import { MiniController } from '@/content/audio/MiniController';
import { getExternalCodeSetup } from '@/hooks';
import type { Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { AccessWrapper, getAccess, PAGES, useDeeplinkClickHandler, type ScreenInputs } from '@/navigation';
import { isIos } from '@/platform/os';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AnimatedScreenHeader, LargeTitleHeader, type HeaderProps } from '@/ui/header';
import { useHeaderLayout } from '@/ui/lists/headerLayout';
import { ScrollingHeader } from '@/ui/lists/headerMotion';
import { correctBottomSafeArea, NAV_HEIGHT, useTheme } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { BlocksRenderer } from '../../renderer/BlocksRenderer';
import {
  WidgetAvatarsPlaceholder,
  WidgetCardsPlaceholder,
  WidgetListPlaceholder,
} from '../../widgets/frame/placeholders';
import { useChunkRequests } from '../useChunkRequests';
import { usePage } from '../usePage';

/** A screen that shows a page in place of the app says more than a route does. */
interface Props extends ScreenInputs<'BlockScreen'> {
  pageId?: Id;
  screenTitle?: string;
  /** No large title above the blocks. */
  hideMainPageHeader?: boolean;
  disableContentAnimation?: boolean;
  /** The room above the blocks, and where they are scrolled to at first, counted from its lower end. */
  contentInsetTop?: number;
  contentOffsetY?: number;
  /**
   * Replaces the header parts from custom code altogether; the two are not merged.
   */
  headerProps?: HeaderProps;
}

/**
 * One array for all renders without a page, so that the list gets the same `blocks` each time.
 */
const noBlocks: AppPageBlock[] = [];

const placeholder = (
  <View>
    <WidgetAvatarsPlaceholder count={6} />
    <WidgetListPlaceholder count={4} />
    <WidgetCardsPlaceholder count={2} />
  </View>
);

/** Custom code gives a part as an element or as a function. */
const draw = (part: ReactNode | ((inputs: object) => ReactNode), inputs: object) =>
  typeof part === 'function' ? part(inputs) : part;

/**
 * The left part is passed on as a function to be called later, and stays undefined when custom
 * code gives none. The right part is drawn here, on each call.
 */
function customHeader(inputs: object): HeaderProps {
  const { renderHeaderLeft, renderHeaderRight, alwaysShowHeaderLeft, alwaysShowHeaderRight } =
    getExternalCodeSetup().blockScreenHooksApi;
  return {
    getHeaderLeft: renderHeaderLeft ? () => draw(renderHeaderLeft, inputs) : undefined,
    headerRight: draw(renderHeaderRight, inputs),
    alwaysShowHeaderLeft,
    alwaysShowHeaderRight,
  };
}

function Page({ pageId, navigation, route, contentInsetTop, contentOffsetY, ...props }: Props) {
  const { item, dontFetchPage } = route.params ?? {};
  // With `dontFetchPage` the link's copy can show first, yet the site is still asked: `usePage`
  // stores the copy if it has no page so far, then sends a request without a loader.
  const brought: AppPage | undefined = dontFetchPage ? item?.data : undefined;
  const { page, isLoading, reload, refresh } = usePage(pageId, navigation, brought);
  const { attemptDeepLink, onShouldStartLoadWithRequest, loadingDeepLink } = useDeeplinkClickHandler(navigation);
  const settings = useAppSelector((state) => state.settings.settings);
  const access = getAccess(page?.tq_access, settings, PAGES.appPage);
  // The gate would cover a large title.
  const isRestricted = access.can_access === false;
  const hideMainPageHeader = props.hideMainPageHeader || isRestricted;

  const { global, colors } = useTheme();
  // Goes to each part that custom code draws. `navigation` and `route` come last, so a value of
  // the same name from `useLook` can't replace them.
  const inputs = { ...useLook(), navigation, route };
  const { bottom } = useSafeAreaInsets();
  const { headerHeight } = useHeaderLayout({ navigation });
  // The list's header, its first offset, the refresh indicator and the chunk requests all count
  // from this one height and must agree. An inset of 0 is kept, not replaced. With an inset of 50
  // and a `contentOffsetY` of -20 the list starts at 30, which leaves 20 of the room in view.
  const topSpace = contentInsetTop ?? (hideMainPageHeader ? NAV_HEIGHT : headerHeight);
  const scrollY = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => scrollY.set(contentOffset.y));
  const blocks = page?.content ?? noBlocks;
  // Heights are matched to `blocks` by row index. No chunk is requested until the rows that lead
  // to it have reported their layout, so the list has to call this handler.
  const onRowLayout = useChunkRequests(pageId, blocks, scrollY, topSpace);

  // `||` lets an empty title fall through to the label of `item`, which also serves while the page
  // is loading.
  const title = titleTrim(props.screenTitle || page?.title?.rendered) || item?.label;
  // A stored page stays on screen when a refresh fails, since this needs both no page and no load.
  // Without an id `usePage` requests nothing, so that counts as failed too.
  const failed = !page && !isLoading;
  const header = hideMainPageHeader ? (
    <View style={{ height: topSpace }} />
  ) : (
    <ScrollingHeader height={topSpace} scrollY={scrollY} isHeldOnPull={isIos}>
      <View style={[global.iosFilterHeader, global.bottomBorder]}>
        <LargeTitleHeader title={title} scrollY={scrollY} style={styles.title} />
      </View>
    </ScrollingHeader>
  );

  // The player and the screen header sit outside the gate, so a restricted page keeps them.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <AccessWrapper
        accessObject={access}
        pageType={PAGES.appPage}
        screenTitle={title}
        refresh={reload}
        loading={isLoading}
        showRefreshButton
      >
        <BlocksRenderer
          blocks={blocks}
          blocksLoading={isLoading}
          onRefresh={refresh}
          onRowLayout={onRowLayout}
          initialNumToRender={blocks.length || 1}
          renderBeforeBlocks={() => draw(getExternalCodeSetup().blockScreenHooksApi.beforeBlockList, inputs)}
          navigation={navigation}
          isNavActive
          attemptDeepLink={attemptDeepLink}
          onShouldStartLoadWithRequest={onShouldStartLoadWithRequest}
          listProps={{
            ListHeaderComponent: header,
            placeholder: page ? null : placeholder,
            failed,
            onRetry: reload,
            // Says that there is no network, where that is why.
            emptyText: failed ? { title: '' } : undefined,
            onScroll,
            scrollEventThrottle: 16,
            contentOffset: contentOffsetY === undefined ? undefined : { x: 0, y: topSpace + contentOffsetY },
            contentContainerStyle: { paddingBottom: correctBottomSafeArea(bottom) },
            progressViewOffset: topSpace,
            hideRefreshControlOnLiveEvents: true,
          }}
        />
      </AccessWrapper>
      <MiniController />
      <AnimatedScreenHeader
        navigation={navigation}
        screenTitle={title}
        headerProps={props.headerProps ?? customHeader(inputs)}
        scrollY={scrollY}
        loadingDeepLink={Boolean(loadingDeepLink)}
        disableContentAnimation={props.disableContentAnimation || isRestricted}
        disableBackgroundAnimation={hideMainPageHeader}
      />
    </View>
  );
}

/** A page that the site's owner has put together from blocks. */
export default function BlockScreen(props: Props) {
  const { id, item } = props.route.params ?? {};
  // An id from the props wins over the route's own, and that over the id of the page in `item`.
  const pageId = props.pageId ?? id ?? item?.data?.id;
  // All pages of the More menu share one route.
  return <Page key={pageId} {...props} pageId={pageId} />;
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  title: { paddingBottom: 10 },
});
