/*
 * Defines the profile form and the answers that fill it. seedProfileGroups lays out the fields in
 * groups, and answers point to a field by its number. Ordinary answers come from seedGardenAnswers
 * as one record per member and field, while those of the repeating group are kept apart, as sets
 * per member, in seedFieldSets. Open friend requests are seeded here too.
 */
import { ago } from './time.ts';

/**
 * The constant assertion keeps the exact words, so the type of an answer's visibility is derived
 * from this list and the two can't drift apart.
 */
export const visibilities = ['public', 'loggedin', 'friends', 'adminsonly'] as const;

/** An answer that a member gave in their profile, by the member and the field. */
export interface ProfileAnswer {
  member: number;
  field: number;
  /**
   * Text for every type of field: several choices are joined by a comma and a space, a date
   * carries a time, and social networks are a JSON object.
   */
  value: string;
  visibility: (typeof visibilities)[number];
}

/** Somebody who would like to be connected with somebody else. */
interface FriendRequest {
  id: number;
  from: number;
  to: number;
  created: string;
}

export interface ProfileField {
  id: number;
  type: string;
  name: string;
  description?: string;
  required?: boolean;
  /**
   * The choices that the field offers; absent for free input such as text, numbers and dates.
   */
  options?: string[];
}

/** Plain figures in a ring stand in for the networks' logos. */
const ringed = (path: string) =>
  `<svg viewBox="0 0 32 32"><path fill="#333" fill-rule="evenodd" d="M16 0a16 16 0 1 0 0 32a16 16 0 1 0 0-32z${path}"/></svg>`;

/**
 * The keys double as the options of field 20, whereas the stored answers use them in lower case.
 * Each shape is appended to the path of the disc, and the even-odd rule makes it a hole.
 * Instagram's inner circle lies inside that hole and is therefore filled again.
 */
export const socialIcons: Record<string, string> = {
  Facebook: ringed('M9 9h14v11h-8l-6 5z'),
  Instagram: ringed('M9 9h14v14H9zM16 12a4 4 0 1 0 0 8a4 4 0 1 0 0-8z'),
  Telegram: ringed('M7 16l17-7-4 15z'),
};

/**
 * Field ids are unique across all groups and need not be in order: 19 stands in the third group,
 * 11 in the second. Answers refer to these numbers, so give a new field an unused one and don't
 * renumber. Only the third group repeats.
 */
export const seedProfileGroups = () => [
  {
    id: 1,
    name: 'About',
    repeats: false,
    fields: [
      { id: 1, type: 'textbox', name: 'First Name', required: true },
      { id: 2, type: 'textbox', name: 'Last Name', required: true },
      { id: 3, type: 'textbox', name: 'Nickname', required: true },
      { id: 4, type: 'textarea', name: 'Biography', description: 'Two lines are plenty.' },
      { id: 5, type: 'textbox', name: 'Location' },
    ] as ProfileField[],
  },
  {
    id: 2,
    name: 'My garden',
    repeats: false,
    fields: [
      { id: 6, type: 'selectbox', name: 'Where I grow', options: ['Garden', 'Allotment', 'Balcony', 'Windowsill'] },
      { id: 7, type: 'checkbox', name: 'What I grow', options: ['Vegetables', 'Fruit', 'Herbs', 'Flowers', 'Trees'] },
      { id: 8, type: 'datebox', name: 'Gardening since' },
      { id: 11, type: 'number', name: 'Square metres' },
    ] as ProfileField[],
  },
  {
    id: 3,
    name: 'Plots I have looked after',
    repeats: true,
    fields: [
      { id: 9, type: 'textbox', name: 'Plot', required: true },
      { id: 10, type: 'textbox', name: 'What I learned there' },
      { id: 19, type: 'checkbox', name: 'Soil', options: ['Sand', 'Loam', 'Clay'] },
    ] as ProfileField[],
  },
  {
    id: 4,
    name: 'More about me',
    repeats: false,
    fields: [
      { id: 12, type: 'gender', name: 'Gender', options: ['Female', 'Male', 'Other'] },
      { id: 13, type: 'radio', name: 'Best time to meet', options: ['Mornings', 'Evenings', 'Weekends'] },
      { id: 14, type: 'multiselectbox', name: 'Tools I lend', options: ['Spade', 'Ladder', 'Shears', 'Wheelbarrow'] },
      { id: 15, type: 'membertypes', name: 'Profile Type', required: true },
    ] as ProfileField[],
  },
  {
    id: 5,
    name: 'Contact',
    repeats: false,
    fields: [
      { id: 16, type: 'textbox', name: 'Email', description: 'For seeds &amp; cuttings.' },
      { id: 17, type: 'telephone', name: 'Phone' },
      { id: 18, type: 'url', name: 'Website' },
      { id: 20, type: 'socialnetworks', name: 'Social Networks', options: Object.keys(socialIcons) },
    ] as ProfileField[],
  },
];

