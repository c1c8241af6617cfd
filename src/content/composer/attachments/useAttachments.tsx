/*
 * Joins the parts of a composer's attachments into one `api`. Three upload lists hold the photos,
 * videos and documents, and the GIF is plain state beside them. The pickers feed the lists, and
 * open pickers report what they are preparing, which counts as uploading too. From all this come
 * the flags that keep the kinds apart and the functions that draw the tiles. When sending starts,
 * the current lists and GIF are noted, and `clear` later takes away just those.
 */
import { OrderedMap } from 'immutable';
import { useMemo, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { useTranslation } from '@/i18n';
import { documentRemoved, mediaRemoved, videoRemoved } from '@/media/uploads/actions';
import type { PickedDocument } from '@/platform/documents';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useWhen } from '@/ui/react/useWhen';
import { IMAGE_PREVIEW_HEIGHT, VIDEO_PREVIEW_HEIGHT } from '../sizes';
import type { AttachmentsApi, ComposerProps, GifParam, Preparing, Removal, SelectedGif, UploadedFile } from '../types';
import { confirmRemoval, documentKind, photoKind, videoKind } from './kinds';
import { NO_GIF } from './stored';
import * as tiles from './tiles';
import { usePickers } from './usePickers';
import { useUploads } from './useUploads';

/** Reads the progress itself, so that each step of it redraws these tiles only. */
function UploadingVideos({ paths, onRemove }: { paths: string[]; onRemove: Removal }) {
  const progress = useAppSelector(({ videos }) => videos.progress);
  // One set for as long as this component is mounted. `renderLocalVideo` adds to it, which by
  // itself causes no render.
  const [completed] = useState(() => new Set<string>());
  return tiles.renderLocalVideo(paths, progress, onRemove, completed);
}

/**
 * Null means that there is no GIF to send. The film only has to be defined, so a GIF that
 * `getInitialGif` made without a `video_url` still passes, while one without an image address
 * doesn't.
 */
const toGifParam = ({ gif, image }: SelectedGif): GifParam =>
  // A stored one may have no film.
  image?.url && gif?.mp4 !== undefined ? { url: image.url, mp4: gif.mp4 } : null;

const isUsed = ({ local, uploaded }: { local: unknown[]; uploaded: unknown[] }) => local.length + uploaded.length > 0;

