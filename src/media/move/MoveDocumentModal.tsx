/*
 * Connects the folder picker to the documents in the store: it looks up the document, passes on
 * the folder tree and turns the picker's callbacks into document actions. `MoveDocument` is the
 * content alone, and `MoveDocumentModal` wraps it in a tall modal. Folders and files take the same
 * way but differ in the field that names their new parent and in the success text.
 */
import { useDispatch } from 'react-redux';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { DocumentViewModel } from '../documents/viewModel';
import { documentsActions } from '../documents/actions';
import { useDocument } from '../documents/useDocument';
import { TallModal } from '../TallModal';
import { FolderPicker, type PickerTexts } from './FolderPicker';

const texts: PickerTexts = {
  moveSuccess: 'toasts:moveDocumentSuccess',
  documentsTitle: 'documents:documents',
  headerCancel: 'documents:createNewHeaderLeft',
  notInFolder: 'documents:notInFolder',
  isInFolder: 'documents:isInFolder',
  willBeMovedTo: 'documents:willBeMovedTo',
  currentlyIn: 'documents:currentlyIn',
  currentlyInAlbum: 'documents:currentlyInAlbum',
  moveHere: 'documents:moveHere',
  noFolders: 'documents:noFolders',
  createButton: 'documents:createAFolder',
  moveButton: 'documents:move',
  createPlaceholder: 'documents:createNewFolderPlaceholder',
};

interface Props {
  cacheId: string;
  /** For a document that isn't cached, as that of a reply. */
  documentViewModel?: DocumentViewModel;
  isGroup?: boolean;
  closeMoveModal: () => void;
}

export const MoveDocument = ({ cacheId, documentViewModel, ...picker }: Props) => {
  const dispatch = useDispatch();
  // The cached document wins over the one passed in, which only fills the gap.
  const document = useDocument(cacheId) ?? documentViewModel;
  const folderTree = useAppSelector(({ documents }) => documents.folderTree);
  // Without either there is nothing to move, and the modal has no content. The hooks above must
  // stay before this return, so that each render calls them.
  if (!document) return null;
  const isFolder = document.type === 'folder';
  return (
    <FolderPicker
      {...picker}
      screen="documents"
      document={document}
      isFolder={isFolder}
      texts={isFolder ? { ...texts, moveSuccess: 'toasts:moveFolderSuccess' } : texts}
      folderTree={folderTree}
      newRequest={(params) => dispatch(documentsActions.newDocumentRequest('folder', params))}
      treeRequest={(params) => dispatch(documentsActions.foldersTreeRequest(params))}
      updateRequest={(target, movingPath, formerParent) => {
        // A folder's place is its `parent`, that of anything else its `folder_id`: moving a file
        // to folder 9 sends { folder_id: 9 }. A target of 0 is the top level.
        const updates = isFolder ? { parent: target } : { folder_id: target };
        dispatch(documentsActions.documentUpdateRequest(document, updates, movingPath, formerParent));
      }}
    />
  );
};

export const MoveDocumentModal = ({ moveModalVisible, ...props }: Props & { moveModalVisible: boolean }) => (
  <TallModal visible={moveModalVisible} onRequestClose={props.closeMoveModal}>
    <MoveDocument {...props} />
  </TallModal>
);
