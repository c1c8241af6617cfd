import { Text } from 'react-native';
import { stripHTMLTags, titleTrim } from '@/lib/text';
import type { FeatureParts } from './featureParts';

const Nothing = () => null;
const nothing = () => {};
const usualLabels = { course: 'Course', courses: 'Courses' };

/** For tests that draw a shared screen without the app around it. */
export const plainParts: FeatureParts = {
  GuestAuthWrapper: ({ children }) => children,
  AccessWrapper: Nothing,
  // Grants access whatever the record says.
  getAccess: () => ({ can_access: true }),
  AdvancedSearchModal: Nothing,
  MiniController: Nothing,
  AuthModal: Nothing,
  useImageCollectionModal: () => ({ setImageCollectionModalProps: nothing, open: nothing, close: nothing }),
  ResizingWebView: Nothing,
  findLocalAsset: async () => undefined,
  getUserOnlineStatus: () => false,
  RichHtmlText: ({ richText = '', numberOfLines = 1, style }) => (
    <Text numberOfLines={numberOfLines} style={style}>
      {titleTrim(stripHTMLTags(richText))}
    </Text>
  ),
  SignupProductsPicker: Nothing,
  // Gives the same object each time, so a selector built on it sees no change.
  getLearndashLabels: () => usualLabels,
};
