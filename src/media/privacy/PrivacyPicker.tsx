/*
 * Ties the audience sheet to the store. A factory takes a selector for the options, a creator of
 * the request action and an icon function, and returns a component whose callers need to supply
 * none of them. The photo and video versions are made once here, and MediaPrivacyPicker chooses
 * between them by the item's type.
 */
import type { ComponentProps } from 'react';
import { useDispatch } from 'react-redux';
import type { Action } from '@/store/action';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { AudienceBottomSheet } from '@/ui/filters/AudienceBottomSheet';
import { globalPhotosDetails, globalVideosDetails } from '../siteWide/actions';
import { siteWideSelectors } from '../siteWide/selectors';
import { getPrivacyIcon } from './icons';

type SheetProps = ComponentProps<typeof AudienceBottomSheet>;
/**
 * Leaves out the three props that the factory fills in, so a caller cannot pass them.
 */
export type PrivacyPickerProps = Omit<SheetProps, 'privacyOptions' | 'getPrivacyIcon' | 'detailsRequest'>;

/** Where the options of a kind of item come from. */
interface Source extends Pick<SheetProps, 'getPrivacyIcon'> {
  getPrivacyOptions: (state: RootState) => SheetProps['privacyOptions'];
  /**
   * Only creates the action; the component dispatches it when the sheet calls for the details.
   */
  detailsRequest: () => Action;
}

/** The audience sheet with the site's options for a kind of item; it loads them if they are missing. */
export const privacyPicker = ({ getPrivacyOptions, detailsRequest, getPrivacyIcon: iconOf }: Source) =>
  function PrivacyPicker(props: PrivacyPickerProps) {
    const dispatch = useDispatch();
    return (
      <AudienceBottomSheet
        {...props}
        privacyOptions={useAppSelector(getPrivacyOptions)}
        getPrivacyIcon={iconOf}
        detailsRequest={() => dispatch(detailsRequest())}
      />
    );
  };

/**
 * Made at module level, since calling the factory during a render would give a new component type
 * each time, and React would mount the sheet anew.
 */
const PhotoPrivacyPicker = privacyPicker({
  getPrivacyOptions: siteWideSelectors.globalPhotos.getPrivacyOptions,
  detailsRequest: globalPhotosDetails.request,
  getPrivacyIcon,
});

const VideoPrivacyPicker = privacyPicker({
  getPrivacyOptions: siteWideSelectors.globalVideos.getPrivacyOptions,
  detailsRequest: globalVideosDetails.request,
  getPrivacyIcon,
});

/**
 * Any type other than 'video', a missing one included, gets the photo options.
 */
export const MediaPrivacyPicker = ({ type, ...props }: PrivacyPickerProps & { type?: string }) =>
  type === 'video' ? <VideoPrivacyPicker {...props} /> : <PhotoPrivacyPicker {...props} />;
