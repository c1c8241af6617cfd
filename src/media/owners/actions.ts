/*
 * Builds the action creators for the photos, videos and albums that a member or a group owns. Each
 * of the six lists gets its creators from listFamily, and actionsOf makes those whose types differ
 * only in PROFILE or GROUP. The two objects near the end gather both kinds under longer names and
 * add creators whose types or fields do not match across the sides. Raw records are normalized
 * while a list's success action is built, so callers pass them as they came. The module
 * declaration at the end feeds the creators' fields into the store's action typing.
 */
import type { AlbumRecord, MediaRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes, type Family } from '@/store/actionTypes';
import { listFamily } from '@/store/families';
import { albumsSchema, normalize, normalized, photosSchema } from '@/store/records/schemas';

// A member and a group own media in the same way. Their actions differ only in type and in the owner's field.

export const defaultPhotoFilter = 'my-photos';
/**
 * Has no place in albumFilters, so the switch above the grid does not offer it. Videos have a grid
 * of their own.
 */
export const defaultVideoFilter = 'my-videos';
/**
 * Does two jobs: albums are listed under this filter, and the same value in the photos slice makes
 * PhotosTab show albums instead of photos.
 */
export const defaultAlbumFilter = 'my-albums';
/** The two views of a photos tab. */
export const albumFilters = [defaultPhotoFilter, defaultAlbumFilter];

/**
 * Names the field that holds the owner's id in an action. ownerOf reads the id back from whichever
 * of the two is there.
 */
export type OwnerField = 'userId' | 'groupId';

/**
 * The success creator normalizes the raw records and adds isFront: false, so a page that is stored
 * without going through placing carries the field as well. The const type parameter keeps the stem
 * a literal, which the exact action types depend on.
 */
const mediaList = <const Stem extends Family, Field extends OwnerField>(stem: Stem, parent: Field) =>
  listFamily(stem, (items: MediaRecord[]) => ({ ...normalized(photosSchema)(items), isFront: false }), {
    parent,
    errorField: 'errorMessage',
  });

/**
 * The leading arguments of a list's success creator, in its order. They are passed on by position,
 * and isLastPage and refresh are both booleans, so the compiler would not notice if those two were
 * swapped.
 */
type Page = [items: MediaRecord[], filter: string, page: number, isLastPage: boolean, refresh: boolean, count: number];

/** With `isFront` the items are newly posted, and go before those that are loaded. */
const placing =
  <Success extends object>(success: (...args: [...Page, ownerId: Id, searchTerm?: string]) => Success) =>
  (...args: [...Page, ownerId: Id, isFront?: boolean, searchTerm?: string]) => {
    // The arguments are unpacked because the orders differ: here isFront comes before searchTerm,
    // while success expects searchTerm right after ownerId. Spreading args would hand isFront over
    // as the search term.
    const [items, filter, page, isLastPage, refresh, count, ownerId, isFront = false, searchTerm] = args;
    // isFront has to follow the spread, to win over the false that mediaList sets. An eighth
    // argument of true thus ends as isFront: true, and leaving it out gives false.
    return { ...success(items, filter, page, isLastPage, refresh, count, ownerId, searchTerm), isFront };
  };

/**
 * Albums get no isFront mark, and their success creator is not wrapped in placing either.
 */
const albumList = <const Stem extends Family, Field extends OwnerField>(stem: Stem, parent: Field) =>
  listFamily(stem, normalized(albumsSchema), { parent, errorField: 'errorMessage' });

/**
 * The owner's field must fit the side. mediaParams takes an action with a groupId for a group's,
 * so a profile list built with 'groupId' would ask for a group's media.
 */
export const profilePhotosList = mediaList('PROFILE_PHOTOS', 'userId');
export const profileVideosList = mediaList('PROFILE_VIDEOS', 'userId');
export const profileAlbumsList = albumList('PROFILE_PHOTOS_ALBUM', 'userId');
export const groupPhotosList = mediaList('GROUP_PHOTOS', 'groupId');
export const groupVideosList = mediaList('GROUP_VIDEOS', 'groupId');
export const groupAlbumsList = albumList('GROUP_PHOTOS_ALBUM', 'groupId');

