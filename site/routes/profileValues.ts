/** How each type of profile field is offered, read from a form and shown. Every value is kept as a text. */
import { memberTypes } from '../data/members.ts';
import { socialIcons, type ProfileField } from '../data/profiles.ts';

/**
 * Worked out once, when the module loads: loaded in 2025, it runs from 2025 down to 1956.
 */
export const years = Array.from({ length: 70 }, (_, at) => ({ name: new Date().getFullYear() - at }));

/**
 * Such a value is one text joined by ", ". The functions below split and join by that same
 * separator, so an option's name must not contain it.
 */
const isList = ({ type }: ProfileField) => type === 'checkbox' || type === 'multiselectbox';

/**
 * An option's id follows from its place: field 7 gives 700, 701 and so on. More than 100 options
 * would run into the ids of field 8.
 */
export function choicesOf({ id, type, options = [] }: ProfileField) {
  const names = type === 'membertypes' ? Object.values(memberTypes).map(({ singular }) => singular) : options;
  return names.map((name, at) => ({
    id: id * 100 + at,
    name,
    value: type === 'gender' || type === 'socialnetworks' ? name.toLowerCase() : name,
    icon: socialIcons[name],
    is_default_option: '0',
  }));
}

const paragraph = (text: string) => (!text || text.startsWith('<') ? text : `<p>${text}</p>`);

/**
 * A bare date is read as midnight UTC, so it must be shown in UTC too, or a server west of it
 * would name the day before. "2024-03-05 00:00:00" becomes "March 5, 2024".
 */
const dayOf = (text: string) =>
  new Date(text.slice(0, 10)).toLocaleDateString('en-US', { dateStyle: 'long', timeZone: 'UTC' });

export function showValue(field: ProfileField, text: string) {
  if (!text) return { raw: '', unserialized: [], rendered: '' };
  const shown = { raw: text, unserialized: isList(field) ? text.split(', ') : [text], rendered: paragraph(text) };
  switch (field.type) {
    case 'socialnetworks':
      return { ...shown, unserialized: JSON.parse(text) };
    case 'datebox':
      return { ...shown, rendered: paragraph(dayOf(text)) };
    case 'membertypes':
      // The text is the id of an option here, so its name has to be looked up.
      return { ...shown, rendered: paragraph(choicesOf(field).find(({ id }) => String(id) === text)?.name ?? '') };
    default:
      return shown;
  }
}

/** A list comes as several parts or as JSON text; "0" is a dropdown without a choice. */
export function readValue(field: ProfileField, sent: string | string[]): string {
  if (Array.isArray(sent)) return sent.join(', ');
  if (isList(field) && sent.startsWith('[')) return JSON.parse(sent).join(', ');
  // Tags without any text count as empty, so they don't satisfy a required field.
  if (field.type === 'textarea' && !sent.replace(/<[^>]*>/g, '').trim()) return '';
  return field.type === 'selectbox' && sent === '0' ? '' : sent.trim();
}

const formats: Record<string, [RegExp, what: string]> = {
  number: [/^\d+$/, 'a number'],
  url: [/^https?:\/\/\S+$/, 'a web address'],
  telephone: [/^\+?[\d ()-]{5,}$/, 'a phone number'],
  datebox: [/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/, 'a date'],
  socialnetworks: [/^\{.*\}$/s, 'a list of addresses'],
};

/** Why the site doesn't take a value, if it doesn't. */
export function refusalOf(field: ProfileField, text: string) {
  // Comes before the formats, so that an optional field can be emptied.
  if (!text) return field.required ? `${field.name} is a required field.` : undefined;
  const format = formats[field.type];
  if (format) return format[0].test(text) ? undefined : `${field.name} must be ${format[1]}.`;
  const known = choicesOf(field).map(({ id, value }) => (field.type === 'membertypes' ? String(id) : value));
  // A field without options or format takes any text.
  const isKnown = !known.length || text.split(', ').every((one) => known.includes(one));
  return isKnown ? undefined : `${field.name} has no such option.`;
}
