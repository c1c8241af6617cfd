/** What AutoHeightWebView adds to its page, and what the page then tells it. */
import { toScriptLiteral } from '@/lib/escape';
import { callFunctionBlock, callFunctionWithArgBlock, generateInjectCssScript, tryCatchBlock } from './scripts';

/**
 * `uri` is the address as the page resolved it and `href` the attribute as written, so for "/a"
 * the first holds the whole address.
 */
export interface LinkPress {
  uri?: string;
  href: string;
  target?: string;
  className?: string;
  /** The page has dealt with the press itself. */
  defaultPrevented?: boolean;
}

/**
 * An empty `uri` falls through to `href` too: the page sends '' for a link whose `href` property
 * is no string, as in SVG.
 */
export const addressOf = ({ uri, href }: LinkPress): string => (typeof uri === 'string' && uri) || href;

export type PageReport = ({ pageFeature: 'link' } & LinkPress) | { pageFeature: 'size'; height: number };

/** A page's message as a record; an empty one where it is no JSON. */
export function readJson(message: string): Record<string, unknown> {
  try {
    // Spreading makes a record of JSON that is none: "null" or "5" gives {}, so callers can read
    // fields without a check.
    return { ...JSON.parse(message) };
  } catch {
    return {};
  }
}

/**
 * Checks only the field that each kind can't do without. The other fields of a link come as the
 * page sent them, whatever the type says.
 */
export function readReport(message: string): PageReport | undefined {
  const report = message.startsWith('{') ? readJson(message) : {};
  const isSize = report.pageFeature === 'size' && typeof report.height === 'number';
  const isLink = report.pageFeature === 'link' && typeof report.href === 'string';
  return isSize || isLink ? (report as PageReport) : undefined;
}

/**
 * Listens on the document, so handlers on the link itself have mostly run by then. Their verdict
 * must be read before `preventDefault`, which would make it true for each press.
 */
const reportLinks = `
  function report(facts) { window.ReactNativeWebView.postMessage(JSON.stringify(facts)); }
  document.addEventListener('click', function (event) {
    var link = event.target.closest && event.target.closest('a[href]');
    if (!link) return;
    var href = link.getAttribute('href');
    var uri = typeof link.href === 'string' ? link.href : '';
    var isWithinPage = href[0] === '#' || (link.hash && uri.split('#')[0] === document.baseURI.split('#')[0]);
    if (isWithinPage || link.protocol === 'javascript:') return;
    var wasPrevented = event.defaultPrevented;
    event.preventDefault();
    report({ pageFeature: 'link', uri: uri, href: href, target: link.getAttribute('target'),
      className: link.getAttribute('class'), defaultPrevented: wasPrevented });
  });`;

/** Keeps pressed links from loading, and tells the app of them. */
export const linkScript = callFunctionBlock(`function () {${reportLinks}}`);

/**
 * The height counts from the top of the document: a body 8 below it, 600.2 high and with a margin
 * of 8 gives 617. An empty body gives 0, and an unchanged height isn't sent again.
 */
const features = `function (bodyHeight) {
  // Android runs the script again when only the hash has changed.
  if (window.hasPageFeatures) return;
  window.hasPageFeatures = true;
  var body = document.body;
  ${reportLinks}

  // So that the same link leads to its place a second time.
  window.addEventListener('hashchange', function () {
    if (location.hash) history.replaceState(history.state, '', location.href.split('#')[0]);
  });

  var viewport = document.querySelector('meta[name="viewport"]') || document.head.appendChild(document.createElement('meta'));
  viewport.name = 'viewport';
  viewport.content = 'width=device-width, initial-scale=1, maximum-scale=1';
  body.style.height = bodyHeight;
  body.style.width = 'auto';

  var reported;
  function measure() {
    var box = body.getBoundingClientRect();
    var below = parseFloat(getComputedStyle(body).marginBottom) || 0;
    var inner = Math.max(box.height, body.scrollHeight);
    var height = inner ? Math.ceil(box.top + window.scrollY + inner + below) : 0;
    if (height !== reported) report({ pageFeature: 'size', height: (reported = height) });
  }
  if (window.ResizeObserver) new ResizeObserver(measure).observe(body);
  else setInterval(measure, 300);
  window.addEventListener('load', measure);
  measure();
}`;

/**
 * The styles go in first, so the first measurement already counts them. They stand outside the
 * features' own check for a second run.
 */
export const pageFeaturesScript = (bodyHeight: string, css: string): string =>
  (css ? generateInjectCssScript(css) : '') + tryCatchBlock(callFunctionWithArgBlock(features, bodyHeight));

/**
 * The address goes in as a literal, so a quote in it doesn't end the string.
 */
export const goToScript = (url: string): string => `window.location.href = ${toScriptLiteral(url)}; true;`;
