/*
 * Opens the camera, the library or the document picker and hands what is picked to the upload list
 * of its kind, together with a function that makes the upload request. While a picker is at work,
 * its press has an entry with the caller through `setPreparing`, which is removed when it ends.
 * Nothing is kept here between renders.
 */
import { useTranslation } from '@/i18n';
import { documentUploadRequested, mediaUploadRequested, videoUploadRequested } from '@/media/uploads/actions';
import type { PickedDocument } from '@/platform/documents';
import type { PickedMedia } from '@/platform/mediaPicker';
import { takeVideoFrame } from '@/platform/videoFrame';
import type { Action } from '@/store/action';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { ComposerProps, Pickers, Preparing } from '../types';
import { showGeneralError } from './pickerErrors';
import { pickFile, pickImage, takePicture } from './pickers';

interface List<Local> {
  local: Local[];
  uploaded: unknown[];
  /**
   * The request comes as a function because the list calls it only after accepting the file. For a
   * path that is already uploading, or once the composer has closed, no request is made and no
   * video frame taken.
   */
  add: (picked: Local, request: () => Action | Promise<Action>) => Promise<void>;
}

/** A browser's address of a picked file doesn't end in its name. */
const fileName = ({ path, filename }: PickedMedia) => {
  // A path ending in "cat.png" gives that name. One ending in "3f2a" gives `filename` if there is
  // one, otherwise "3f2a".
  const last = path.split(/[/\\]/).at(-1) ?? '';
  return last.includes('.') ? last : (filename ?? last);
};

const FIRST_FRAME = 50;

async function thumbnailOf({ path, duration }: PickedMedia) {
  // A random moment from 50 to the duration, both included: for 1050 the random part runs from 0
  // to 1000. The lower bound of 0 keeps the span from turning negative, so a very short film gives
  // 50. A missing or zero duration gives 100.
  const time = duration ? FIRST_FRAME + Math.floor(Math.random() * Math.max(0, duration - FIRST_FRAME + 1)) : 100;
  const { base64 } = await takeVideoFrame({ uri: path }, time);
  return `data:image/png;base64,${base64}`;
}

/** The site sends its limits as numbers or texts, and leaves out those that it doesn't have. */
const useLimit = (setting: string) =>
  useAppSelector((state) => Number(getPlatformSettings(state)[setting]) || undefined);

/** The pickers within the site's limits. What is picked starts to upload at once. */
export function usePickers(
  { componentType, group_id, thread_id }: ComposerProps,
  photos: List<string>,
  videos: List<string>,
  files: List<PickedDocument>,
  /** `press` stands for one press of a button. Without `preparing` its picker has ended. */
  setPreparing: (press: object, preparing?: Partial<Preparing>) => void,
): Pickers {
  const { t } = useTranslation();
  // A missing setting, a text that is no number and 0 all end up as undefined, so a limit is
  // either a usable number or absent. The text "12" gives 12.
  const maxMediaSize = useLimit(Settings.MAX_SIZE_ALLOWED_MEDIA);
  const maxMediaUploadLimit = useLimit(Settings.MAX_UPLOAD_LIMIT_MEDIA_PER_BATCH);
  const maxVideoSize = useLimit(Settings.MAX_SIZE_ALLOWED_VIDEO);
  const maxVideoUploadLimit = useLimit(Settings.MAX_UPLOAD_LIMIT_VIDEO_PER_BATCH);

  const addPhoto = (photo: PickedMedia) => {
    const { path, mime, height, width } = photo;
    void photos.add(path, () =>
      mediaUploadRequested(path, mime, fileName(photo), 'uri', componentType, group_id, { height, width }, thread_id),
    );
  };
  const addVideo = (video: PickedMedia) => {
    const { path, mime } = video;
    // Taking the frame needs time, and the list already shows the video as uploading meanwhile. If
    // it fails, the list drops the video and rejects, which brings up the error below.
    const request = async () =>
      videoUploadRequested(
        path,
        mime,
        fileName(video),
        await thumbnailOf(video),
        'uri',
        componentType,
        group_id,
        thread_id,
      );
    videos.add(path, request).catch(() => showGeneralError(t));
  };
  const addFile = (file: PickedDocument) =>
    void files.add(file, () => documentUploadRequested(file, componentType, group_id, thread_id));

  // Photos still uploading count like finished ones: 2 and 3 make 5 towards the limit.
  const uploadedImagesCount = photos.local.length + photos.uploaded.length;
  const photo = {
    t,
    maxSize: maxMediaSize,
    uploadLimit: maxMediaUploadLimit,
    uploadedImagesCount,
  };
  const video = { t, maxSize: maxVideoSize };
  const whilePicking = (kind: 'photos' | 'videos' | 'files', done?: () => void) => {
    // An empty object equals only itself, so it can serve as the key of this one press. The entry
    // goes only with `doneCallback`; until that is called, the composer counts as uploading.
    const press = {};
    // Converting a film may take the phone a minute, and it names the film only after that.
    setPreparing(press, kind === 'videos' ? { videos: [''] } : {});
    return {
      // Replaces the entry: a video press goes from one empty path to, say, two real ones, and
      // then to none.
      onPreparing: (uris: string[]) => setPreparing(press, { [kind]: uris }),
      doneCallback: () => {
        setPreparing(press);
        // A customer's button may hand in its press event.
        if (typeof done === 'function') done();
      },
    };
  };
  // The library hands over a list, the camera a single item, so only the library's handlers are
  // wrapped in this.
  const each = (add: (item: PickedMedia) => void) => (items: PickedMedia[]) => items.forEach(add);

  return {
    takePicture: (done) => void takePicture({ ...photo, ...whilePicking('photos', done), handleSelection: addPhoto }),
    pickImage: (done) => void pickImage({ ...photo, ...whilePicking('photos', done), handleSelection: each(addPhoto) }),
    takeVideo: (done) =>
      void takePicture({
        ...video,
        mediaType: 'video',
        ...whilePicking('videos', done),
        handleSelection: addVideo,
      }),
    pickVideo: (done) =>
      void pickImage({
        ...video,
        type: 'video',
        uploadLimit: maxVideoUploadLimit,
        ...whilePicking('videos', done),
        handleSelection: each(addVideo),
      }),
    // This picker takes no callbacks for its progress, so its entry is removed in `finally`,
    // whether it succeeds or fails.
    pickFile: (done) =>
      void pickFile({ t, handleDocSelection: (picked: PickedDocument[]) => picked.forEach(addFile) }).finally(
        whilePicking('files', done).doneCallback,
      ),
  };
}