/** The creators whose types are spelt alike on both sides. */
const actionsOf = <Side extends 'PROFILE' | 'GROUP', Field extends OwnerField>(side: Side, field: Field) => {
  // The cast is needed because TypeScript widens a computed key to any string. For the id 7 this
  // gives { userId: 7 } on the profile side and { groupId: 7 } on the group side.
  const of = (ownerId: Id) => ({ [field]: ownerId }) as Record<Field, Id>;
  return {
    /** For the tabs of all owners. */
    setFilterPhoto: (filter: string) => makeAction(`SET_${side}_PHOTOS_FILTER`, { filter }),
    // Answers setFilterPhoto: the choosingView effect copies the filter from the one action to the
    // other.
    setFilterPhotoSuccess: (filter: string) => makeAction(`SET_${side}_PHOTOS_FILTER_SUCCESS`, { filter }),

    // The owner's id goes into the action because the deletion's success action is built from this
    // request and names the owner again.
    deletePhoto: (photoIds: Id[], filter: string, refresh: boolean, ownerId: Id) =>
      makeAction(`${side}_PHOTOS_DELETE_REQUEST`, { photoIds, filter, refresh, ...of(ownerId) }),
    // Carries no owner, so the action alone does not tell whose photos are being deleted.
    deletePhotoLoading: () => makeAction(`${side}_PHOTOS_DELETE_LOADING`),
    // The deletion effect fills photoIds with what outcomeOfDeletion hands back, not straight from
    // the request.
    deletePhotoSuccess: (photoIds: Id[], ownerId: Id) =>
      makeAction(`${side}_PHOTOS_DELETE_SUCCESS`, { photoIds, ...of(ownerId) }),
    // The message may be left out. The group's deletion effect does so after a refusal, having
    // shown the text in an alert.
    deletePhotoFailure: (errorMessage?: string) => makeAction(`${side}_PHOTOS_DELETE_FAILURE`, { errorMessage }),

    /** Posts photos that are uploaded already. */
    uploadMediaRequest: (
      filter: string,
      refresh: boolean,
      ownerId: Id,
      upload_ids: Id[],
      privacy: string,
      title: string,
    ) =>
      makeAction(`${side}_PHOTO_UPLOAD_MEDIA_REQUEST`, { filter, refresh, ...of(ownerId), upload_ids, privacy, title }),
    // The posting effect returns this together with the list's success action, which places the
    // same photos in the grid.
    createPhotosMediaRequestSuccess: (photos: MediaRecord[]) =>
      makeAction(`${side}_PHOTO_UPLOAD_MEDIA_REQUEST_SUCCESS`, { response: normalize(photos, photosSchema) }),

    /** Whether an album is being changed. */
    albumLoading: (loading: boolean) => makeAction(`${side}_PHOTO_ALBUM_LOADING`, { loading }),
    // Here album stays a raw record, whereas createdAlbum adds a normalized response beside it.
    uploadAlbumPhotoSuccess: (albumId: Id, album: AlbumRecord) =>
      makeAction(`${side}_ALBUM_PHOTO_UPLOAD_REQUEST_SUCCESS`, { albumId, album }),
    deleteAlbumPhoto: (photoIds: Id[], albumId: Id) =>
      makeAction(`${side}_ALBUM_DELETE_PHOTO_REQUEST`, { photoIds, albumId }),
    // The album comes first here, while deleteAlbumPhoto takes the photos first.
    deleteAlbumPhotoSuccess: (albumId: Id, photoIds: Id[]) =>
      makeAction(`${side}_ALBUM_DELETE_PHOTO_SUCCESS`, { albumId, photoIds }),
    deleteAlbum: (albumId: Id) => makeAction(`${side}_ALBUMS_DELETE_REQUEST`, { albumId }),
  };
};

export const profileMedia = actionsOf('PROFILE', 'userId');
export const groupMedia = actionsOf('GROUP', 'groupId');

