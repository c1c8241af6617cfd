/*
 * Holds what makes single courses and steps differ from the rest, in two tables of functions, one
 * keyed by course id and one by step title. Each function returns only the fields that it sets,
 * and the caller has to supply the others. Since titles are plain string keys, a step that is
 * renamed elsewhere loses its entry without a type error. The blocks of a step are a list, but in
 * one entry a JSON string, so readers have to accept both.
 */
import { asPhp } from '../server/php.ts';
import { address } from './address.ts';
import { wholePage } from './authoredBlocks.ts';
import { block, galleryItem, heading, image, paragraph, video as videoBlock } from './blocks.ts';
import type { Course, Lesson } from './courseTypes.ts';
import type { Page } from './pages.ts';
import { ago } from './time.ts';

/**
 * Takes the name video, which is why the block builder is imported as videoBlock.
 */
const video = `${address}/pictures/garden.mp4`;
/**
 * Used by the page's link and by course 3003, so the two agree. The slug of the page is written
 * separately and has to match the end of this address.
 */
const wellDone = `${address}/well-done/`;

export const completionPage = (): Page => ({
  id: 960,
  slug: 'well-done',
  title: 'Well done',
  content: '<p>That was the last step. Now go outside.</p>',
  modified: ago({ days: 30 }),
  link: wellDone,
  isRestricted: false,
});

/**
 * The file name goes into the link as it is, so the März in one of them has to be percent-encoded
 * when the file is requested.
 */
const materials = (title: string, file: string) =>
  `<h4>To take along</h4><ul><li><a href="${address}/course-files/${file}">${title}</a></li><li><a href="${address}/handbook/">The handbook</a></li></ul>`;

/** What sets a course apart, by its id. Each gets the course's description. */
export const courseOptions: Record<number, (about: string) => Partial<Course>> = {
  3001: () => ({
    quiz: 6001,
    forum: 201,
    materials: materials('Sowing calendar', 'sowing-calendar.pdf'),
    groupSlug: 'balcony-growers',
  }),
  // The blocks are made from the description that the caller passes in, so the text isn't written
  // twice.
  3002: (about) => ({
    quiz: 6002,
    video,
    forum: 205,
    hasCertificate: true,
    blocks: [paragraph(about)],
    materials: materials('What goes on the heap', 'compost-list.pdf'),
  }),
  3003: () => ({ hasCertificate: true, completionPage: wellDone }),
  // Returns the same as 3006; whether a store's product opens the course isn't recorded in this
  // table.
  3004: () => ({ entry: 'paid' }),
  3005: () => ({ groupSlug: 'balcony-growers', isOnlineOnly: true }),
  // No product of the stores opens it.
  3006: () => ({ entry: 'paid' }),
  3007: () => ({ isFreeForm: true }),
  3009: (about) => ({
    hasCertificate: true,
    blocks: [paragraph(about)],
    materials: materials('Pond plan', 'pond-plan.pdf'),
  }),
  3010: () => ({ entry: 'open', isFreeForm: true }),
  3011: () => ({ hasCertificate: true }),
  3012: () => ({ entry: 'closed' }),
  3013: () => ({ isFull: true }),
  // Names another course by its id, so 3002 has to exist for anyone to meet the condition.
  3014: () => ({ prerequisite: 3002 }),
  3015: () => ({ entry: 'barred', hasNoPicture: true }),
  3018: () => ({ entry: 'open', isFreeForm: true, quiz: 6012 }),
};

/**
 * The address stands in data and in the link, both from one constant; the title is found only in
 * the link.
 */
const fileBlock = (title: string, file: string) => {
  const file_url = `${address}/course-files/${file}`;
  return block('core/file', { data: { file_url }, content: `<div><a href="${file_url}">${title}</a></div>` });
};
/**
 * Stands in the table below as a function, uncalled, so each of its two steps gets an object of
 * its own. The size limit is a string, while the count is a number.
 */
const assignment = () => ({
  assignment: {
    file_extensions: ['pdf', 'png', 'jpg'],
    file_size_limit: '2',
    grading_type: { upload_limit_count: 3, auto_approve: false, can_delete: true },
  },
});

/** What sets a lesson or topic apart, by its title. Each gets the step's text. */
export const stepOptions: Record<string, (text: string) => Partial<Lesson>> = {
  'Where the sun goes': (text) => ({
    section: 'Before you sow',
    blocks: [heading('Nine, noon and five'), paragraph(text), image('hills-3', { alt: 'The garden at noon' })],
    materials: materials('Sun diary', 'sun-diary.pdf'),
  }),
  'The first sowing': () => ({ section: 'The growing weeks' }),
  'Green and brown': () => ({ isSample: true }),

  'Watch me sow': () => ({ video: { url: video, shown: 'BEFORE' } }),
  'Cover the seed': () => ({ video: { url: video, shown: 'BEFORE' } }),
  'Pricking out': () => ({ video: { url: video, shown: 'AFTER', completesStep: true } }),
  'Take your time': () => ({ seconds: 3 }),
  'Count the true leaves': () => ({ seconds: 3 }),
  'Show us your tray': assignment,
  'Your sowing plan': assignment,

  'Fork, spade and hoe': () => ({ quiz: 6003 }),
  'Keeping an edge': () => ({ quiz: 6004 }),
  'What you know by now': () => ({ quiz: 6005 }),
  'One at a time': () => ({ quiz: 6006 }),
  'Against the clock': () => ({ quiz: 6007 }),
  // Steps use the quizzes 6003 to 6011, once each, and courses use 6001, 6002 and 6012, so a new
  // quiz needs a number outside these.
  Paperwork: () => ({ quiz: 6008 }),
  'The signature': () => ({ quiz: 6009 }),
  'The whole row': () => ({ quiz: 6010 }),
  'In any order': () => ({ quiz: 6011 }),

  'Cut above a pair of leaves': () => ({ blocks: JSON.stringify(asPhp(wholePage())) }),

  'Plan the pond': (text) => ({
    blocks: [
      paragraph(text),
      image('greenhouse-4', { alt: 'The place for the pond' }),
      videoBlock({ src: 'https://vimeo.com/555' }),
    ],
    materials: materials('Digging list', 'digging-list-März.pdf'),
  }),
  'Liner or clay?': (text) => ({ blocks: [paragraph(text), fileBlock('Liner sizes', 'liner-sizes.pdf')] }),
  'Plants for the edge': (text) => ({
    blocks: [
      paragraph(text),
      block('core/gallery', {
        style: { columns: 2 },
        gallery_item: ['field-2', 'jar-3'].map((name) => galleryItem(name)),
      }),
    ],
  }),
  'Fill and wait': (text) => ({ blocks: [paragraph(text), videoBlock()] }),
};
