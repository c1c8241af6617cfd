/*
 * Answers the requests with which the app starts: settings, menu, network sites and pages. Menu
 * and network come straight from the database, while each page's text goes through `contentOf`, so
 * it can depend on who asks. The batch route turns each inner request into a full `SiteRequest`,
 * hands it to `ask` and collects the answers.
 */
import { readQuery } from '../server/body.ts';
import type { Page } from '../data/pages.ts';
import { listOf, type Routes, type SiteRequest } from '../server/route.ts';
import { contentOf } from './pages.ts';
import { settingsFor } from './purchases.ts';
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

/** What the app asks for to become this site's app: settings, menu, realtime access, legal pages, and batches of these. */
export const app: Routes = {
  'GET tessarine-app/core/v1/settings/:app': settingsFor,
  'GET tessarine-app/core/v1/menu/:app': ({ db }) => db.menu,
  'GET tessarine-app/core/v1/network/sites': ({ db }) => db.network,
  'GET tessarine-app/v1/network/sites': ({ db }) => db.network,

  'GET wp/v2/pages': ({ db, query, viewer }) => {
    // An empty list lets every page through. Ids become text because the query holds text.
    const wanted = listOf(query.include);
    return db.pages
      .filter(({ id }) => !wanted.length || wanted.includes(String(id)))
      .map((page) => showPage({ ...page, content: contentOf(page, { db, viewer }) }));
  },

  'POST tessarine-app/v1/batch': async ({ body, headers, ask }) => {
    const responses = [];
    // Each request is awaited before the next starts, so the responses keep the order of the
    // requests.
    for (const { method, path: url, body: innerBody } of body.requests ?? []) {
      // '/wp/v2/pages?include=3' parts into '/wp/v2/pages' and 'include=3'; without a question
      // mark the query is empty.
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
