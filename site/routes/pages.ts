/*
 * Serves the site's pages as HTML to a browser or to the app, along with two small files that are
 * made in memory. A page is found by its slug, cut down to what the viewer may read, split into
 * numbered parts and wrapped in a full document. The rule on restricted pages is exported, so that
 * other routes can apply the same one.
 */
import { strToU8, zipSync } from 'fflate';
import { address } from '../data/address.ts';
import type { Page } from '../data/pages.ts';
import { Content, isOn, Refusal, type Call, type Eyes, type Routes } from '../server/route.ts';
import { isAdministrator } from './rights.ts';

const restriction = {
  source: 'custom',
  content: {
    title: 'For the committee',
    content: 'Only those who look after the allotments can read on.',
    show_teaser: true,
    button_action: 'no_button',
  },
};

/** Whether the viewer may read a page, in the words that the app covers it by. */
export const accessTo = ({ isRestricted }: Pick<Page, 'isRestricted'>, { viewer }: Eyes) =>
  isRestricted && !isAdministrator(viewer)
    ? { can_access: false, restrict_message: restriction }
    : { can_access: true };

/** What the viewer gets of a page: of a restricted one its first paragraph. */
export const contentOf = (page: Page, eyes: Eyes) =>
  accessTo(page, eyes).can_access ? page.content : page.content.split('\n')[0]!;

const style =
  'body{font:17px/1.5 system-ui,sans-serif;color:#2a352c;max-width:40em;margin:auto;padding:20px}' +
  'h1,h3{color:#1d2b20}a{color:#2f7d4f}figure{margin:1em 0}img,video,iframe{max-width:100%}img{height:auto}' +
  '.post-page-numbers{padding:12px}';

/**
 * The number is put straight after `link`, which therefore has to end in a slash. With a count of
 * 3 and part 2 open, 1 and 3 are links and 2 is plain text.
 */
function pageNumbers({ link }: Page, count: number, current: number) {
  const numbers = Array.from({ length: count }, (_, at) =>
    at + 1 === current
      ? `<span class="post-page-numbers current">${current}</span>`
      : `<a class="post-page-numbers" href="${link}${at + 1}/">${at + 1}</a>`,
  );
  return count > 1 ? `<p class="page-links">Pages: ${numbers.join(' ')}</p>` : '';
}

export function webPage({ query, headers }: Call, title: string, content: string) {
  // In the app a page comes without the site's own header, and names its title for the app's.
  const isInApp =
    isOn(query['mobile-page-mode']) || isOn(query['mobile-view-content']) || headers.pagemode === 'template';
  const top = isInApp ? `<span id="plexarn-title" hidden>${title}</span>` : `<header>Orvane</header><h1>${title}</h1>`;
  const html = `<!doctype html><html><head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${title} &#8211; Orvane</title><style>${style}</style></head>
<body>${top}${content}</body></html>`;
  // Stored content names the site by its fixed `address`. Putting in the host of this request
  // keeps links and pictures working under the name and port by which the site was reached.
  return new Content('text/html; charset=UTF-8', html.replaceAll(address, `http://${headers.host}`));
}

function showWebPage(call: Call) {
  const { db, params } = call;
  const page = db.pages.find(({ slug }) => slug === params.slug);
  const number = Number(params.id ?? 1);
  // The split comes after `contentOf`, so the parts are counted from what this viewer may read and
  // not from the whole page.
  const parts = page ? contentOf(page, call).split('<!--nextpage-->') : [];
  // A number past the end, a 0 and a text that is no number end like an unknown slug, since
  // `parts[-1]` and `parts[NaN]` are undefined too.
  if (!page || parts[number - 1] === undefined) throw new Refusal(404, 'not_found', 'Page not found');

  return webPage(call, page.title, `${parts[number - 1]}${pageNumbers(page, parts.length, number)}`);
}

const leaf =
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><path d="M8 56C8 22 26 8 56 8c0 30-14 48-48 48z" fill="#4c9a5f"/>' +
  '<path d="M8 56L42 22" stroke="#fff" stroke-width="3"/></svg>';

/** The site as a browser sees it. */
export const pages: Routes = {
  'GET /:slug/': showWebPage,
  'GET /:slug/:id/': showWebPage,
  'GET /files/leaf.svg': () => new Content('image/svg+xml', leaf),
  'GET /files/seed-list.zip': ({ reply }) => {
    // Makes a browser save the archive under this name instead of opening it.
    reply.headers['content-disposition'] = 'attachment; filename="seed-list.zip"';
    return new Content('application/zip', zipSync({ 'seeds.txt': strToU8('Tomato\nBean\nMarigold\n') }));
  },
};
