import type { TextInputProps } from 'react-native';
import type { FormFieldViewModel } from '@/ui/formFields';

/** What the phone fills in by itself: by the type of the field, or by the names that sites give to their first ones. */
const hints: Record<string, TextInputProps> = {
  email: { autoComplete: 'email', textContentType: 'emailAddress' },
  password: { autoComplete: 'new-password', textContentType: 'newPassword' },
  url: { keyboardType: 'url', autoComplete: 'url', textContentType: 'URL' },
  field_1: { autoComplete: 'given-name', textContentType: 'givenName', autoCapitalize: 'words' },
  field_2: { autoComplete: 'family-name', textContentType: 'familyName', autoCapitalize: 'words' },
  field_3: { autoComplete: 'username-new', textContentType: 'username' },
};

export const autofillOf = ({ id, type = '' }: FormFieldViewModel): TextInputProps | undefined =>
  hints[type] ?? hints[id];
