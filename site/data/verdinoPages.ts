/** App pages that show every style of Verdino's card blocks. */
import { address } from './address.ts';
import type { AppPage } from './appPages.ts';
import { picture, type Block } from './blocks.ts';
import { appStyles, restEndpoint, verdinoBlock } from './verdinoBlocks.ts';
import { seedVerdinoLists, type VerdinoItem } from './verdinoItems.ts';

/**
 * Read once at load. The keys are post types, which `seeAll` relies on.
 */
const lists = seedVerdinoLists();
const logo = picture('logo', 80);
const green = { cta_background_color: '#2f7d4f', cta_text_color: '#ffffff' };

const description =
  'Come as you are and stay as long as you like. There is tea in the shed, there are gloves in every size, and somebody will always know the name of the thing that is eating your cabbages this year.';

/**
 * Takes the item's `link` as `deep_link`, and leaves out the access record and the categories.
 * `dynamicItem` below passes those on.
 */
const cardItem = ({ title, subtitle, image, link, first, second }: VerdinoItem) => ({
  title,
  subtitle,
  description,
  cta: 'Join us',
  cta_icon: logo,
  deep_link: link,
  primary_graphic: image,
  secondary_graphic: picture('face-2', 120),
  tertiary_graphic: picture('face-3', 120),
  background_image: image,
  metadata_1: first,
  metadata_2: second,
  metadata_3: 'Free',
});

/** One block for each row, in "style1", "style2" and so on. Each starts at another item. */
const inEveryStyle = (name: string, items: object[], shared: object, rows: [title: string, settings?: object][]) =>
  rows.map(([title, settings], at) => {
    // The remainder keeps the start within the list when there are more rows than items: with
    // seven events, the eighth row begins at the first again. An empty list gives NaN, which
    // `slice` takes as 0, so the block is empty too.
    const start = at % items.length;
    // Turns the list without touching the original. With seven items and a start of 2 the order is
    // 2, 3, 4, 5, 6, 0, 1.
    const block_data = [...items.slice(start), ...items.slice(0, start)];
    // The row's own settings come last, so they can replace even the turned `block_data`. The
    // style number comes from the place, so a row put in the middle renumbers all rows after it.
    return verdinoBlock(name, { style_type: `style${at + 1}`, title, block_data, ...shared, ...settings });
  });

/**
 * Accepts just the keys of `lists`, so a misspelled post type does not compile. Spread it before a
 * block's own settings, or they cannot switch the link off.
 */
const seeAll = (postType: keyof typeof lists) => ({ show_see_all: true, rest_endpoint: restEndpoint(postType) });

const events = lists.verdino_featured_cards.map(cardItem);
const shade = { overlay_color: '#14301f', overlay_opacity: 0.6 };
/**
 * Each pair is label first, number second, and the number becomes the title. Picture, link and
 * description come from the first event.
 */
const figures = [
  ['Picked this year', '812 kg'],
  ['Seeds swapped', '4,300'],
  ['Jars filled', '260'],
].map(([subtitle, title]) => ({ ...events[0], subtitle, title, cta: 'Read how' }));

/**
 * A list of one card, made from the third event. As a row setting it takes the place of all the
 * events.
 */
const invitation = {
  ...green,
  block_data: [{ ...events[2], cta: 'Join the growers', background_image: picture('face-4', 120) }],
};

/**
 * Eleven rows for "style1" to "style11". The fifth and sixth show the figures, the ninth and
 * eleventh the invitation, and the rest the turned events.
 */
const featured = inEveryStyle('featured-cards', events, seeAll('verdino_featured_cards'), [
  ['This week'],
  ['Swap and share', { card_bg_color: '#2f7d4f', cta_background_color: '#1d5532', cta_text_color: '#ffffff' }],
  ['Taste', green],
  ['Coming up', { subtitle: 'In the garden', per_page: 3 }],
  ['In figures', { block_data: figures }],
  ['The harvest', { block_data: figures }],
  ['At the table', green],
  ['Come in', shade],
  ['Meet the others', invitation],
  ['Long read', shade],
  ['Stay late', { card_bg_color: '#f3f6ef', meta_text_color: '#55634f', ...invitation }],
]);

/**
 * The same colour as `shade`, but far lighter: 0.15 instead of 0.6.
 */
