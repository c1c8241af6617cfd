import { useMemo } from 'react';
import { useDispatch } from 'react-redux';
import { useTranslation } from '@/i18n';
import type { ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FilteredListContainer } from '@/ui/filters';
import { documentsActions } from '../actions';
import { CreateDocumentButton } from '../components/CreateDocumentButton';
import { DocumentsDirectoryList } from '../components/DocumentList';
import { getCanCreateDocument, getDetails, getDocumentFilters, subfilters } from '../selectors';

const renderCreateButton = () => <CreateDocumentButton />;

/** The top level of the site's documents and folders. */
export default function DocumentsScreen({ navigation }: ScreenInputs) {
  const { t } = useTranslation();
  const dispatch = useDispatch();
  const details = useAppSelector(getDetails);
  const filters = useAppSelector(getDocumentFilters);
  const canCreate = useAppSelector(getCanCreateDocument);
  return (
    <FilteredListContainer
      screenTitle="documents:headerTitle"
      navigation={navigation}
      showSearch
      showFilterArrow
      disableInlineFilter
      filterType="documents"
      filters={filters}
      subfilters={useMemo(() => subfilters(t), [t])}
      details={{ filters: details.filters, loaded: details.loaded }}
      filterLoading={details.loading && filters.length < 2}
      detailsRequest={() => dispatch(documentsActions.documentsDetailsRequest())}
      headerProps={{ headerRight: canCreate && renderCreateButton() }}
      renderHeaderAction={canCreate ? renderCreateButton : undefined}
      defaultRenderer={DocumentsDirectoryList}
    />
  );
}
