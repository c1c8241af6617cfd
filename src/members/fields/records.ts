import { asList as withoutPlaces } from '@/api/validators';
import type { FieldValue, ProfileFieldOption, ProfileField, SocialAddresses } from '@/api/records';

type Value = FieldValue | null | undefined;

/** The choices of a field; a date has none. One without a name can't be offered, and a name may come as a number. */
export const optionsOf = ({ options }: Pick<ProfileField, 'options'>): ProfileFieldOption[] =>
  (Array.isArray(options) ? options : [])
    .map((option) => ({ ...option, name: asText(option.name) }))
    .filter(({ name }) => name);

// The site sends an empty list or an empty text for any kind of value that is not there.

export const asText = (value: Value): string => (typeof value === 'object' ? '' : String(value ?? ''));

export const asList = (value: Value): string[] => {
  const list = withoutPlaces(value);
  return Array.isArray(list) ? list : [];
};

export const asAddresses = (value: Value): SocialAddresses =>
  value && typeof value === 'object' && !Array.isArray(value) ? value : {};

export const isFilled = (value: Value): boolean =>
  value && typeof value === 'object' ? Object.keys(value).length > 0 : asText(value) !== '';
