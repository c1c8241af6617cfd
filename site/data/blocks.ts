/** Blocks as the site sends them, for app pages and for the `content_native` of lessons, quizzes and posts. */
import { address } from './address.ts';

type Fields = Record<string, unknown>;

/**
 * The four named fields are there on each block that the builder makes, empty where they aren't
 * used. Children have no common place: they stand in quote_blocks, group_blocks, coverData,
 * buttonData, in data itself for columns, in data.media_text or in the cells of data.rows. Code
 * that walks through a page has to know them all.
 */
export interface Block {
  type: string;
  data: Record<string | number, any>;
  style: Fields;
  /**
   * The block's HTML. Blocks described by fields, such as images and tables, leave it empty.
   */
  render: string;
  [field: string]: unknown;
}

/**
 * The fields come last and replace a default whole, without merging: a caller who passes data has
 * to pass all of it, and a field given as undefined wipes out its default. The empty objects are
 * made anew in each call, so no two blocks share them.
 */
export const block = (type: string, fields: Partial<Block> = {}): Block => ({
  type,
  data: {},
  style: {},
  render: '',
  ...fields,
});

/**
 * The width travels in the query: picture('jar-7', 600) ends in /pictures/jar-7.png?width=600.
 */
export const picture = (name: string, width = 800) => `${address}/pictures/${name}.png?width=${width}`;

/**
 * The level goes into data and into the tag from one argument, so the two can't disagree: level 2
 * gives an h2. The text is put in as HTML, so a caller has to escape a plain ampersand or angle
 * bracket.
 */
export const heading = (html: string, style: Fields = {}, level = 4) =>
  block('core/heading', { data: { level }, style, render: `<h${level} class="wp-block-heading">${html}</h${level}>` });

/**
 * The same HTML stands in render and in content, so a reader of either gets the same text. Colour,
 * size and alignment aren't in it; they are found in style alone. Table cells are made with this
 * too.
 */
export const paragraph = (html: string, style: Fields = {}) =>
  block('core/paragraph', { style, render: `<p>${html}</p>`, content: [{ type: 'text', data: `<p>${html}</p>` }] });

/**
 * Items are HTML and not blocks, so the colour of a single item is a span inside its string.
 */
export const list = (items: string[], tag: 'ul' | 'ol' = 'ul', style: Fields = {}) =>
  block('core/list', {
    style,
    render: `<${tag} class="wp-block-list">${items.map((item) => `<li>${item}</li>`).join('')}</${tag}>`,
  });

/**
 * What is quoted is a list of blocks, so a quote can hold a list or a picture; the citation is
 * plain text beside them.
 */
export const quote = (blocks: Block[], citation: string, style: Fields = {}) =>
  block('core/quote', { data: { citation }, style, quote_blocks: blocks });

/** `name` as in "tomato-4". */
export const image = (name: string, data: Fields = {}, style: Fields = {}) =>
  block('core/image', { data: { src: picture(name), ...data }, style: { width: '800px', height: '600px', ...style } });

/** The first row is the head. */
export const table = (rows: string[][], data: Fields = {}, style: Fields = {}) =>
  block('core/table', {
    style,
    data: {
      ...data,
      rows: rows.map((cells, at) => ({
        style: at ? {} : { is_head: true, 'background-color': '#e7f1e4' },
        columns: cells.map((cell) => paragraph(cell)),
      })),
    },
  });

export const audio = (name: string, data: Fields = {}) =>
  block('core/audio', { data: { src: `${address}/sounds/${name}.mp3`, ...data } });

/**
 * Without arguments this is the garden film. As data is spread last, a caller can swap the
 * address, as one lesson does with a Vimeo film, and still keep the controls and inline playing.
 */
export const video = (data: Fields = {}) =>
  block('core/video', { data: { src: `${address}/pictures/garden.mp4`, controls: true, playsinline: true, ...data } });

/**
 * The style is the group's own and isn't handed down, which is why pictureBlocks sets the dark
 * text on each child.
 */
export const group = (blocks: Block[], style: Fields = {}) => block('core/group', { style, group_blocks: blocks });

/**
 * Label and address exist only inside the HTML, so a reader has to take them from there.
 */
