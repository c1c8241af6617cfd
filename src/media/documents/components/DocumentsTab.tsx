/*
 * Sets up a filtered list of documents for one owner, with a create button in the header when that
 * is allowed. The caller supplies the list component; the remaining props go on to
 * FilteredListContainer as they are.
 */
import { useMemo, type ComponentType } from 'react';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { FilteredListContainer } from '@/ui/filters';
import type { HeaderProps } from '@/ui/header';
import { defaultFilter, ownerSubfilters } from '../selectors';
import { CreateDocumentButton } from './CreateDocumentButton';

/** What a screen that embeds a tab may say of it. */
export interface EmbeddingProps {
  hideBackButton?: boolean;
  hideNewDocumentButton?: boolean;
  showSearch?: boolean;
  screenTitle?: string;
  folderId?: Id;
}

interface Props extends EmbeddingProps {
  List: ComponentType<any>;
  ownerId: Id | undefined;
  groupId?: Id;
  isGroup?: boolean;
  canCreate?: boolean;
  headerProps?: HeaderProps;
}

/**
 * Kept outside the component so that the array is the same one on each render.
 */
const filters = [defaultFilter];

/** The documents of a member or a group, with their two orders. */
export const DocumentsTab = ({ List, canCreate, showSearch = true, screenTitle, ...props }: Props) => {
  const { t } = useTranslation();
  // Needs the right to create and a screen that doesn't hide the button. The result, even when it
  // is false, replaces a headerRight that came in with headerProps.
  const headerRight = canCreate && !props.hideNewDocumentButton && (
    <CreateDocumentButton folderId={props.folderId} groupId={props.groupId} />
  );
  // The props are spread first, so the values set below them win over anything of the same name.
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
