import { address } from './address.ts';
import { ago } from './time.ts';

const page = (id: number, slug: string, title: string, content: string) => ({
  id,
  slug,
  title,
  content,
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
];

export type Page = ReturnType<typeof seedPages>[number];