/** A composer's photos, videos, documents and GIF, with all that adds, draws and removes them. */
export function useAttachments(props: ComposerProps) {
  const { t } = useTranslation();
  const dispatch = useDispatch();
  // Each list is made once, at the first render. A later initial state counts only when its ids
  // differ from the ones before: the uploaded files are then replaced by it, while those still
  // uploading go on.
  const photos = useUploads(photoKind, props.initialMediaState);
  const videos = useUploads(videoKind, props.initialVideosState);
  const files = useUploads(documentKind, props.initialFilesState);
  const { initialGifValue = NO_GIF } = props;
  const [initialGif, setInitialGif] = useState(initialGifValue);
  const [selectedGif, setSelectedGif] = useState(initialGif);
  // Compares addresses, since the parent may build an equal object anew for each render. Setting
  // state while rendering makes React run this component again at once, and then the addresses
  // match, which ends it.
  if (initialGif.gif?.url !== initialGifValue.gif?.url) {
    setInitialGif(initialGifValue);
    setSelectedGif(initialGifValue);
  }
  /** Several pickers can be at work at once. Each has an entry, by the press that opened it. */
  const [picking, setPicking] = useState(OrderedMap<object, Partial<Preparing>>());
  // A press without this kind adds nothing. With one entry of `videos: ['']` and one of `photos:
  // ['a', 'b']`, there are two photos and one video in preparation. An empty entry adds to neither
  // but still counts for `isPicking`.
  const pickedOf = (kind: 'photos' | 'videos') => [...picking.values()].flatMap((press) => press[kind] ?? []);
  const preparing = { photos: pickedOf('photos'), videos: pickedOf('videos'), isPicking: picking.size > 0 };
  const gifParam = useMemo(() => toGifParam(selectedGif), [selectedGif]);
  const sent = useRef<{ photos: typeof photos; videos: typeof videos; files: typeof files; gif: SelectedGif }>(
    undefined,
  );
  // The lists are replaced and not altered when they change, so what is noted here stays as it was
  // at that moment.
  useWhen(props.isSending, () => (sent.current = { photos, videos, files, gif: selectedGif }));

  const removal =
    (question: 'photo' | 'video', list: typeof photos, removed: typeof mediaRemoved | typeof videoRemoved): Removal =>
    (item, kind) =>
      confirmRemoval(t, question, () => {
        // A text is the path of a file still uploading, which is taken off the picks. Anything
        // else is a finished record, found by its id.
        if (typeof item === 'string') list.drop(item);
        else list.remove(item);
        dispatch(removed(item, kind));
      });
  const handleImageRemove = removal('photo', photos, mediaRemoved);
  const handleVideoRemove = removal('video', videos, videoRemoved);
  const handleFileRemove = (file: UploadedFile) =>
    confirmRemoval(t, 'document', () => {
      files.remove(file);
      dispatch(documentRemoved(file));
    });
  // For a document still uploading. It has no record yet, so its address stands for it in the list
  // and in the action.
  const stopFile = ({ uri }: PickedDocument) =>
    confirmRemoval(t, 'document', () => {
      files.drop(uri);
      dispatch(documentRemoved({ uri }));
    });
  // NO_GIF is one shared object. In a composer that opened with it, taking away an added GIF
  // therefore makes `isChanged` false again as far as the GIF goes.
  const handleGifRemove = () => confirmRemoval(t, 'gif', () => setSelectedGif(NO_GIF));

  // Each kind shuts out the others: one photo makes videos, documents and GIFs inactive, but more
  // photos can follow. Files in preparation count already, so nothing else can be chosen while
  // they are made ready.
  const mediaActive = isUsed(photos) || preparing.photos.length > 0;
  const videoActive = isUsed(videos) || preparing.videos.length > 0;
  const fileActive = isUsed(files);
  const hasGif = Boolean(selectedGif.gif && selectedGif.image);
  const videoHeight = videoActive ? VIDEO_PREVIEW_HEIGHT : 0;

  // The two omitted members are left for the user of this hook to add.
  const api: Omit<AttachmentsApi, 'onUploadImagePress' | 'getPreviewUrl'> = {
    ...usePickers(props, photos, videos, files, (press, picked) =>
      setPicking((all) => (picked ? all.set(press, picked) : all.delete(press))),
    ),
    preparing,
    tqMedia: photos.uploaded,
    tqMediaLocal: photos.local,
    tqVideos: videos.uploaded,
    tqVideosLocal: videos.local,
    tqFiles: files.uploaded,
    tqFilesLocal: files.local,
    gifParam,
    isUploading:
      preparing.isPicking ||
      [photos.local, videos.local, files.local, preparing.photos, preparing.videos].some(({ length }) => length > 0),

    mediaActive,
    videoActive,
    fileActive,
    photosInactive: fileActive || videoActive || hasGif,
    videosInactive: fileActive || mediaActive || hasGif,
    docsInactive: videoActive || mediaActive || hasGif,
    gifsInactive: mediaActive || fileActive || videoActive,
    mediaViewHeight: mediaActive || fileActive || hasGif ? IMAGE_PREVIEW_HEIGHT : videoHeight,

    defaultGifRenderer: () => tiles.renderSelectedGif(selectedGif, handleGifRemove),
    defaultLocalMediaRenderer: () => [
      ...tiles.renderLocalMedia(photos.local, handleImageRemove),
      ...tiles.renderLocalMedia(preparing.photos),
    ],
    defaultUploadedMediaRenderer: () => tiles.renderUploadedMedia(photos.uploaded, handleImageRemove),
    // The paths in preparation are swapped for empty ones, so each draws a spinner without trying
    // to show a film as a picture.
    defaultLocalVideoRenderer: () => [
      <UploadingVideos key="uploading" paths={videos.local} onRemove={handleVideoRemove} />,
      ...tiles.renderLocalMedia(preparing.videos.map(() => '')),
    ],
    defaultUploadedVideoRenderer: () => tiles.renderUploadedVideo(videos.uploaded, handleVideoRemove),
    defaultLocalFilesRenderer: () => tiles.renderLocalFiles(files.local, stopFile),
    defaultUploadedFilesRenderer: () => tiles.renderUploadedFiles(files.uploaded, handleFileRemove),
  };

  return {
    api,
    removals: { handleImageRemove, handleFileRemove, handleGifRemove },
    selectedGif,
    setSelectedGif,
    /** Against what the composer was opened with. */
    isChanged: photos.isChanged || videos.isChanged || files.isChanged || selectedGif !== initialGif,
    /** After a success. What was attached while that was being sent goes with the next one. */
    clear() {
      // With records 1 and 2 noted at sending and 3 uploaded since, 3 stays. Records are matched
      // as objects here, not by id.
      photos.clear(sent.current?.photos.uploaded);
      videos.clear(sent.current?.videos.uploaded);
      files.clear(sent.current?.files.uploaded);
      // A GIF chosen during sending is another object than the noted one and stays. `selectedGif`
      // belongs to the render that made this function, so `clear` has to be taken from the latest
      // render.
      if (!sent.current) setSelectedGif(initialGif);
      else if (sent.current.gif === selectedGif) setSelectedGif(NO_GIF);
    },
  };
}
