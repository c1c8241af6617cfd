/*
 * Serves the app's own pages, small interactive web pages, and forms with their entries. An app
 * page is cut to what `accessTo` allows before its blocks are filled for the viewer. The
 * interactive page frames the embedded one and asks the state route for the member's name. The
 * embedded page talks to whatever frames it through messages, starting with 'hello', to have its
 * height adjusted. Form entries are kept in `db.formEntries`, which the results route reads back.
 */
import type { AppPage } from '../data/appPages.ts';
import { now } from '../data/time.ts';
import { Content, find, nextId, Refusal, signedIn, type Call, type Eyes, type Routes } from '../server/route.ts';
import { renderedTitle } from '../server/wordpress.ts';
import { accessTo } from './pages.ts';
import { fillForViewer } from './viewerBlocks.ts';

/** Of a restricted page the viewer gets the first block. */
function showAppPage(page: AppPage, eyes: Eyes) {
  // The access result is sent along as `tq_access` too, so the app can tell a shortened page from
  // a whole one.
  const access = accessTo(page, eyes);
  const content = access.can_access ? page.content : page.content.slice(0, 1);
  return {
    id: page.id,
    title: renderedTitle(page.title),
    tq_access: access,
    content: content.map((one) => fillForViewer(one, eyes)),
  };
}

const html = (body: string) =>
  new Content(
    'text/html; charset=UTF-8',
    `<!doctype html><html><head><meta charset="utf-8"></head><body style="font:17px/1.5 system-ui,sans-serif;margin:0">${body}</body></html>`,
  );

/** Greets the member, which needs their token, and holds the content in a frame that starts too low. */
const interactivePage = (id: string) => `<p id="greeting" style="margin:16px"></p>
<iframe title="Weeds" src="/h5p/${id}/embed/" style="width:100%;height:20px;border:0"></iframe>
<script>
var request = new XMLHttpRequest();
request.open('GET', '/wp-json/h5p/v1/state/${id}');
request.onload = function () {
  var name = JSON.parse(request.responseText).name;
  greeting.textContent = name ? 'Welcome back, ' + name : 'You are a guest';
};
request.send();
</script>`;

/**
 * Opening or closing one of these changes the page's height. The toggle event does not bubble, so
 * the script in `interactiveContent` listens in the capture phase.
 */
const weed = (name: string, text: string) =>
  `<details style="padding:12px 16px;border-top:1px solid #ccc"><summary>${name}</summary><p>${text}</p></details>`;

/** Asks the page around it for the height that it needs. */
const interactiveContent = `${weed('Bindweed', 'Every piece of its root grows again, so dig deep and take it all.')}
${weed('Chickweed', 'Pull it before it seeds, or eat it.')}
<script>
function tell(action) {
  parent.postMessage({ context: 'h5p', action: action, scrollHeight: document.body.offsetHeight, clientHeight: innerHeight }, '*');
}
var answers = { ready: 'hello', hello: 'prepareResize', resize: 'prepareResize', resizePrepared: 'resize' };
addEventListener('message', function (event) {
  if (event.data && event.data.context === 'h5p' && answers[event.data.action]) tell(answers[event.data.action]);
});
addEventListener('toggle', function () { tell('prepareResize'); }, true);
tell('hello');
</script>`;

/** In a browser the app's web views have no origin, so their requests count as those of another site. */
function toAnyOrigin({ reply }: Call, body: object) {
  // The `accesstoken` header makes a browser ask first with OPTIONS, so both that answer and the
  // one to GET need these headers. Without them the page could not read the name.
  Object.assign(reply.headers, { 'access-control-allow-origin': '*', 'access-control-allow-headers': 'accesstoken' });
  return body;
}

export const appPages: Routes = {
  'GET wp/v2/app_pages/:id': (call) => showAppPage(find(call.db.appPages, call.params.id, 'post'), call),

  'GET /h5p/:id/': ({ params }) => html(interactivePage(params.id)),
  'GET /h5p/:id/embed/': () => html(interactiveContent),
  'OPTIONS h5p/v1/state/:id': (call) => toAnyOrigin(call, {}),
  'GET h5p/v1/state/:id': (call) => toAnyOrigin(call, { name: call.viewer?.first ?? null }),

  'GET gf/v2/forms/:id': ({ db, params }) => find(db.forms, params.id, 'form'),
  'POST gf/v2/forms/:id/entries': (call) => {
    const { db, params, body, reply } = call;
    const form = find(db.forms, params.id, 'form');
    // The form named in the body must be the one in the path; a missing `form_id` becomes NaN and
    // is refused as well.
    if (Number(body.form_id) !== form.id) throw new Refusal(400, 'missing_form_id', 'The form ID is missing.');
    // The fields set here come after the body's, so a sent `id`, `created_by` or `date_created` is
    // overwritten. `signedIn` runs before the push, so nothing is stored if it throws.
    const entry = { ...body, id: nextId(db.formEntries), created_by: signedIn(call).id, date_created: now() };
    db.formEntries.push(entry);
    reply.status = 201;
    return entry;
  },
  'GET gf/v2/forms/:id/results': (call) => {
    signedIn(call);
    return call.db.formEntries.filter(({ form_id: form }) => form === Number(call.params.id));
  },
};