const tint = { overlay_color: '#14301f', overlay_opacity: 0.15 };
const graphic = inEveryStyle(
  'graphic-cards',
  lists.verdino_graphic_cards.map(cardItem),
  seeAll('verdino_graphic_cards'),
  [
    ['Subjects', { bg_color: '#f3f6ef' }],
    ['Guides'],
    ['For the plot', { ...tint, selected_category: 'Vegetables' }],
    ['Most read', tint],
    ['New this month', { ...tint, primary_text_color: '#ffffff' }],
    ['Pictures'],
  ],
);

/**
 * The recipes as journal entries. Even places are by Jonas, odd ones by Rosa.
 */
const journal = lists.recipes.map(({ title, image, categories, link }, at) => ({
  title,
  author: at % 2 ? 'Rosa' : 'Jonas',
  featured_image: image,
  category: categories,
  permalink: link,
  post_type_icon: logo,
}));
/**
 * Nothing is shared between the rows, so there is no "see all" link. `per_page` comes as a number,
 * as a string and as the empty default, and a reader has to take all three.
 */
const blog = inEveryStyle('blog-cards', journal, {}, [
  ['From the kitchen', { hide_title: true }],
  ['Cooked this week'],
  ['Watch it made', { ...green, per_page: 2 }],
  ['Read it first', { ...green, per_page: '2' }],
  ['Quick ones'],
  ['Slow ones'],
  ['For the larder'],
  ['For guests'],
]);

/**
 * Shows the cards made from the featured list, while "see all" asks for `verdino_post_cards`. Both
 * lists are made from the same events, so if one gets rows of its own, this block has to follow.
 */
const post = inEveryStyle('post-cards', events, seeAll('verdino_post_cards'), [
  ['Next up'],
  ['Dates', { per_page: 3 }],
  ['In short', { bg_color: '#2f7d4f' }],
  ['At length', { meta_text_color: '#55634f' }],
]);

/**
 * Films have a `deep_link` and open there; other items fall back to their journal link.
 * `tq_access` is undefined for open items.
 */
const dynamicItem = ({ title, link, deep_link, image, first, second, categories, tq_access }: VerdinoItem) => ({
  title,
  permalink: deep_link ?? link,
  featured_image: image,
  block_field_1: first,
  block_field_2: second,
  categories,
  tq_access,
});

/**
 * `settings` comes last, so the "video1" block can swap in the films, empty the suffix and turn
 * off the link that `seeAll` turned on.
 */
const recipes = (style_type: string, title: string, settings?: object) =>
  verdinoBlock('recipes', {
    ...seeAll('recipes'),
    style_type,
    title,
    post_name: 'Recipes',
    block_data: lists.recipes.map(dynamicItem),
    meta_text_prefix: 'Ready in ',
    meta_text_suffix: 'min',
    meta_text_prefix_2: 'Serves ',
    ...settings,
  });

/**
 * Here the style is named in full and not counted, so the blocks can change places freely. The
 * prefixes have to fit the facts of the list: "With" stands before the name in a film, and the
 * euro sign before the price in the shop.
 */
const dynamic = [
  recipes('generic', 'Recipes'),
  verdinoBlock('shop', {
    ...seeAll('shop'),
    style_type: 'product1',
    title: 'Garden shop',
    see_all_translation_text: 'Browse',
    block_data: lists.shop.map(dynamicItem),
    meta_text_prefix_2: '€',
    // The grid writes its heading in this colour, on white.
    styles: { ...appStyles, nav_bar_text_color: appStyles.heading_text_color },
  }),
  recipes('generic1', 'Free for all', { access_control_filter: true, directory_visibility: 'hide' }),
  recipes('video1', 'Shown how', {
    block_data: lists.verdino_video_cards.map(dynamicItem),
    meta_text_prefix: 'With ',
    meta_text_suffix: '',
    show_see_all: false,
  }),
  recipes('generic2', 'From the almanac', { custom_see_all: true, custom_see_all_link: `${address}/tqapp/page/952` }),
];

const page = (id: number, title: string, content: Block[]): AppPage => ({ id, title, content, isRestricted: false });

/**
 * Many blocks are built from the same cards and settings. Copying them for each call keeps a
 * caller's changes away from the constants above.
 */
export const seedVerdinoPages = () =>
  structuredClone([
    page(961, 'Highlights', featured),
    page(962, 'Growing guides', graphic),
    page(963, 'Kitchen notes', blog),
    page(964, 'What is on', post),
    page(965, 'Recipes and shop', dynamic),
  ]);
