/*
 * Supplies the site's web pages as HTML, several of them covering a special case: a body split in
 * two by a nextpage mark, a restricted page, and one whose script adds a heading after 1.5
 * seconds. The helper page fills in what they have in common, and the restricted page overrides
 * one of its defaults. The Handbook links to other pages by their slug, so changing the slug of
 * sowing, year or minutes means changing its links too.
 */
import { address } from './address.ts';
import { richText } from './richText.ts';
import { ago } from './time.ts';

/**
 * The link is derived from the slug: terms gives the site's address followed by /terms/. The title
 * is HTML like the content, so special characters may be written as entities. All pages count as
 * changed 80 days ago, and as open unless the caller spreads the result and sets isRestricted, as
 * the minutes do.
 */
const page = (id: number, slug: string, title: string, content: string) => ({
  id,
  slug,
  title,
  content,
  isRestricted: false,
  modified: ago({ days: 80 }),
  link: `${address}/${slug}/`,
});

/** Ordinary web pages of the site, which the app shows as they are. */
export const seedPages = () => [
  page(
    901,
    'terms',
    'Terms of Service',
    `<p>Orvane belongs to the people who garden in it. These are the rules we agreed on.</p>
<h3>Be a good neighbour</h3>
<p>Write as you would speak over the fence. Disagree about slugs, not about people.</p>
<h3>What you post stays yours</h3>
<p>Photos and texts remain your own. You allow us to show them to other members, and you can delete them whenever you like.</p>
<h3>Seeds and plants</h3>
<p>Swaps between members are made at your own risk. Please follow the plant health rules of your country when sending anything that grows.</p>`,
  ),
  page(
    902,
    'privacy',
    'Privacy Policy',
    `<p>We keep what is needed to run the community, and nothing for sale.</p>
<h3>What we store</h3>
<p>Your account, your profile, what you post, and when you last visited. Messages can be read by their recipients only.</p>
<h3>Your choice</h3>
<p>You can export or delete your data at any time in the settings of the app.</p>`,
  ),
  page(903, 'about', 'About Orvane', '<p>A community of people who grow things, started on one muddy allotment.</p>'),
  page(
    904,
    'handbook',
    'Gardeners&#8217; Handbook',
    `<p>All that a new plot holder needs in the first year.</p>
<p><a href="${address}/sowing/">How to sow</a></p>
<p><a href="${address}/year/">The gardening year</a></p>
<p><a href="${address}/sounds/blackbird.mp3">Listen to our blackbird</a></p>
<p><a href="${address}/files/seed-list.zip">Download the seed list</a></p>
<p><a href="${address}/minutes/">Minutes of the committee</a></p>
<p><a href="${address}/members/">Meet the members</a></p>`,
  ),
  page(905, 'sowing', 'How to Sow', richText),
  page(
    906,
    'year',
    'The Gardening Year',
    '<h3>Spring</h3><p>Sow, and be patient.</p><!--nextpage--><h3>Summer</h3><p>Water in the evening.</p>',
  ),
  {
    ...page(
      907,
      'minutes',
      'Committee Minutes',
      '<p>The committee met in the big shed, with tea and seven apologies.</p>\n<p>The gate code is now 4711.</p>',
    ),
    isRestricted: true,
  },
  page(
    908,
    'frost',
    'Frost Forecast',
    `<p>No frost tonight.</p>
<script>setTimeout(function () { document.body.insertAdjacentHTML('afterbegin', '<h3>Just in: cold at the weekend</h3>'); }, 1500)</script>`,
  ),
];

/**
 * Inferred from the data, so a field added to page becomes part of this type by itself.
 */
export type Page = ReturnType<typeof seedPages>[number];
