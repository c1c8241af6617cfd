/*
 * Provides the document lists: the site-wide directory and those of a member or a group, one
 * folder at a time. They share DocumentListContainer, which supplies the row, its key and the
 * signal to refresh on return. Each record becomes a view model in Row, which draws
 * DocumentListItem or the custom component set up through the hooks. The directory takes its
 * request as it is, while the owner lists wrap theirs to add the owner and folder.
 */
import { useNavigation } from '@react-navigation/native';
import { memo, useCallback, useState, type ComponentType } from 'react';
import type { DocumentRecord } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { formatDate } from '@/lib/dates';
import type { Id } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useSession } from '@/ui/images';
import { listScreen, type FetchRequest, type ListScreenProps } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';
import { useDispatch } from 'react-redux';
import { documentsActions, groupDocumentsRequested, profileDocumentsRequested } from '../actions';
import { cacheKeyOf, getDocuments, getOwnerDocuments, listKeyOf, type OwnerSlice } from '../selectors';
import { documentToViewModel } from '../viewModel';
import { DocumentListItem } from './DocumentListItem';

interface RowProps {
  item: DocumentRecord;
  isGroup?: boolean;
  Custom?: ComponentType<any>;
}

/**
 * Memo skips a row whose props are unchanged, so renderItem has to pass the record itself and not
 * a fresh copy.
 */
const Row = memo(({ item, isGroup, Custom }: RowProps) => {
  const navigation = useNavigation();
  const language = useAppSelector(({ config }) => config.language);
  return (
    <HookComponent
      {...useLook()}
      Default={DocumentListItem}
      Custom={Custom}
      item={item}
      viewModel={documentToViewModel(item)}
      isGroup={isGroup}
      profileUserId={item.user_id}
      currentUserId={useAppSelector(({ user }) => user.userObject?.id)}
      formatDateFunc={formatDate(language, false, 'll')}
      navigation={navigation}
      token={useSession().token}
    />
  );
});

export const noDocuments = {
  title: 'empty:documentsTitle',
  icon: { fontIconName: 'folder-alt-slash', weight: 400 },
} as const;

export interface DocumentListProps extends ListScreenProps<DocumentRecord> {
  folderId?: Id;
  /** A group's own list, whose rows don't name the group. */
  isGroup?: boolean;
}

/**
 * The reported mark is part of the key, so a row whose mark changes is mounted anew instead of
 * updated in place.
 */
const keyExtractor = (item: DocumentRecord) => `${cacheKeyOf(item)}${item.reported}`;
/**
 * Kept outside the components, so each render passes the same function.
 */
const noCount = () => undefined;

/** What every list of documents adds to its frame. */
function DocumentListContainer<Props extends DocumentListProps>({
  List,
  props,
}: {
  List: ComponentType<Props>;
  props: Props;
}) {
  const { folderId = 0, isGroup, listProps } = props;
  // Read once per mount through the state initializer. The row's component type then can't change
  // between renders, which would remount the rows.
  const [Custom] = useState(() => getExternalCodeSetup().documentsScreenApi.DocumentItemComponent);
  const renderItem = useCallback(
    ({ item }: RowProps) => <Row item={item} isGroup={isGroup} Custom={Custom} />,
    [isGroup, Custom],
  );
  // The moving path holds folder ids as strings, so folder 12 has to be looked up as '12'. With no
  // move recorded the result is undefined.
  const shouldRefreshOnBack = useAppSelector(({ documents }) => documents.movingPath?.includes(String(folderId)));
  // The caller's listProps are spread last, so they can replace the row renderer or the key
  // extractor.
  return (
    <List
      {...props}
      shouldRefreshOnBack={shouldRefreshOnBack}
      getCount={noCount}
      listProps={{ renderItem, keyExtractor, ...listProps }}
    />
  );
}

const Directory = listScreen<DocumentRecord>({
  slice: 'documents',
  data: getDocuments,
  request: documentsActions.documentsRequested,
  Row,
  empty: noDocuments,
});

export const DocumentsDirectoryList = (props: DocumentListProps) => (
  <DocumentListContainer List={Directory} props={props} />
);

/** One folder, or the top level, of a member's or a group's documents. */
const ownerList = (slice: OwnerSlice, request: typeof profileDocumentsRequested | typeof groupDocumentsRequested) => {
  type Props = DocumentListProps & { ownerId: Id | undefined };
  const List = listScreen<DocumentRecord, Props>({
    slice,
    // The owner's id goes in as userId for groups too. The slice already separates members from
    // groups, so the key only has to tell owners and folders apart.
    parentId: ({ ownerId, folderId }) => listKeyOf({ userId: ownerId, folderId }),
    // The filter is ignored here; the list is found by slice and key alone.
    data: (state, _filter, listKey) => getOwnerDocuments(state, slice, listKey),
    request,
    Row,
    empty: noDocuments,
  });
  // The wrapped request is remade only when the owner or folder changes. It is placed after the
  // spread props, so it overrides a fetchRequest from the caller.
  const OwnerList = (props: Props) => {
    const { ownerId, folderId = 0 } = props;
    const dispatch = useDispatch();
    // The request names owner and folder, not the list's key.
    const fetchRequest = useCallback<FetchRequest>(
      (filter, sort, refresh, searchTerm) => dispatch(request(filter, sort, refresh, searchTerm, ownerId, folderId)),
      [dispatch, ownerId, folderId],
    );
    return <DocumentListContainer List={List} props={{ ...props, fetchRequest }} />;
  };
  return OwnerList;
};

/**
 * Built once at module level, because calling ownerList during a render would create a new
 * component type and remount the whole list.
 */
export const ProfileDocumentsList = ownerList('profileDocuments', profileDocumentsRequested);
export const GroupDocumentsList = ownerList('groupDocuments', groupDocumentsRequested);
