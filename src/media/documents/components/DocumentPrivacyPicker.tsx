/*
 * Sets up the shared privacy picker for documents with their own options, icons and request for
 * the details.
 */
import { getDocumentPrivacyIcon } from '../../privacy/icons';
import { privacyPicker } from '../../privacy/PrivacyPicker';
import { documentsActions } from '../actions';
import { getPrivacyOptions } from '../selectors';

export const DocumentPrivacyPicker = privacyPicker({
  getPrivacyOptions,
  getPrivacyIcon: getDocumentPrivacyIcon,
  detailsRequest: documentsActions.documentsDetailsRequest,
});
