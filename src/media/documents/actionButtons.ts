import { reportAction, type Report } from '@/activity/reporting';
import type { Id } from '@/lib/id';
import { openScreen, type Target } from '@/navigation';
import { copyText } from '@/platform/clipboard';
import type { DocumentViewModel } from '@/store/viewModels';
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
import { documentsActions } from './actions';

type Document = DocumentViewModel;

/** By then the sheet is gone. */
const TOAST_DELAY = 500;

const copyConfig = (presentToast: () => void) =>
  oneOf<Document>([
    may('copy_download_link'),
    callingButton('documents:copyUrl', 'copy', ({ downloadUrl = '' }) =>
      copyText(downloadUrl).then(
        () => setTimeout(presentToast, TOAST_DELAY),
        () => {},
      ),
    ),
  ]);

/** Without its place: the document may have been moved since this copy came. */
export const renameRequest = (document: Document, title?: string) =>
  documentsActions.documentUpdateRequest(document, { title });

const renameDocConfig = (openRenameModal: () => void) =>
  oneOf<Document>([may('rename'), callingButton('documents:rename', 'edit', openRenameModal)]);

const renameConfig = oneOf<Document>([
  may('rename'),
  {
    label: 'documents:rename',
    icon: { fontIconName: 'edit', weight: 400 },
    isNavigation: true,
    promptMessage: 'documents:renameText',
    promptDefaultValue: ({ title = '' }) => title,
    doFunction: renameRequest,
  },
]);

const moveDocumentConfig = (openMoveModal: () => void) =>
  oneOf<Document>([
    may('move'),
    moveButton('folder-move', openMoveModal, ({ groupId }) =>
      documentsActions.foldersTreeRequest({ hierarchical: false, group_id: groupId }),
    ),
  ]);

const deleteDocumentConfig = oneOf<Document>([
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
  onReport?: Report;
}

export const documentActionButtons = (inputs: DocumentInputs) => {
  const { document, onReport } = inputs;
  const always: ActionConfig<Document>[] = [downloadConfig(inputs.token), copyConfig(inputs.presentToast)];
  const outsideMessages: ActionConfig<Document>[] = [
    renameDocConfig(inputs.openRenameModal),
    moveDocumentConfig(inputs.openMoveModal),
    postPrivacyConfig(inputs),
    privacyConfig(inputs.openPrivacyModal),
    ...(onReport ? [reportAction(onReport, document.report_button_text)] : []),
    deleteDocumentConfig,
  ];
  return filterActions(document.privacy === 'message' ? always : [...always, ...outsideMessages], document);
};

interface FolderInputs extends Inputs {
  folderId?: Id;
  groupId?: Id;
  canUpload?: boolean;
}

export const folderActionButtons = ({
  document,
  navigation,
  folderId,
  groupId,
  canUpload,
  ...inputs
}: FolderInputs) => {
  const open = (route: 'CreateDocument' | 'CreateFolder') => () => openScreen(navigation, route, { folderId, groupId });
  const uploadConfig = oneOf<Document>([
    () => canUpload,
    callingButton('documents:uploadFiles', 'file-upload', open('CreateDocument')),
  ]);
  const createFolderConfig = oneOf<Document>([
    () => canUpload,
    callingButton('documents:createFolder', 'folder-alt', open('CreateFolder')),
  ]);
  return filterActions<Document>(
    [
      uploadConfig,
      createFolderConfig,
      downloadConfig(inputs.token),
      copyConfig(inputs.presentToast),
      renameConfig,
      moveDocumentConfig(inputs.openMoveModal),
      privacyConfig(inputs.openPrivacyModal),
      deleteDocumentConfig,
    ],
    document,
  );
};
