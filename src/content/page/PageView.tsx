/*
 * Shows one page of the stack: it slides in, carries a header and holds either the web view or a
 * spinner for a file that can't be shown. The page's address and the session become a request,
 * which goes to both the web view and the download logic. What the web view reports comes back as
 * a title, a load, an error or a download, and settles what the header shows.
 */
import { useEffect, useMemo, useState, type ReactNode } from 'react';
import { Animated, Easing, StyleSheet, useWindowDimensions, View } from 'react-native';
import { hasNativeDriver } from '@/platform/animation';
import { isViewingAsUserIdSelector } from '@/api';
import { shortContent } from '@/lib/text';
import type { Navigation } from '@/navigation';
import { isRtl } from '@/platform/layoutDirection';
import { isIos } from '@/platform/os';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useSession } from '@/ui/images';
import { getBottomTabBarHeight } from '@/ui/tabBar';
import { NAV_HEIGHT } from '@/ui/theme';
import { PageHeader } from './PageHeader';
import type { PageLinks } from './pageLinks';
import { PageSpinner, PageWebView } from './PageWebView';
import { pageSource } from './request';
import { useDownloads } from './useDownloads';
import { TRANSITION_TIME, type StackedPage } from './usePageStack';

interface Props {
  navigation: Navigation;
  page: StackedPage;
  index: number;
  isCurrent: boolean;
  isTabRoot: boolean;
  /** A title that the page's own doesn't replace. */
  rootTitle?: string;
  onTitle?: (title: string) => void;
  /** The message about a restriction draws the header. */
  hasAccessHeader: boolean;
  hideOpenExternalButton: boolean;
  isLoadingLink: boolean;
  links: PageLinks;
  onBack: () => void;
  onPop: () => void;
}

/** Comes in from the side, as a screen does, and goes the same way. */
function Slide({ page, index, isCurrent, children }: Props & { children: ReactNode }) {
  const { width } = useWindowDimensions();
  // The bottom page starts in place at 0, so its first animation moves nothing; a page above it
  // starts at 1, a full width away.
  const [away] = useState(() => new Animated.Value(index ? 1 : 0));
  useEffect(() => {
    const timing = {
      duration: TRANSITION_TIME,
      easing: Easing.bezier(0.2, 0.8, 0.2, 1),
      useNativeDriver: hasNativeDriver,
    };
    // When isLeaving turns true, the clean-up stops an entrance still under way, and the page
    // turns back from where it is.
    const slide = Animated.timing(away, { ...timing, toValue: page.isLeaving ? 1 : 0 });
    slide.start();
    return () => slide.stop();
  }, [away, page.isLeaving]);

  // On a window 400 wide, 0.5 puts the page 200 to the right, or 200 to the left in a
  // right-to-left layout.
  const translateX = away.interpolate({ inputRange: [0, 1], outputRange: [0, isRtl() ? -width : width] });
  return (
    <Animated.View
      aria-hidden={!isCurrent}
      style={[styles.page, { pointerEvents: isCurrent ? 'auto' : 'none', transform: [{ translateX }] }]}
    >
      {children}
    </Animated.View>
  );
}

/** One page of the stack, with its header. */
export function PageView(props: Props) {
  const { navigation, page, index, isCurrent, isTabRoot, rootTitle, links } = props;
  const { siteUrl, token } = useSession();
  const isViewingAs = useAppSelector((state) => Boolean(isViewingAsUserIdSelector(state)));
  const online = useAppSelector(({ network }) => network.online);
  const { isOfMenu } = page;
  // Kept until one of its values changes, as the source below depends on its identity. PageWebView
  // compares sources the same way: a new object on each render would turn its reloads into new web
  // views.
  const session = useMemo(() => ({ siteUrl, token, isViewingAs, isOfMenu }), [siteUrl, token, isViewingAs, isOfMenu]);
  const source = useMemo(() => pageSource(page.url, session), [page.url, session]);
  const downloads = useDownloads(source.uri, session, props.onPop);

  // Undefined means not heard yet, and an empty string that there is nothing to wait for. Both
  // fall through to the file name; without one, undefined lasts only while online.
  const [ownTitle, setOwnTitle] = useState<string>();
  // Files and failed pages tell no title: the shimmer ends all the same.
  const stopWaiting = () => setOwnTitle((known) => known ?? '');
  const hearTitle = (html: string) => {
    // The fixed title wins, and the parent isn't told of the page's own either.
    if (rootTitle) return;
    const title = shortContent(html);
    setOwnTitle(title);
    props.onTitle?.(title);
  };

  return (
    <Slide {...props}>
      {props.hasAccessHeader ? (
        <View style={styles.band} />
      ) : (
        <PageHeader
          navigation={navigation}
          title={rootTitle || ownTitle || downloads.filename || (online ? ownTitle : '')}
          onBack={isTabRoot && index === 0 ? undefined : props.onBack}
          externalUrl={props.hideOpenExternalButton ? undefined : page.url}
          isLoadingLink={props.isLoadingLink}
          onShare={downloads.share}
          isSharing={downloads.onShareLoading}
        />
      )}
      {downloads.isUnshowable ? (
        <View>
          <PageSpinner />
        </View>
      ) : (
        <PageWebView
          {...{ navigation, index, source, isCurrent, links }}
          url={page.url}
          bottomSpace={isIos && isTabRoot ? getBottomTabBarHeight() / 1.8 : 0}
          onTitle={hearTitle}
          onLoad={() => {
            downloads.onLoad();
            // Keeps a title heard before the load; one that comes later still replaces the empty
            // string.
            stopWaiting();
          }}
          onError={stopWaiting}
          onFileDownload={downloads.onFileDownload}
        />
      )}
    </Slide>
  );
}

const styles = StyleSheet.create({
  page: { ...StyleSheet.absoluteFill, backgroundColor: '#ffffff' },
  band: { height: NAV_HEIGHT },
});
