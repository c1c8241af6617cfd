import { useMemo } from 'react';
import { getActivityById } from '@/activity/cache/selectors';
import { ActivityStatus } from '@/activity/constants';
import type { MediaRecord } from '@/api/records';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getMediaById } from '../records/selectors';

/** An item as it is now, which the opener's snapshot may not be, and what its post says of it. */
export const useViewedItem = (snapshot: MediaRecord) => {
  const cached = useAppSelector((state) => getMediaById(state)(String(snapshot.id)));
  const item = useMemo(() => ({ ...snapshot, ...cached }), [snapshot, cached]);
  const activity = useAppSelector((state) => getActivityById(state)(item.activity_id ?? 0));
  return {
    item,
    canMute: Boolean(activity?.can_toggle_notification),
    isMuted: activity?.is_receive_notification === false,
    isScheduled: activity?.activity_status === ActivityStatus.scheduled,
  };
};

/** What phones play. "quicktime" is how sites name what an iPhone's camera takes. */
const playable = new Set(['video/mp4', 'video/webm', 'video/ogg', 'video/mov', 'video/quicktime', 'video/3gpp']);

export const isPlayable = ({ meta, attachment_data: data, ext }: MediaRecord) =>
  playable.has(meta?.mime_type || data?.meta?.mime_type || data?.mime_type || `video/${ext}`);

/** The name that a download is saved under. */
export const downloadNameOf = ({ type, title = '', attachment_data: data }: MediaRecord) => {
  if (!data) return '';
  if (type === 'video') {
    const format = data.meta?.mime_type?.split('video/')[1];
    // A photo library takes such films by this ending only.
    return format ? `${title}.${format.replace('quicktime', 'mov')}` : title;
  }
  if (type !== 'photo') return '';
  const files = Object.values(data.meta?.sizes ?? {}).map((size) => size?.file);
  const path =
    files.length > 1
      ? files.find((file) => typeof file === 'string')
      : data.full || data.thumb || data.activity_thumb || data.meta?.file;
  // An address may go on after its extension, with a query.
  const extension = /\.\w+$/.exec(path?.split(/[?#]/)[0] ?? '')?.[0] ?? '';
  return title + extension || '.jpg';
};
