import { matchRoute, Refusal, type SiteRequest } from './route.ts';

const postOrders = 'author date id include modified parent relevance slug include_slugs title';

/** WordPress's own lists, and what each can be ordered by. */
const lists = Object.entries({
  posts: postOrders,
  pages: `${postOrders} menu_order`,
  comments: 'date date_gmt id include post parent type',
  categories: 'id include name slug include_slugs term_group description count',
  users: 'id include name registered_date slug include_slugs email url',
}).map(([name, orders]) => ({ match: matchRoute(`GET wp/v2/${name}`), orders: orders.split(' ') }));

const isCount = (value: unknown, most = Infinity) =>
  Number.isInteger(Number(value)) && Number(value) >= 1 && Number(value) <= most;

/** WordPress refuses a list request with a parameter that is out of range, instead of making the best of it. */
export function checkListQuery(request: SiteRequest) {
  const list = lists.find(({ match }) => match(request));
  if (!list) return;
  const checks: Record<string, (value: string) => boolean> = {
    page: (value) => isCount(value),
    per_page: (value) => isCount(value, 100),
    order: (value) => value === 'asc' || value === 'desc',
    orderby: (value) => list.orders.includes(value),
  };
  const invalid = Object.entries(checks)
    .filter(([name, isValid]) => name in request.query && !isValid(request.query[name]))
    .map(([name]) => name);
  if (invalid.length) throw new Refusal(400, 'rest_invalid_param', `Invalid parameter(s): ${invalid.join(', ')}`);
}

/** A REST request as WordPress understands it: its route and its method may be named in the query, so a mere GET may act. */
export function understood(request: SiteRequest): SiteRequest {
  const { rest_route: route, _method: named = request.headers['x-http-method-override'] } = request.query;
  const path = route ? `/wp-json${route}` : request.path;
  if (!named || !path.startsWith('/wp-json/')) return { ...request, path };
  return { ...request, path, method: named.toUpperCase(), body: { ...request.query, ...request.body } };
}

/** A title as WordPress sends it: tags stay, while ampersands and apostrophes become numeric references. */
export const renderedTitle = (title: string) => ({
  rendered: title.replaceAll(/&(?!#?\w+;)/g, '&#038;').replaceAll(/['’]/g, '&#8217;'),
});
