import { readQuery } from '../server/body.ts';
import type { Page } from '../data/pages.ts';
import { Content, listOf, Refusal, type Routes, type SiteRequest } from '../server/route.ts';
import { renderedTitle } from '../server/wordpress.ts';

const showPage = ({ id, slug, title, content, modified, link }: Page) => ({
  id,
  slug,
  date: modified,
  modified,
  status: 'publish',
  type: 'page',
  link,
  title: renderedTitle(title),
  content: { rendered: content, protected: false },
  excerpt: { rendered: '', protected: false },
});

const asWebPage = ({ title, content }: Page) =>
  new Content(
    'text/html; charset=UTF-8',
    `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>body{font:17px/1.5 system-ui,sans-serif;color:#2a352c;max-width:40em;margin:auto;padding:20px}h1,h3{color:#1d2b20}</style>
<h1>${title}</h1>
${content}`,
  );

/** What the app asks for to become this site's app: settings, menu, realtime access, legal pages, and batches of these. */
export const app: Routes = {
  'GET tessarine-app/core/v1/settings/:app': ({ db }) => db.settings,
  'GET tessarine-app/core/v1/menu/:app': ({ db }) => db.menu,
  'GET tessarine-app/core/v1/network/sites': ({ db }) => db.network,
  'GET tessarine-app/v1/network/sites': ({ db }) => db.network,

  'GET wp/v2/pages': ({ db, query }) => {
    const wanted = listOf(query.include);
    return db.pages.filter(({ id }) => !wanted.length || wanted.includes(String(id))).map(showPage);
  },
  'GET /:slug/': ({ db, params }) => {
    const page = db.pages.find(({ slug }) => slug === params.slug);
    if (!page) throw new Refusal(404, 'not_found', 'Page not found');
    return asWebPage(page);
  },

  'POST tessarine-app/v1/batch': async ({ body, headers, ask }) => {
    const responses = [];
    for (const { method, path: url, body: innerBody } of body.requests ?? []) {
      const [path, query = ''] = url.split('?') as [string, string?];
      const inner: SiteRequest = {
        method,
        url: `/wp-json${url}`,
        path: `/wp-json${path}`,
        query: readQuery(query),
        headers,
        body: innerBody ?? {},
        inBatch: true,
      };
      const { status, headers: innerHeaders, body: answer } = await ask(inner);
      responses.push({ status, headers: innerHeaders, body: answer });
    }
    return { responses };
  },
};
