/** What authors do with the editor's blocks, and what a phone's width makes hard: wide, long, nested and linked content. */
import { address } from './address.ts';
import { appPage, widget } from './appPages.ts';
import {
  block,
  button,
  everyBlock,
  galleryItem,
  group,
  heading,
  image,
  list,
  paragraph,
  picture,
  quote,
  table,
  type Block,
} from './blocks.ts';

/**
 * Twelve entries, so the ordered list made of them runs into two-digit numbers, as the one that
 * starts at 98 runs into three.
 */
const months = 'January February March April May June July August September October November December'.split(' ');

/**
 * Without nowrap the text would break into lines and the five cells could shrink towards a phone's
 * width.
 */
const plot = (name: string) =>
  `<td style="padding:8px;border:1px solid #9c9;white-space:nowrap">${name} and its neighbours</td>`;

/**
 * Raw HTML that brings its own width: frames of 800 and 560 pixels and a row of five cells that
 * don't wrap. authoredBlocks turns each value into a core/html block, so a new entry gets onto the
 * page by itself. The film is used once more in the last of the three columns, where there is even
 * less room.
 */
const wideHtml = {
  map: `<figure class="wp-block-embed"><iframe title="Map of the plots" src="${address}/frost/?mobile-view-content=1" width="800" height="300" style="border:0"></iframe></figure>`,
  film: `<iframe title="A film" src="${address}/frost/?mobile-view-content=1" width="560" height="315" allowfullscreen></iframe>`,
  table: `<table style="border-collapse:collapse"><tr>${['Gate', 'Pond', 'Shed', 'Hives', 'Far end'].map(plot).join('')}</tr></table>`,
};

/**
 * Here data is an array with one list of blocks for each column, so a reader that looks for named
 * fields in it finds none.
 */
const threeColumns = () =>
  block('core/columns', {
    data: [
      [image('tomato-1', { caption: 'Fruit' }), paragraph('Tomatoes, squash and a pear against the south wall.')],
      [
        heading('Herbs'),
        button('Everything that we dry for the winter', `${address}/members/`),
        table([
          ['Herb', 'Dried'],
          ['Thyme', 'June'],
        ]),
      ],
      [block('core/html', { render: wideHtml.film }), list(['Beans', 'Peas'], 'ol')],
    ],
  });

/** More than its height holds, in colours that only its overlay decides. */
const fullCover = (style: object) =>
  block('core/cover', {
    data: { url: picture('greenhouse-4-wide', 1000) },
    style: { minHeight: 160, dimRatio: 70, ...style },
    coverData: [
      heading('Open garden day'),
      paragraph('Saturday, from ten until the cake is gone. Bring boots, a cup and whoever has never held a spade.'),
      paragraph('The gate on the lane is open, and so is the one behind the hives.'),
      block('core/buttons', { buttonData: [button('Say that you come', `${address}/members/`)] }),
    ],
  });

/**
 * The first paragraph links to #plan, and its target is the heading near the end, written as raw
 * HTML because the heading builder sets no id. In the group, tqapp/weather has no entry among the
 * routes of widget, so it is built by hand. It stands between two known widgets: if the second is
 * missing, the unknown block has stopped what follows it.
 */
export const authoredBlocks = (): Block[] => [
  paragraph('Straight to <a href="#plan">the plan for the year</a>.'),
  list(months, 'ol'),
  block('core/list', { render: '<ol start="98"><li>Stakes</li><li>Strings</li><li>Labels</li></ol>' }),
  ...Object.values(wideHtml).map((render) => block('core/html', { render })),
  threeColumns(),
  fullCover({}),
  fullCover({ overlayColor: '#fdf3d0' }),
  group([
    paragraph('Before a widget that the app doesn’t know.'),
    widget('members', 'Gardeners'),
    block('tqapp/weather', { data: { data_source: { route: '/tessarine/v1/weather' } } }),
    widget('topics', 'Talked about'),
  ]),
  quote([list(['Sow thinly', 'Water from below']), image('jar-3', { alt: 'A jar' })], 'Two rules'),
  image('jar-1', { caption: 'Who has the jars', linkSrc: `${address}/members/` }),
  block('core/gallery', {
    style: { columns: 2 },
    gallery_item: [galleryItem('field-2', 'Members', { linkSrc: `${address}/members/` }), galleryItem('jar-3')],
  }),
  block('core/media-text', {
    data: { url: picture('jar-7', 600), linkSrc: `${address}/members/`, media_text: [paragraph('Ask the members.')] },
    style: { mediaPosition: 'left' },
  }),
  block('core/heading', { render: '<h2 class="wp-block-heading" id="plan">The plan for the year</h2>' }),
  paragraph('Dig, sow, water, wait.'),
];

/** At least one block of each type, and then the hard ones. */
export const wholePage = () => [...everyBlock(), ...authoredBlocks()];

/**
 * Not among the pages of seedAppPages, so a caller has to add it. Its id falls in the gap between
 * 953 and 959 there. The lesson 'Cut above a pair of leaves' has the same blocks as its content.
 */
export const authorsPage = () => appPage(954, 'As authors build it', wholePage());
