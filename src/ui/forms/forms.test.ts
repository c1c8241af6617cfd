/*
 * Pins down the messages that getFieldError gives in English and the colours that two of the theme
 * getters pick from the default configuration.
 */
import { t } from '@/i18n';
import { defaultAppConfig } from '@/store/config';
import { globalStyle } from '../theme';
import { getAuthFormTheme, getFieldError, getFormTheme } from '.';

// An empty value fails only where the field is required, whatever its type. The label 'Age' shows
// which messages name the field; those for email and url don't.
test.each([
  ['email', '', false, ''],
  ['email', 'ada', false, 'Enter a valid email'],
  ['email', 'ada@garden.example', true, ''],
  ['email', undefined, true, 'Age is required'],
  ['number', '12a', false, 'Age should be a number'],
  ['number', '0012', true, ''],
  ['url', 'no address', false, 'Enter a valid url'],
  ['text', 'anything', true, ''],
])('a field of type %s with %j (required: %s) says "%s"', (type, value, required, message) =>
  expect(getFieldError({ type, required, label: 'Age' }, value, t).message).toBe(message),
);

// The text colour is replaced so that the expected shade can be written out.
test('fields take the site’s colours, fainter for what isn’t filled in', () => {
  const { colors } = globalStyle(defaultAppConfig.styles);
  expect(getFormTheme({ ...colors, textColor: '#102030' })).toMatchObject({
    textColor: '#102030',
    placeholderColor: 'rgba(16,32,48,0.5)',
    borderColor: colors.borderColor,
  });
  expect(getAuthFormTheme(colors).borderColor).toBe('rgba(255,255,255,0.2)');
});