/**
 * albumsSchema is applied to lists of albums, so the single album is wrapped in an array. The raw
 * record is kept beside the normalized response.
 */
const createdAlbum = ({ album }: { album: AlbumRecord }) => ({ response: normalize([album], albumsSchema), album });

/**
 * Success creators of photos and videos are wrapped in placing, so isFront is their eighth
 * argument and searchTerm the ninth. The one for albums is not wrapped and has no isFront.
 */
export const profilePhotoActions = {
  requestProfilePhotos: profilePhotosList.requested,
  requestProfileVideos: profileVideosList.requested,
  fetchAllAlbums: profileAlbumsList.requested,
  profilePhotosLoading: profilePhotosList.loading,
  profilePhotosSuccess: placing(profilePhotosList.success),
  profilePhotosFail: profilePhotosList.fail,
  profileVideosLoading: profileVideosList.loading,
  profileVideosSuccess: placing(profileVideosList.success),
  profileVideosFail: profileVideosList.fail,
  profilePhotosAlbumLoading: profileAlbumsList.loading,
  profilePhotosAlbumSuccess: profileAlbumsList.success,
  profilePhotosAlbumFail: profileAlbumsList.fail,
  setFilterPhoto: profileMedia.setFilterPhoto,
  deleteProfilePhotoLoading: profileMedia.deletePhotoLoading,
  deleteProfilePhotoSuccess: profileMedia.deletePhotoSuccess,
  deleteProfilePhotoFailure: profileMedia.deletePhotoFailure,
  createPhotosMediaRequestSuccess: profileMedia.createPhotosMediaRequestSuccess,
  profilePhotoAlbumLoading: profileMedia.albumLoading,
  uploadProfileAlbumPhotoRequestSuccess: profileMedia.uploadAlbumPhotoSuccess,
  deleteProfilePhoto: profileMedia.deletePhoto,
  uploadMediaProfilePhotoRequest: profileMedia.uploadMediaRequest,
  deleteProfileAlbumPhoto: profileMedia.deleteAlbumPhoto,
  deleteProfileAlbum: profileMedia.deleteAlbum,
  // Takes title before privacy, the reverse of uploadMediaRequest. Both are strings, so a mix-up
  // would compile.
  createAlbumRequest: (
    filter: string,
    refresh: boolean,
    userId: Id,
    upload_ids: Id[],
    title: string,
    privacy: string,
  ) => makeAction(ActionTypes.CREATE_ALBUM_REQUEST, { filter, refresh, userId, upload_ids, title, privacy }),
  createAlbumRequestSuccess: (answer: { album: AlbumRecord }) =>
    makeAction(ActionTypes.CREATE_ALBUM_REQUEST_SUCCESS, createdAlbum(answer)),
  uploadProfileAlbumPhotoRequest: (
    filter: string,
    refresh: boolean,
    userId: Id,
    albumId: Id,
    path: string,
    name: string,
    mimeType: string,
  ) =>
    makeAction(ActionTypes.PROFILE_ALBUM_PHOTO_UPLOAD_REQUEST, {
      filter,
      refresh,
      userId,
      albumId,
      path,
      name,
      mimeType,
    }),
  deleteProfileAlbumPhotoLoading: () => makeAction(ActionTypes.PROFILE_ALBUM_DELETE_PHOTO_LOADING),
  deleteProfileAlbumPhotoFailure: (errorMessage: string) =>
    makeAction(ActionTypes.PROFILE_ALBUM_DELETE_PHOTO_FAILURE, { errorMessage }),
  // Takes a list of ids, though deleteAlbum asks for a single album.
  deleteProfileAlbumSuccess: (albumIds: string[]) =>
    makeAction(ActionTypes.PROFILE_ALBUMS_DELETE_SUCCESS, { albumIds }),
};