export const button = (label: string, href: string, style: Fields = {}) =>
  block('core/button', {
    style,
    render: `<div class="wp-block-button"><a class="wp-block-button__link" href="${href}">${label}</a></div>`,
  });

/**
 * Not a block, as it has no type. Unless a caller sets it, linkSrc is the word none, which a
 * reader has to tell from an address. A caller's sizes replace both numbers. Passing this function
 * straight to map would put the index into the caption.
 */
export const galleryItem = (name: string, caption = '', attribute: Fields = {}) => ({
  attribute: { url: picture(name, 600), linkSrc: 'none', sizes: { width: 600, height: 450 }, ...attribute },
  data: { item_caption: caption },
});

/**
 * Both ends are pale, so light text on it would be hard to read.
 */
const dawn = 'linear-gradient(135deg,rgb(253,240,200) 0%,rgb(205,235,211) 100%)';
/**
 * One object shared by a picture and a gallery item, and by all calls; changing it through one
 * block changes it in the others.
 */
const duotone = { highlights: '#ffe9a8', shadows: '#1b2a6b' };

/** A short illustrated text. */
export const articleBlocks = (): Block[] => [
  heading('Before you sow'),
  paragraph(
    `Wash the trays and sieve the compost. <strong>Small seeds</strong> need to lie close to it, as <a href="${address}/members/mara/">Mara</a> found out.`,
  ),
  image('tomato-4', { alt: 'Tomatoes', caption: 'Last August' }, { alignSelf: 'center' }),
  list(['Sow thinly', 'Water from below', 'Label every tray'], 'ol'),
  quote([paragraph('One for the rook, one for the crow, one to rot and one to grow.')], 'Every grandmother'),
];

/**
 * The code, preformatted and verse blocks depend on their line breaks and runs of spaces, and the
 * code holds an entity as well, so a reader that takes out the text has to decode it without
 * collapsing the spaces. Separator, more and nextpage carry nothing but their type.
 */
export const textBlocks = (): Block[] => [
  heading('Words', { color: '#2f7d4f', fontSize: '2rem' }, 2),
  paragraph(
    `Pick them <mark class="has-inline-color has-tomato-color">deep red</mark>, and tell <a href="${address}/members/">the members</a>.`,
  ),
  heading('On a ground', { backgroundColor: '#2f7d4f', color: '#ffffff', textAlign: 'center' }),
  paragraph('A larger paragraph on a gradient, in the middle.', { gradient: dawn, fontSize: '20px', align: 'center' }),
  list([
    'Spade',
    '<span class="has-leaf-color">Watering can</span>',
    '<span class="has-medium-font-size">Patience</span>',
  ]),
  quote([paragraph('One for the rook, one for the crow, one to rot and one to grow.')], 'Every grandmother'),
  block('core/pullquote', {
    render:
      '<figure class="wp-block-pullquote"><blockquote><p>Feed the soil, not the plant.</p><cite>Rosa</cite></blockquote></figure>',
  }),
  block('core/code', { render: '<pre class="wp-block-code"><code>depth = 2 &#215; seed\ngap   = 5 cm</code></pre>' }),
  block('core/preformatted', { render: '<pre class="wp-block-preformatted">Bed 1   beans\nBed 2   leeks</pre>' }),
  block('core/verse', {
    render: '<pre class="wp-block-verse">Rain on the shed roof,\n  the beans climb unwatched.</pre>',
  }),
  block('core/separator'),
  table(
    [
      ['Plant', 'Sow'],
      ['Bean', 'May'],
      ['Leek', 'March'],
    ],
    { caption: 'A narrow table' },
  ),
  table(
    [
      ['Plant', 'Sow indoors', 'Plant out', 'Harvest', 'Notes'],
      ['Tomato', 'March', 'May', 'July to October', 'Pinch out the side shoots every week, and keep the leaves dry.'],
      ['Squash', 'April', 'June', 'September', 'Hungry.'],
    ],
    { caption: 'A wide table' },
  ),
  block('core/buttons', {
    buttonData: [
      button('Meet the groups', `${address}/groups/balcony-growers/`),
      button('Our story', `${address}/about/`, { backgroundColor: '#2f7d4f' }),
    ],
  }),
  button('Read the handbook', `${address}/handbook/`, { gradient: dawn, color: '#1d2b20' }),
  block('core/file', {
    data: { file_url: `${address}/files/seed-list.zip` },
    content: `<div class="wp-block-file"><a href="${address}/files/seed-list.zip">The seed list</a></div>`,
  }),
  block('core/more'),
  block('core/nextpage'),
];

