/** The pages with Verdino's videos, stories, profile cards and achievements. */
import type { AppPage } from './appPages.ts';
import { address } from './address.ts';
import { picture, type Block } from './blocks.ts';
import { face, seedStreamer, type Streamer } from './streamer.ts';
import { appStyles, restEndpoint, verdinoBlock } from './verdinoBlocks.ts';

/**
 * Read once, when the module loads. What happens later to another seed, such as a new entry in its
 * lists, does not reach these pages.
 */
const { videos, collections } = seedStreamer();

/**
 * The empty categories of video 9804 need `||`, because `??` would keep the empty string. The
 * lengths are made up from the place: the first card says 4:10, the sixth 19:45. From the ninth on
 * the seconds would pass 59. The second card leads to a page of the app, the others to YouTube.
 */
const cards = videos.map(({ title, image, categories }, at) => ({
  title,
  primary_graphic: image,
  subtitle: categories || 'The garden crew',
  metadata_1: `${4 + at * 3}:${10 + at * 7}`,
  deep_link: at === 1 ? `${address}/tqapp/page/952` : `https://www.youtube.com/watch?v=gardenFilm${at}`,
}));

/**
 * The place of a title decides its style, its `per_page` and whether it has a "see all" link. A
 * new title needs a number at the same place in the `per_page` list, or it gets undefined.
 */
const videoCards = [
  'Listen while you dig',
  'Short lessons',
  'Live from the plots',
  'Step by step',
  'New this week',
  'Two minutes each',
].map((title, at) =>
  verdinoBlock('video-cards', {
    style_type: `style${at + 1}`,
    title,
    block_data: cards,
    per_page: [5, 5, 4, 2, 5, 3][at],
    show_see_all: at < 2,
    rest_endpoint: restEndpoint('verdino_video_cards'),
    cta_background_color: '#2f7d4f',
    primary_text_color: '#1d2b20',
    meta_text_color: '#55634f',
    meta_text_background_color: '#f3f6ef',
  }),
);

/**
 * The card holds neither the film nor the episodes, but `json_link` points to the full record:
 * video 9801 gives an address ending in "verdino_videos/9801". The access record goes along, so a
 * locked item is locked on its card too.
 */
const items = (films: Streamer['videos' | 'collections'], postType: string) =>
  films.map(({ id, title, image, categories, about, tq_access }) => ({
    title,
    featured_image: image,
    category: categories,
    short_description: about,
    tq_access,
    json_link: restEndpoint(`${postType}/${id}`),
  }));

/**
 * The first block is a banner and has no `block_data`. The story card repeats the id, title,
 * picture and author of story 9871 from the seed by hand, so change them in both places.
 */
const cinema = [
  verdinoBlock('streamer-collections', {
    style_type: 'style1',
    'verdino-streamer-settings': {
      'banner-title': 'The garden cinema',
      'banner-image': picture('sunset-4'),
      'button-text': '',
    },
  }),
  verdinoBlock('streamer-collections', {
    style_type: 'style2',
    title: 'Series',
    show_see_all: true,
    block_data: items(collections, 'verdino_collections'),
  }),
  verdinoBlock('streamer-videos', { title: 'Films', block_data: items(videos, 'verdino_videos') }),
  verdinoBlock('stories', {
    title: 'Story of the week',
    overlay_color: '#0d1a10',
    overlay_opacity: 0.45,
    block_data: [
      {
        id: 9871,
        title: 'A morning on plot 43',
        featured_image: picture('field-5'),
        author_name: 'Lena Brandt',
        author_avatar: face(7),
        story_highlight: 'Five minutes before the heat, with a can in each hand.',
      },
    ],
  }),
];

/** The site fills these and the achievements for whoever asks. */
const profileCards = [
  {
    style_type: 'style1',
    hide_title: true,
    accent_color: '#2f7d4f',
    icon_url: picture('logo', 100),
    url_fragment: '/tqapp/page/952',
  },
  {
    style_type: 'style2',
    title: 'Your profile',
    text_1: 'Welcome back,',
    text_2: 'Complete your profile',
    text_3: 'View your profile',
    border_radius: 12,
    alternate_border_radius: 20,
  },
  {
    style_type: 'style3',
    title: 'What is left',
    text_1: 'Good to see you',
    text_2: 'Your profile is',
    text_3: 'complete',
    text_4: 'Details',
    border_radius: 50,
    alternate_border_radius: 20,
  },
].map((data) => verdinoBlock('profile-card', data));

/**
 * `styles` is a full copy of `appStyles` with one colour changed. `verdinoBlock` replaces `styles`
 * as a whole, so passing the one colour would lose all the others. The third row has no `per_page`
 * and keeps the empty default.
 */
const achievements = [
  { style_type: 'style1', title: 'Your badges', per_page: 4, see_all_translation_text: 'See all' },
  { style_type: 'style2', title: 'On the way', per_page: 2 },
  { style_type: 'style3', title: 'The whole shelf' },
].map((data) =>
  verdinoBlock('achievements-card', {
    achievement_type: 'badge',
    block_bg_color: '#f3f6ef',
    styles: { ...appStyles, bg_color: '#f3f6ef' },
    ...data,
  }),
);

/**
 * The pages themselves are open to everyone. What is locked is locked item by item.
 */
const page = (id: number, title: string, content: Block[]): AppPage => ({ id, title, content, isRestricted: false });

/**
 * The blocks are built once and copied for each caller, so a change to one result does not show up
 * in the next. `structuredClone` throws on functions, so the blocks have to stay plain data.
 */
export const seedStreamerPages = () =>
  structuredClone([
    page(971, 'Short films', videoCards),
    page(972, 'Cinema', cinema),
    page(973, 'Welcome', profileCards),
    page(974, 'Badges', achievements),
  ]);
