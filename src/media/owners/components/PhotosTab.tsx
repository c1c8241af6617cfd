import { useEffect, useEffectEvent } from 'react';
import { useDispatch } from 'react-redux';
import { useAppSelector } from '@/store/react/useAppSelector';
import { defaultAlbumFilter, defaultPhotoFilter } from '../actions';
import { AlbumsGridTab } from './AlbumsGridTab';
import { MediaGridTab, type TabProps } from './MediaGridTab';

/** Photos or albums, as the store says. The next tab that opens starts on photos again. */
export function PhotosTab(props: TabProps) {
  const { id, side } = props.owner;
  const { photos, actions } = side;
  const dispatch = useDispatch();
  const view = useAppSelector((state) => {
    const { views, usualView } = state[photos.slice].details;
    return views[id] ?? usualView;
  });

  const leave = useEffectEvent(() => {
    if (view !== defaultPhotoFilter) dispatch(actions.setFilterPhoto(defaultPhotoFilter, id));
  });
  useEffect(() => () => leave(), []);

  return view === defaultAlbumFilter ? <AlbumsGridTab {...props} /> : <MediaGridTab {...props} />;
}
