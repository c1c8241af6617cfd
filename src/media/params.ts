/*
 * Turns the app's list values into the field names that the site expects, and passes the site-wide
 * query through a filter that custom code can set.
 */
import type { Query } from '@/api';
import { getExternalCodeSetup } from '@/hooks';
import type { Id } from '@/lib/id';

// The queries of the media lists. The client leaves out fields without a value.

interface Values {
  page: number;
  per_page: number;
  userId?: Id;
  groupId?: Id;
  albumId?: Id;
  privacy?: string;
  scope?: string;
  _embed?: boolean;
}

export const getGroupPhotoParamFactory = ({ groupId, per_page, page, privacy, scope, _embed }: Values) => ({
  group_id: groupId,
  per_page,
  page,
  privacy,
  'scope[]': scope,
  _embed,
});

export const getPhotoParamFactory = (values: Values) => ({
  ...getGroupPhotoParamFactory(values),
  user_id: values.userId,
  album_id: values.albumId,
});

/**
 * Paging here counts the media inside the album, hence the `media_` names: a `per_page` of 24 goes
 * out as `media_per_page`.
 */
export const getAlbumParamFactory = (values: Values & { albumId: Id }) => ({
  user_id: values.userId,
  album_id: values.albumId,
  privacy: values.privacy,
  media_per_page: values.per_page,
  media_page: values.page,
  'scope[]': values.scope,
  _embed: values._embed,
});

/**
 * 'all' becomes an empty list and 'groups' becomes ['groups'], while a missing scope adds no
 * field.
 */
export const getGlobalPhotoParamFactory = ({ scope, ...values }: Query & { scope?: string }): Query =>
  getExternalCodeSetup().photosScreenApi.fetchParamsFilter({
    ...values,
    ...(scope !== undefined && { scope: scope === 'all' ? [] : [scope] }),
  });
