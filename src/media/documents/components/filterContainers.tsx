/*
 * Builds the document tabs for a member's profile and for a group. Both exported containers go
 * through DocumentsTab, which adds the header button and the sort orders, and differ in the list
 * component that they pass and in the isGroup flag. Other props reach FilteredListContainer
 * unchanged.
 */
import { useMemo, type ComponentType } from 'react';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { FilteredListContainer } from '@/ui/filters';
import type { HeaderProps } from '@/ui/header';
import { defaultFilter, ownerSubfilters } from '../selectors';
import { CreateDocumentButton } from './CreateDocumentButton';
import { GroupDocumentsList, ProfileDocumentsList } from './DocumentList';

/** What a screen that embeds a tab may say of it. */
export interface EmbeddingProps {
  hideBackButton?: boolean;
  hideNewDocumentButton?: boolean;
  showSearch?: boolean;
  screenTitle?: string;
  folderId?: Id;
}

interface Props extends EmbeddingProps {
  ownerId: Id | undefined;
  groupId?: Id;
  canCreateDoc?: boolean;
  headerProps?: HeaderProps;
}

/**
 * Kept apart from Props so that users of the exported containers can't set the list or the group
 * flag.
 */
interface TabProps extends Props {
  List: ComponentType<any>;
  isGroup?: boolean;
}

const filters = [defaultFilter];

/** The documents of a member or a group, with their two orders. */
const DocumentsTab = ({ List, canCreateDoc, showSearch = true, screenTitle, ...props }: TabProps) => {
  const { t } = useTranslation();
  // The button takes folderId and groupId from the same props as the list, so both refer to one
  // folder. When it isn't allowed, the value still overrides a headerRight from headerProps.
  const headerRight = canCreateDoc && !props.hideNewDocumentButton && (
    <CreateDocumentButton folderId={props.folderId} groupId={props.groupId} />
  );
  // The spread comes first, so the settings after it can't be overridden by a caller.
  return (
    <FilteredListContainer
      {...props}
      animateProfileNavBackground
      showSearch={showSearch}
      screenTitle={screenTitle ?? 'profile:filterDocuments'}
      headerProps={{ ...props.headerProps, headerRight }}
      filterType="documents"
      filters={filters}
      subfilters={useMemo(() => ownerSubfilters(t), [t])}
      defaultRenderer={List}
    />
  );
};

export const ProfileDocumentsFilterContainer = (props: Props) => (
  <DocumentsTab {...props} List={ProfileDocumentsList} />
);
/**
 * List and isGroup follow the spread for the same reason: they stay fixed whatever is passed in.
 */
export const GroupDocumentsFilterContainer = (props: Props) => (
  <DocumentsTab {...props} List={GroupDocumentsList} isGroup />
);