/**
 * Settings come in contrasts: a picture from edge to edge and one of 200 by 150, a text beside its
 * picture and one stacked with it. Five gallery items in three columns leave a last row of two.
 */
export const pictureBlocks = (): Block[] => [
  heading('Pictures'),
  image('hills-2', { alt: 'Hills', caption: 'From edge to edge' }, { alignSelf: 'full' }),
  image(
    'jar-3',
    { alt: 'A jar', caption: 'Rounded, and a link', linkSrc: `${address}/members/` },
    { width: '200px', height: '150px', alignSelf: 'center', image_style: 'rounded' },
  ),
  image('tomato-4', { alt: 'Tomatoes in two colours' }, { color: { duotone }, border: { radius: '12px' } }),
  block('core/gallery', {
    data: { gallery_caption: 'Five from last summer' },
    style: { columns: 3, cropped: true },
    gallery_item: [
      galleryItem('tomato-1', 'Tomatoes', { linkSrc: `${address}/members/` }),
      galleryItem('field-2'),
      galleryItem('jar-3', '', { border: { radius: '9999px' } }),
      galleryItem('greenhouse-4', '', { color: { duotone } }),
      galleryItem('hills-5', 'The view from plot nine'),
    ],
  }),
  block('core/cover', {
    data: { url: picture('greenhouse-4-wide', 1000) },
    style: { minHeight: 260, dimRatio: 50, overlayColor: '#10301c', focalPoint: { x: '50%', y: '50%' } },
    coverData: [
      heading('Open garden day', { color: '#ffffff', textAlign: 'center' }),
      paragraph('Saturday, from ten until the cake is gone.', { color: '#ffffff', align: 'center' }),
    ],
  }),
  block('core/media-text', {
    data: {
      url: picture('jar-7', 600),
      media_text: [paragraph('Beside its picture: seeds keep for years in a dry jar.')],
    },
    style: {
      mediaPosition: 'left',
      mediaWidth: 50,
      verticalAlignment: 'center',
      backgroundColor: '#e7f1e4',
      color: '#1d2b20',
    },
  }),
  block('core/media-text', {
    data: { url: picture('field-8-wide', 800), media_text: [paragraph('Above its picture: the far field in June.')] },
    style: { mediaPosition: 'right', isStackedOnMobile: true },
  }),
  block('core/columns', { data: [[paragraph('First column: sun.')], [paragraph('Second column: shade.')]] }),
  block('core/spacer', { style: { height: '20px' } }),
  group(
    [heading('In a group', { color: '#1d2b20' }), paragraph('Blocks that belong together.', { color: '#1d2b20' })],
    { gradient: dawn },
  ),
];

export const playerBlocks = (): Block[] => [
  heading('Sound and film'),
  audio('blackbird', { caption: 'Our blackbird' }),
  audio('rain', { caption: 'Rain on the shed' }),
  video({ caption: 'A walk round the plots' }),
];

/**
 * The handler reaches the box through its id, which browsers offer as a global variable, so the
 * two have to be renamed together. Each click adds a paragraph, so a height that was measured once
 * is soon too small.
 */
const counter = `<div id="tally" style="padding:12px;border:1px solid #9c9;border-radius:8px">
<button onclick="tally.insertAdjacentHTML('beforeend', '<p>One more slug</p>')">Count a slug</button></div>`;

/**
 * The content field differs by type: an object with an address for H5P here, a list for a
 * paragraph, a string of HTML for a file. Check the type before reading it.
 */
export const webBlocks = (): Block[] => [
  heading('From the web'),
  block('core/html', { render: counter }),
  block('core/embed', { data: { src: `${address}/frost/?mobile-view-content=1` } }),
  block('tqapp/h5p', {
    data: { title: 'Know your weeds', content_type: 'H5P.Accordion' },
    content: { src: `${address}/h5p/1/` },
  }),
];

/** At least one of each type that is no widget. */
export const everyBlock = () => [...textBlocks(), ...pictureBlocks(), ...playerBlocks(), ...webBlocks()];
