/*
 * Chooses between the grids of photos and albums by a filter in the store that all owners share,
 * and puts it back to photos on unmounting.
 */
import { useEffect, useEffectEvent } from 'react';
import { useDispatch } from 'react-redux';
import { useAppSelector } from '@/store/react/useAppSelector';
import { defaultAlbumFilter, defaultPhotoFilter } from '../actions';
import { AlbumsGridTab } from './AlbumsGridTab';
import { MediaGridTab, type TabProps } from './MediaGridTab';

/** Photos or albums, as the store says. The next tab that opens starts on photos again. */
export function PhotosTab(props: TabProps) {
  const { photos, actions } = props.owner.side;
  const dispatch = useDispatch();
  const view = useAppSelector((state) => state[photos.slice].details.filter);

  // The effect event reads the view as it is on leaving. A plain closure in the effect below would
  // keep that of the first render.
  const leave = useEffectEvent(() => {
    if (view !== defaultPhotoFilter) dispatch(actions.setFilterPhoto(defaultPhotoFilter));
  });
  useEffect(() => () => leave(), []);

  return view === defaultAlbumFilter ? <AlbumsGridTab {...props} /> : <MediaGridTab {...props} />;
}
