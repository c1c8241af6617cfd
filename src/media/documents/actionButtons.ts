/*
 * Builds the action sheet entries for a document or a folder. Each config function here gives
 * oneOf a condition first and the button second. The two builders, one for documents and one for
 * folders, gather these configs with the shared ones for downloading and privacy, and hand them to
 * filterActions along with the item. Modals, toasts and navigation come in from the caller, so no
 * state is kept here.
 */
import { reportAction, type Report } from '@/activity/reporting';
import type { DocumentRecord } from '@/api/records';
import { t } from '@/i18n';
import type { Id } from '@/lib/id';
import { openScreen, type Target } from '@/navigation';
import { alert } from '@/platform/alert';
import { copyText } from '@/platform/clipboard';
import type { Thunk } from '@/store/effects';
import { filterActions, oneOf, type ActionConfig } from '@/ui/actionSheet';
import {
  callingButton,
  deleteButton,
  downloadConfig,
  may,
  moveButton,
  postPrivacyConfig,
  privacyConfig,
  type PostPrivacyInputs,
} from '../actionButtons';
import { loadItem } from '../records/loadItem';
import { documentsActions } from './actions';
import type { DocumentViewModel } from './viewModel';

type Document = DocumentViewModel;

/** By then the sheet is gone. */
const TOAST_DELAY = 500;

/**
 * The toast waits for the copy to succeed and then for TOAST_DELAY. A rejected copy shows no
 * toast, and the empty handler keeps it from becoming an unhandled rejection.
 */
export const copyConfig = (presentToast: () => void) =>
  oneOf<Document>([
    may('copy_download_link'),
    callingButton('documents:copyUrl', 'copy', ({ downloadUrl = '' }) =>
      copyText(downloadUrl).then(
        () => setTimeout(presentToast, TOAST_DELAY),
        () => {},
      ),
    ),
  ]);

/** A new name goes with the place that the item has now: it may have been moved since this copy came. */
export const renamed = (
  { groupId, folderId }: Document,
  now: Pick<DocumentRecord, 'group_id' | 'folder_id'>,
  title?: string,
) => ({
  title,
  group_id: now.group_id ?? groupId,
  folder_id: now.folder_id ?? folderId,
});

/**
 * An unchanged title ends here with no request. When the item can't be loaded, the member gets an
 * alert and no update is sent.
 */
export const renameRequest =
  (document: Document, title?: string): Thunk<Promise<void>> =>
  async (dispatch) => {
    if (title === document.title) return;
    // The update carries group and folder beside the title, so they have to be current. If this
    // copy says folder 3 but the record now says 8, renamed() sends 8; sending 3 would move the
    // item back.
    const now = await dispatch(loadItem(document));
    if (now) dispatch(documentsActions.documentUpdateRequest(document, renamed(document, now, title)));
    else alert(t('common:errorAlertTitle'), t('common:failDefaultMessage'));
  };

/**
 * Opens the caller's modal, unlike renameConfig, which asks for the name in a prompt and runs
 * renameRequest itself.
 */
export const renameDocConfig = (openRenameModal: () => void) =>
  oneOf<Document>([may('rename'), callingButton('documents:rename', 'edit', openRenameModal)]);

export const renameConfig = () =>
  oneOf<Document>([
    may('rename'),
    {
      label: 'documents:rename',
      icon: { fontIconName: 'edit', weight: 400 },
      isNavigation: true,
      promptMessage: 'documents:renameText',
      // The prompt starts from the present title, so confirming it untouched meets the early
      // return in renameRequest.
      promptDefaultValue: ({ title = '' }) => title,
      doFunction: renameRequest,
    },
  ]);

/**
 * The folder tree is requested with the group_id of the item being moved, not with that of the
 * screen.
 */
export const moveDocumentConfig = (openMoveModal: () => void) =>
  oneOf<Document>([
    may('move'),
    moveButton('folder-move', openMoveModal, ({ groupId }) =>
      documentsActions.foldersTreeRequest({ hierarchical: false, group_id: groupId }),
    ),
  ]);

/**
 * The type goes along with the id because one delete action serves both files and folders.
 */
export const deleteDocumentConfig = () =>
  oneOf<Document>([
    may('delete'),
    deleteButton('documents:delete', ({ id, type }) => documentsActions.deleteDocumentRequest(id, type)),
  ]);

interface Inputs {
  document: Document;
  token?: string;
  navigation: Target;
  presentToast: () => void;
  openPrivacyModal: () => void;
  openMoveModal: () => void;
}

interface DocumentInputs extends Inputs, PostPrivacyInputs {
  openRenameModal: () => void;
  /**
   * Without this callback the sheet gets no report entry.
   */
  onReport?: Report;
}

export const documentActionButtons = (inputs: DocumentInputs) => {
  const { document, onReport } = inputs;
  const always: ActionConfig<Document>[] = [downloadConfig(inputs.token), copyConfig(inputs.presentToast)];
  // A document whose privacy is 'message' is offered only the download and copy entries. These
  // others are added for every other privacy value.
  const outsideMessages: ActionConfig<Document>[] = [
    renameDocConfig(inputs.openRenameModal),
    moveDocumentConfig(inputs.openMoveModal),
    postPrivacyConfig(inputs),
    privacyConfig(inputs.openPrivacyModal),
    ...(onReport ? [reportAction(onReport, document.report_button_text)] : []),
    deleteDocumentConfig(),
  ];
  return filterActions(document.privacy === 'message' ? always : [...always, ...outsideMessages], document);
};

/**
 * Where a new file or folder will go. The caller passes it apart from the document that the sheet
 * is about.
 */
type Place = Pick<FolderInputs, 'navigation' | 'folderId' | 'groupId' | 'canUpload'>;

/**
 * The rest type takes the first two parameters of callingButton, label and glyph, so a change to
 * their types there is checked here too. Both screens opened this way receive the same folderId
 * and groupId.
 */
const addingConfig = (
  { navigation, folderId, groupId, canUpload }: Place,
  route: 'CreateDocument' | 'CreateFolder',
  ...look: Parameters<typeof callingButton> extends [infer Label, infer Glyph, ...unknown[]] ? [Label, Glyph] : never
) =>
  oneOf<Document>([
    () => canUpload,
    callingButton(...look, () => openScreen(navigation, route, { folderId, groupId })),
  ]);
export const uploadConfig = (place: Place) =>
  addingConfig(place, 'CreateDocument', 'documents:uploadFiles', 'file-upload');
export const createFolderConfig = (place: Place) =>
  addingConfig(place, 'CreateFolder', 'documents:createFolder', 'folder-alt');

interface FolderInputs extends Inputs {
  folderId?: Id;
  groupId?: Id;
  canUpload?: boolean;
}

/**
 * The document here is the folder itself. The place fields are taken out of the inputs first,
 * because only the two adding entries need them.
 */
export const folderActionButtons = ({
  document,
  navigation,
  folderId,
  groupId,
  canUpload,
  ...inputs
}: FolderInputs) => {
  const place = { navigation, folderId, groupId, canUpload };
  return filterActions<Document>(
    [
      uploadConfig(place),
      createFolderConfig(place),
      downloadConfig(inputs.token),
      copyConfig(inputs.presentToast),
      renameConfig(),
      moveDocumentConfig(inputs.openMoveModal),
      privacyConfig(inputs.openPrivacyModal),
      deleteDocumentConfig(),
    ],
    document,
  );
};