export const groupPhotoActions = {
  requestGroupPhotos: groupPhotosList.requested,
  requestGroupVideos: groupVideosList.requested,
  fetchAllAlbums: groupAlbumsList.requested,
  groupPhotosLoading: groupPhotosList.loading,
  groupPhotosSuccess: placing(groupPhotosList.success),
  groupPhotosFail: groupPhotosList.fail,
  groupVideosLoading: groupVideosList.loading,
  groupVideosSuccess: placing(groupVideosList.success),
  groupVideosFail: groupVideosList.fail,
  groupPhotosAlbumLoading: groupAlbumsList.loading,
  groupPhotosAlbumSuccess: groupAlbumsList.success,
  groupPhotosAlbumFail: groupAlbumsList.fail,
  setFilterPhoto: groupMedia.setFilterPhoto,
  deleteGroupPhotoLoading: groupMedia.deletePhotoLoading,
  deleteGroupPhotoSuccess: groupMedia.deletePhotoSuccess,
  deleteGroupPhotoFailure: groupMedia.deletePhotoFailure,
  createPhotosMediaRequestSuccess: groupMedia.createPhotosMediaRequestSuccess,
  groupPhotoAlbumLoading: groupMedia.albumLoading,
  uploadGroupAlbumPhotoRequestSuccess: groupMedia.uploadAlbumPhotoSuccess,
  deleteGroupPhoto: groupMedia.deletePhoto,
  uploadMediaGroupPhotoRequest: groupMedia.uploadMediaRequest,
  deleteGroupAlbumPhoto: groupMedia.deleteAlbumPhoto,
  deleteGroupAlbum: groupMedia.deleteAlbum,
  createGroupAlbumRequest: (
    filter: string,
    refresh: boolean,
    groupId: Id,
    upload_ids: Id[],
    title: string,
    privacy: string,
  ) => makeAction(ActionTypes.CREATE_GROUP_ALBUM_REQUEST, { filter, refresh, groupId, upload_ids, title, privacy }),
  createGroupAlbumRequestSuccess: (answer: { album: AlbumRecord }) =>
    makeAction(ActionTypes.CREATE_GROUP_ALBUM_REQUEST_SUCCESS, createdAlbum(answer)),
  // Has no owner argument, unlike its profile counterpart, so albumId follows refresh directly.
  // ownerOf would give 0 for this action.
  uploadGroupAlbumPhotoRequest: (
    filter: string,
    refresh: boolean,
    albumId: Id,
    path: string,
    name: string,
    mimeType: string,
  ) => makeAction(ActionTypes.GROUP_ALBUM_PHOTO_UPLOAD_REQUEST, { filter, refresh, albumId, path, name, mimeType }),
  // The type ends in DELETE_REQUEST_SUCCESS and the profile's in DELETE_SUCCESS, so actionsOf
  // cannot build both from one template.
  deleteGroupAlbumSuccess: (albumIds: string[]) =>
    makeAction(ActionTypes.GROUP_ALBUMS_DELETE_REQUEST_SUCCESS, { albumIds }),
  setFilterVideoSuccess: (filter: string) => makeAction(ActionTypes.SET_GROUP_VIDEOS_FILTER_SUCCESS, { filter }),
};

type Lists =
  | typeof profilePhotosList
  | typeof profileVideosList
  | typeof profileAlbumsList
  | typeof groupPhotosList
  | typeof groupVideosList
  | typeof groupAlbumsList;

/**
 * A creator that is added to one of the objects named here brings its fields along. A type that
 * has no creator must be written out in the body, as the three below are.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    Lists | typeof profileMedia | typeof groupMedia | typeof profilePhotoActions | typeof groupPhotoActions
  > {
    // Only custom code dispatches these.
    SET_GROUP_VIDEOS_FILTER: { filter: string };
    /**
     * Names several albums and their owner, where deleteAlbum's action has one albumId and no
     * owner.
     */
    PROFILE_PHOTOS_ALBUM_DELETE_REQUEST: { userId: Id; albumIds: Id[] };
    GROUP_PHOTOS_ALBUM_DELETE_REQUEST: { groupId: Id; albumIds: Id[] };
  }
}

/** The member or the group that an action is about. */
export const ownerOf = ({ userId, groupId }: Partial<Record<OwnerField, Id>>): Id => userId ?? groupId ?? 0;
