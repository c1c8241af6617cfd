/*
 * Shows a grid of the current user's photos or videos and acts on the selection when Done is
 * pressed. The route's `type` picks a row of `kinds`, which supplies the slice, selector, fetch
 * and move that belong together. Items reach the grid only while the slice's `host` matches this
 * group. Done then hands the selection to `handleSubmit` if the route has one, or else sends a
 * move through `useCreation`, whose progress replaces the button.
 */
import { useCallback } from 'react';
import { ActivityIndicator } from 'react-native';
import type { MediaRecord } from '@/api/records';
import { getGroup } from '@/groups/cache/selectors';
import { getCurrentUserId } from '@/members/users/selectors';
import type { ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { HeaderTextButton } from '@/ui/header/HeaderTextButton';
import { useListSource } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';
import { useCreation } from '../../composers/useCreation';
import { GridBar, selectionTitle } from '../../grid/headers';
import { PhotosGrid, type GridHeaderState } from '../../grid/PhotosGrid';
import { photoActions } from '../../photos/actions';
import { defaultFilter, hostedActions } from '../actions';
import { hostOf } from '../reducers';
import { getHostedPhotos, getHostedVideos } from '../selectors';

const kinds = {
  photo: {
    slice: 'hostedPhotos',
    data: getHostedPhotos,
    fetch: hostedActions.fetchHostedPhotos,
    move: photoActions.movePhotosRequest,
    countKey: 'photos:photoCount',
  },
  video: {
    slice: 'hostedVideos',
    data: getHostedVideos,
    fetch: hostedActions.fetchHostedVideos,
    move: photoActions.moveVideosRequest,
    countKey: 'videos:videoCount',
  },
} as const;

/**
 * One constant array, so that the grid gets the same reference on each render while the list is
 * withheld.
 */
const noItems: MediaRecord[] = [];

/** Picks among the member's uploaded photos or videos, to move them into an album or to hand them to the opener. */
export default function AlbumAddPhotosScreen({ navigation, route }: ScreenInputs<'AlbumAddPhotosScreen'>) {
  // Params may be absent, which leaves each of these undefined; an undefined type then counts as
  // photos.
  const { type, albumId, groupId, photoSelectionWithMeta, handleSubmit } = route.params ?? {};
  const { slice, data, fetch, move, countKey } = kinds[type === 'video' ? 'video' : 'photo'];
  const { t, colors } = useLook();
  const userId = useAppSelector(getCurrentUserId);
  const group = useAppSelector((state) => getGroup(state, groupId));
  const { send, isSending } = useCreation(navigation);

  // The list source passes only filter and search values, so user and group are bound here. The
  // callback changes only with them or with the kind of media.
  const request = useCallback(
    (filter: string, subfilters: object, refresh: boolean, searchTerm: string) =>
      fetch(filter, subfilters, refresh, searchTerm, userId, groupId),
    [fetch, userId, groupId],
  );
  const source = useListSource({ slice, data, request }, defaultFilter);
  // Until the first request, and without a network, the list may still be that of another album.
  const isListed = useAppSelector((state) => state[slice].host === hostOf(groupId));

  // An empty selection ends in an alert and nothing is sent. An opener with `handleSubmit` gets
  // the items with their metadata, and no move is requested; otherwise the bare ids go out with
  // the target album.
  const done = ({ selectedPhotos, selectedPhotosWithMeta }: GridHeaderState) => {
    if (!selectedPhotos.length) alert(t('album:selectedPhotosEmptyTitle'), t('album:selectedPhotosEmptyMessage'));
    else if (typeof handleSubmit === 'function') handleSubmit({ groupId, selectedPhotosWithMeta });
    else send(move({ uploadIds: selectedPhotos, userId, albumId, groupId }));
  };
  return (
    <PhotosGrid
      {...source}
      data={isListed ? source.data : noItems}
      edit
      photoSelectionWithMeta={photoSelectionWithMeta}
      group={group}
      onlyVideos={type === 'video'}
      renderListHeader={(state) => (
        <GridBar
          hasBorder
          left={<HeaderTextButton isFirst label={t('common:cancel')} onPress={navigation.goBack} />}
          title={selectionTitle(t, state.photoCount, countKey)}
          right={
            isSending ? (
              <ActivityIndicator color={colors.headerColor ?? colors.linkColor} />
            ) : (
              <HeaderTextButton label={t('common:done')} onPress={() => done(state)} />
            )
          }
        />
      )}
    />
  );
}
