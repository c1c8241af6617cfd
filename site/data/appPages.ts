/*
 * Builds the app pages and the forms that the site is seeded with. A widget block holds just a
 * route and a query, three records unless the caller's params say otherwise, while the other
 * blocks carry their content with them. appPage puts a list of blocks under an id and a title.
 * Both seeds are functions, so each call makes new page and form objects. Links are written with
 * the address of the records, which reachedAt swaps for the host in the JSON of a reply.
 */
import { address } from './address.ts';
import { block, everyBlock, heading, paragraph, type Block } from './blocks.ts';

/**
 * The keys double as the end of the block's type: widget('courses', …) gives a tqapp/courses block
 * that points at the learndash route. As kind is typed by these keys, widget can't build a block
 * that has no route here.
 */
const routes = {
  members: '/tessarine/v1/members',
  topics: '/tessarine/v1/topics',
  forums: '/tessarine/v1/forums',
  groups: '/tessarine/v1/groups',
  activity: '/tessarine/v1/activity',
  posts: '/wp/v2/posts',
  courses: '/tessarine-app/learndash/v1/courses',
  notifications: '/tessarine-app/v1/notifications',
};

/** A block whose records the app asks for itself. */
export const widget = (kind: keyof typeof routes, title: string, params: object = {}) =>
  block(`tqapp/${kind}`, {
    data: { title, data_source: { route: routes[kind], request_params: { per_page: 3, _embed: true, ...params } } },
  });

const quickLink = (title: string, url: string, icon: string) => ({
  data: { title, url },
  icon: { type: 'tessarine', id: icon, color: '#2f7d4f', box_style: 'none', style: 'lined' },
});

/**
 * The flag stands beside the content and takes nothing away: page 953 still holds its three
 * blocks, and whoever serves the page has to act on isRestricted.
 */
export const appPage = (id: number, title: string, content: Block[], isRestricted = false) => ({
  id,
  title,
  content,
  isRestricted,
});

/**
 * Doesn't check that the page exists, so the shortcut to 952 breaks once that page gets another
 * id.
 */
export const appPageAddress = (id: number) => `${address}/tqapp/page/${id}`;

/** Pages of the app, put together from blocks in the site's editor. */
export const seedAppPages = () => [
  appPage(951, 'Today in the garden', [
    block('tqapp/profile'),
    widget('members', 'Gardeners', { per_page: 12 }),
    widget('topics', 'Talked about'),
    widget('courses', 'Learn something', { per_page: 5 }),
    widget('groups', 'Join in', { per_page: 5 }),
    widget('forums', 'Places to ask'),
    widget('activity', 'Just now'),
    widget('posts', 'From the journal', { per_page: 5 }),
    widget('notifications', 'For you'),
    block('tqapp/qlinks', {
      data: {
        title: 'Shortcuts',
        quick_links: [
          quickLink('Everything a page can hold', appPageAddress(952), 'book-open'),
          quickLink('Our story', `${address}/about/`, 'newspaper'),
        ],
      },
    }),
  ]),
  appPage(952, 'The almanac', everyBlock()),
  appPage(
    953,
    'The shed',
    [
      paragraph('Tools may be borrowed for a week, and come back clean.'),
      heading('The key'),
      paragraph('It lies under the third pot.'),
    ],
    true,
  ),
  appPage(959, 'Terms of purchase', [
    heading('What you get'),
    paragraph('A membership opens every course for as long as it runs. A course that you buy stays yours.'),
    heading('Changing your mind'),
    paragraph('Cancel at any time in the store of your phone. The beans are yours to keep.'),
  ]),
];

/**
 * Taken from the builder, so a field added to appPage reaches the type by itself.
 */
export type AppPage = ReturnType<typeof appPage>;

/**
 * Text and value are equal: choices('Poor') gives text Poor and value Poor. The consent field
 * writes its choice by hand because its value, 1, differs from its text. A choice added to the
 * checkbox field has to be added to its inputs too.
 */
const choices = (...texts: string[]) => texts.map((text) => ({ text, value: text }));

/** The forms of the site's forms plug-in. */
export const seedForms = () => [
  {
    id: 1,
    title: 'Summer survey',
    description: 'Four questions that help us plan next year.',
    fields: [
      { id: 1, type: 'text', label: 'Your plot', choices: '', inputs: null },
      {
        id: 2,
        type: 'radio',
        label: 'How was the harvest?',
        choices: choices('Poor', 'Fair', 'Splendid'),
        inputs: null,
      },
      {
        id: 3,
        type: 'checkbox',
        label: 'What did you grow?',
        choices: choices('Beans', 'Leeks', 'Tomatoes'),
        inputs: ['Beans', 'Leeks', 'Tomatoes'].map((label, at) => ({ id: `3.${at + 1}`, label })),
      },
      { id: 4, type: 'textarea', label: 'Anything else?', choices: '', inputs: null },
      {
        id: 5,
        type: 'consent',
        label: 'Consent',
        checkboxLabel: `The committee may <a href="${address}/about/">keep my answers</a> for a year.`,
        description: 'You can take this back at any time.',
        choices: [{ text: 'Checked', value: '1' }],
        inputs: [
          { id: '5.1', label: 'Consent' },
          { id: '5.2', label: 'Text', isHidden: true },
          { id: '5.3', label: 'Description', isHidden: true },
        ],
      },
      { id: 6, type: 'text', label: 'Seen by', visibility: 'administrative', choices: '', inputs: null },
    ],
  },
];
