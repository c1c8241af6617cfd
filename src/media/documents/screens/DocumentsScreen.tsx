/*
 * Shows the site-wide documents in a searchable list with tabs. The wrapper reads the tabs and
 * their loading state from the store and passes on the request that fetches them, while the screen
 * adds the title, the search and the create button. The screen's props are spread first, so the
 * wrapper's own settings win over them.
 */
import { useMemo, type ComponentProps } from 'react';
import { useDispatch } from 'react-redux';
import { useTranslation } from '@/i18n';
import type { ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FilteredListContainer } from '@/ui/filters';
import { documentsActions } from '../actions';
import { CreateDocumentButton } from '../components/CreateDocumentButton';
import { DocumentsDirectoryList } from '../components/DocumentList';
import { getCanCreateDocument, getDetails, getDocumentFilters, subfilters } from '../selectors';

/**
 * Defined outside the component, so it stays the same function between renders.
 */
const renderCreateButton = () => <CreateDocumentButton />;

/** The list's frame, with the site's tabs and the three orders. */
const DocumentsFilterContainer = (props: Partial<ComponentProps<typeof FilteredListContainer>>) => {
  const { t } = useTranslation();
  const dispatch = useDispatch();
  const details = useAppSelector(getDetails);
  // The loading state shows only while fewer than two tabs are known, so fetching the details
  // again leaves tabs that are already there in place.
  const filters = useAppSelector(getDocumentFilters);
  return (
    <FilteredListContainer
      {...props}
      showFilterArrow
      disableInlineFilter
      filterType="documents"
      filters={filters}
      subfilters={useMemo(() => subfilters(t), [t])}
      details={{ filters: details.filters, loaded: details.loaded }}
      filterLoading={details.loading && filters.length < 2}
      detailsRequest={() => dispatch(documentsActions.documentsDetailsRequest())}
      defaultRenderer={DocumentsDirectoryList}
    />
  );
};

/** The top level of the site's documents and folders. */
export default function DocumentsScreen({ navigation }: ScreenInputs) {
  // Both header slots hang on this one flag: without it the first gets false and the second
  // undefined.
  const canCreateDoc = useAppSelector(getCanCreateDocument);
  return (
    <DocumentsFilterContainer
      screenTitle="documents:headerTitle"
      navigation={navigation}
      showSearch
      headerProps={{ headerRight: canCreateDoc && renderCreateButton() }}
      renderHeaderAction={canCreateDoc ? renderCreateButton : undefined}
    />
  );
}
