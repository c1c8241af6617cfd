/*
 * Asks the learner for a file, from the document browser or the gallery, and hands it to
 * `handleDocSelection` if the step's settings allow it. Both ways end in that callback or in an
 * alert that names the broken limit. A document is checked here for its type and then its size,
 * while the gallery picker is given the size limit and the item's type is checked afterwards.
 */
import { mimeType } from '@/api';
import type { AssignmentUploadSettings } from '@/api/records';
import { codeOf, showGeneralError } from '@/content/composer/attachments/pickerErrors';
import { pickImage } from '@/content/composer/attachments/pickers';
import type { Translate } from '@/i18n';
import { actionSheet, alert } from '@/platform/alert';
import { pickDocuments } from '@/platform/documents';
import type { PickedMedia } from '@/platform/mediaPicker';
import { imageToFile } from '@/ui/sharing/fileTypes';
import { convertBytesToMB, getFilesMimeTypes } from '../uploadLimits';
import type { PickedFile } from './actions';

interface Picking {
  t: Translate;
  settings: AssignmentUploadSettings;
  handleDocSelection: (file: PickedFile) => unknown;
}

/** The two limits, as the learner is told them. */
export const limitTexts = (t: Translate, { file_size_limit, file_extensions }: AssignmentUploadSettings) => ({
  size: t('assignment:tqMediaErrorMaxUploadSize', { file_size_limit }),
  types: t('assignment:tqMediaErrorUnsupportedFiles', {
    file_extensions: Object.values(file_extensions ?? {}).join(', '),
  }),
});

const refuse = ({ t, settings }: Picking, limit: 'size' | 'types') =>
  alert(t('newReply:tqMediaErrorTitle'), limitTexts(t, settings)[limit]);

const isAllowed = (name: string, { settings }: Picking) =>
  getFilesMimeTypes(settings.file_extensions).includes(mimeType(name) || '');

/**
 * The setting may be a number or a text. `parseFloat` reads the number at the start of either, so
 * '2.5 MB' gives 2.5.
 */
const megabytesOf = ({ settings }: Picking) => Number.parseFloat(String(settings.file_size_limit));

async function pickAssignmentDocument(pick: Picking) {
  try {
    const [file] = await pickDocuments();
    if (!file) return;
    if (!isAllowed(file.name, pick)) refuse(pick, 'types');
    else if (convertBytesToMB(file.size ?? 0) > megabytesOf(pick)) refuse(pick, 'size');
    else pick.handleDocSelection(file);
  } catch (error) {
    // Backing out of the document browser arrives as an error with this code and is passed over in
    // silence. Other errors show the general message.
    if (codeOf(error) !== 'DOCUMENT_PICKER_CANCELED') showGeneralError(pick.t);
  }
}

const pickAssignmentFromGallery = (pick: Picking) =>
  pickImage({
    t: pick.t,
    type: 'both',
    uploadLimit: 1,
    maxSize: megabytesOf(pick),
    config: { multiple: false },
    // A missing name is made from what follows the last slash of the path: '/tmp/a/clip.mp4' gives
    // 'clip.mp4'. A path without a slash is kept whole, as `lastIndexOf` gives -1 and the slice
    // then starts at 0.
    handleSelection: (item: PickedMedia) => {
      // Only the usual kinds of document come with a name.
      const { name = item.path.slice(item.path.lastIndexOf('/') + 1), ...file } = imageToFile(item);
      if (isAllowed(file.uri, pick)) pick.handleDocSelection({ ...file, name });
      else refuse(pick, 'types');
    },
  });

/** Lets the learner choose a file that the step's settings allow. */
export async function pickFile(pick: Picking) {
  const { t } = pick;
  const options = [t('common:browse'), t('actionSheet:gallery'), t('common:cancel')];
  // The 2 is the place of the cancel entry in `options`, and the checks below go by the same
  // order. Cancelling matches neither of them, so nothing happens.
  const choice = await actionSheet(options, 2, undefined, { title: t('common:selectFile') });
  if (choice === 0) await pickAssignmentDocument(pick);
  if (choice === 1) await pickAssignmentFromGallery(pick);
}
