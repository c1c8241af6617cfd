import { ago } from './time.ts';

/** An answer that a member gave in their profile, by the member and the field. */
export interface ProfileAnswer {
  member: number;
  field: number;
  value: string;
  visibility: 'public' | 'loggedin' | 'friends' | 'adminsonly';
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
  options?: string[];
}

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
    ] as ProfileField[],
  },
];

/** Everybody has said where, what, since when and on how much ground they grow, so that a search finds them. */
export const seedGardenAnswers = (members: { id: number }[]): ProfileAnswer[] =>
  members.flatMap(({ id }) => {
    const values = {
      6: ['Garden', 'Balcony', 'Allotment', 'Windowsill'][id % 4]!,
      7: ['Vegetables', 'Vegetables, Herbs', 'Fruit', 'Herbs, Flowers', 'Fruit, Trees'][id % 5]!,
      8: `${2025 - id}-03-14 00:00:00`,
      11: String(id * 10),
    };
    return Object.entries(values).map(([field, value]) => ({
      member: id,
      field: Number(field),
      value,
      visibility: 'public' as const,
    }));
  });

/** Sets of the repeating group, by member. */
export const seedPlots = (): Record<number, { id: number; plot: string; lesson: string }[]> => ({
  1: [
    { id: 1, plot: 'Grandmother’s yard, Lund', lesson: 'Patience, mostly' },
    { id: 2, plot: 'Balcony, fourth floor', lesson: 'Everything can be a pot' },
  ],
});

export const seedFriendRequests = (): FriendRequest[] => [
  { id: 1, from: 19, to: 1, created: ago({ hours: 3 }) },
  { id: 2, from: 37, to: 1, created: ago({ days: 2 }) },
  { id: 3, from: 1, to: 26, created: ago({ days: 1 }) },
];