/** Mara and Amina have answered everything. Only their connections see their phone numbers. */
const fullAnswers = (name: string): Record<number, string> => ({
  12: 'female',
  13: 'Weekends',
  14: 'Spade, Ladder',
  16: `${name}@garden.example`,
  17: '+46 70 555 01 23',
  18: `https://${name}.example/plot`,
  20: JSON.stringify({ instagram: `https://instagram.example/${name}`, facebook: `https://facebook.example/${name}` }),
});
/**
 * Member id to the name used in their addresses; the ids have to match the places of Mara and
 * Amina in the people table.
 */
const answeringAll: Record<number, string> = { 1: 'mara', 3: 'amina' };

/** Everybody has said where, what, since when and on how much ground they grow, so that a search finds them. */
export const seedGardenAnswers = (members: { id: number }[]): ProfileAnswer[] =>
  members.flatMap(({ id }) => {
    // The id picks the answers by remainder. Mara (1) gets Balcony, then Vegetables and Herbs, the
    // year 2024 and 10 square metres. For members not in answeringAll the last spread adds
    // nothing.
    const values = {
      6: ['Garden', 'Balcony', 'Allotment', 'Windowsill'][id % 4]!,
      7: ['Vegetables', 'Vegetables, Herbs', 'Fruit', 'Herbs, Flowers', 'Fruit, Trees'][id % 5]!,
      8: `${2025 - id}-03-14 00:00:00`,
      11: String(id * 10),
      ...(answeringAll[id] && fullAnswers(answeringAll[id])),
    };
    // Object keys come back as strings, hence the conversion to a number and the comparison with
    // '17', the phone number.
    return Object.entries(values).map(([field, value]) => ({
      member: id,
      field: Number(field),
      value,
      visibility: field === '17' ? 'friends' : 'public',
    }));
  });

/** One set of the repeating group: its values by field id. */
export interface FieldSet {
  id: number;
  /**
   * May leave fields out; Mara's third set has only field 9, the required one.
   */
  values: Record<number, string>;
}

/** By member. */
export const seedFieldSets = (): Record<number, FieldSet[]> => ({
  1: [
    { id: 1, values: { 9: 'Grandmother’s yard, Lund', 10: 'Patience, mostly', 19: 'Clay' } },
    { id: 2, values: { 9: 'Balcony, fourth floor', 10: 'Everything can be a pot' } },
    { id: 3, values: { 9: 'School garden' } },
  ],
});

/**
 * Request 1 is the one that the notice at position 2 carries, so its id and sender must stay in
 * step with it. None of the pairs are friends already: Mara's friends are 4, 6 and 12.
 */
export const seedFriendRequests = (): FriendRequest[] => [
  { id: 1, from: 19, to: 1, created: ago({ hours: 3 }) },
  { id: 2, from: 37, to: 1, created: ago({ days: 2 }) },
  { id: 3, from: 1, to: 26, created: ago({ days: 1 }) },
];
