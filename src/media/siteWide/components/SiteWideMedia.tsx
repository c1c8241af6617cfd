/*
 * Shows the site's photos or videos as a searchable grid with filter tabs. `SiteWideMedia` picks
 * the set of selectors and actions for the kind, reads the tabs from the store and hands
 * `GlobalMediaList` to the container as the renderer of a tab. The list then gets its items
 * through `useListSource`, asks for the tabs' details again when they change, and adds the create
 * buttons that the member's rights allow.
 */
import { useCallback, useEffect, useEffectEvent, useMemo } from 'react';
import { useDispatch } from 'react-redux';
import { openScreen, type Navigation } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FilteredListContainer, type FilteredListProps } from '@/ui/filters';
import { IconButton } from '@/ui/icons';
import { IndexScreen, useIsMount, useListSource } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';
import { composerRouteOf } from '../../composers/routeOf';
import { PhotosGrid } from '../../grid/PhotosGrid';
import { mayCreatePhotos, mayCreateVideos } from '../../rights';
import { defaultFilter, filters, siteWideActions } from '../actions';
import { siteWideSelectors } from '../selectors';
import { MediaCreateMenu } from './MediaCreateMenu';

/**
 * A module constant keeps its identity between renders, so it can stand in dependency lists
 * without causing work.
 */
const photos = {
  slice: 'globalPhotos',
  data: siteWideSelectors.globalPhotos.getGlobalPhotos,
  request: siteWideActions.globalPhotosRequested,
  detailsRequest: siteWideActions.globalPhotosDetailsRequest,
  screenTitle: 'profile:filterPhotos',
  filterType: 'photos',
  createLabel: 'album:uploadPhotos',
  mayCreate: mayCreatePhotos,
} as const;

/**
 * Has to offer the same keys as `photos`, since the code below reads either one through `kind`.
 * `getGlobalPhotos` is right here: both selector sets use that name, and this one reads
 * `globalVideos`.
 */
const videos = {
  slice: 'globalVideos',
  data: siteWideSelectors.globalVideos.getGlobalPhotos,
  request: siteWideActions.globalVideosRequested,
  detailsRequest: siteWideActions.globalVideosDetailsRequest,
  screenTitle: 'profile:filterVideos',
  filterType: 'videos',
  createLabel: 'album:uploadVideos',
  mayCreate: mayCreateVideos,
} as const;

interface Props {
  navigation: Navigation;
  onlyVideos?: boolean;
}

function GlobalMediaList(props: Props & FilteredListProps & { detailsRequest: () => void }) {
  const { navigation, onlyVideos, filter = defaultFilter } = props;
  const kind = onlyVideos ? videos : photos;
  const { t, colors } = useLook();
  const source = useListSource(kind, filter);
  const mayCreate = useAppSelector(kind.mayCreate);
  // Either right is enough for the menu, which also offers a new album, while the plus in the
  // header needs the right for this very kind.
  const mayCreateAny = useAppSelector((state) => mayCreatePhotos(state) || mayCreateVideos(state));

  // The tabs' counts follow the list. The container asks for them the first time.
  const hasDrawn = useIsMount();
  // An effect event sees the newest props without being a dependency. `SiteWideMedia` makes a new
  // `detailsRequest` at each render, which as a dependency could send a request each time.
  const fetchDetails = useEffectEvent(() => {
    if (hasDrawn) props.detailsRequest();
  });
  // Compared by reference: `source.data` has to stay the same array while the items do, or details
  // would be fetched again after unrelated renders.
  useEffect(() => fetchDetails(), [source.data]);

  // Memoised because the header props and the menu renderer below both depend on it.
  const compose = useCallback(() => openScreen(navigation, composerRouteOf(onlyVideos)), [navigation, onlyVideos]);
  const headerProps = useMemo(
    () => ({
      headerRight: mayCreate && (
        <IconButton
          aria-label={t(kind.createLabel)}
          icon={{ fontIconName: 'plus', weight: 200 }}
          size={24}
          hitSlop={10}
          tintColor={colors.headerIconColor}
          pressHandler={compose}
        />
      ),
    }),
    [mayCreate, t, kind, colors, compose],
  );
  const renderHeaderAction = useCallback(() => {
    const createAlbum = () => openScreen(navigation, 'CreateNewAlbum', { showMediaUpload: false });
    return mayCreateAny && <MediaCreateMenu {...{ onlyVideos }} onCreatePhoto={compose} onCreateAlbum={createAlbum} />;
  }, [mayCreateAny, onlyVideos, compose, navigation]);

  return (
    <PhotosGrid
      {...props}
      {...source}
      showSearch
      headerProps={headerProps}
      renderHeaderAction={renderHeaderAction}
      ListComponent={IndexScreen}
    />
  );
}

/**
 * Kept outside the component so that guests get the same array at each render.
 */
const guestFilters = [defaultFilter];

/** The photos or the videos of the whole site. */
export function SiteWideMedia({ navigation, onlyVideos }: Props) {
  const { slice, screenTitle, filterType, detailsRequest } = onlyVideos ? videos : photos;
  const dispatch = useDispatch();
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  // `loading` clears `loaded` but keeps the old tabs, so a refetch doesn't bring back the full
  // set. After a restart the saved tabs count as known too. An answer without tabs counts through
  // `loaded`; the initial state has neither, and the container gets `undefined`.
  const details = useAppSelector(siteWideSelectors[slice].getDetails);
  // Until the site has told its tabs, all of them show.
  const areTabsKnown = details.loaded || Object.keys(details.filters ?? {}).length > 0;
  return (
    <FilteredListContainer
      {...{ navigation, onlyVideos, screenTitle, filterType }}
      details={areTabsKnown ? details : undefined}
      filters={isLoggedIn ? filters : guestFilters}
      detailsRequest={() => dispatch(detailsRequest())}
      defaultRenderer={GlobalMediaList}
    />
  );
}
