/** Whole pages around a piece of the site's HTML. */
import { getExternalCodeSetup } from '@/hooks';
import { escapeHtml } from '@/lib/escape';
import { isRtl } from '@/platform/layoutDirection';
import { putFirst } from '@/platform/webView/pageScript';

export const getDefaultHtmlMetaTags = (lockZoom = true): string[] => [
  '<meta http-equiv="content-type" content="text/html; charset=utf-8">',
  `<meta name="viewport" content="width=device-width, initial-scale=1 ${lockZoom ? 'maximum-scale=1.0' : ''}">`,
];

// CSS reads "\/" as "/", and HTML doesn't take it for the element's end.
const styleElement = (css: string) => `<style type="text/css">${css.replace(/<\/(?=style)/gi, '<\\/')}</style>`;

/** It is written in the app's direction, since a web view knows only its own page. */
const page = (head: string[], body: string) =>
  `<!DOCTYPE html><html dir="${isRtl() ? 'rtl' : 'ltr'}"><head>${head.join('\n')}</head><body>${body}</body></html>`;

const inContent = (body: string) => `<div class="content">${body}</div>`;

const contentRule = '\n.content { width: 100%; overflow: hidden; padding-bottom: 4px; }';
const articleRules = `${contentRule}
.wp-video, video { max-width: 100% !important; height: auto; }
.content > :last-child { margin-bottom: 0 !important; }`;

export const wrapHtml =
  (css: string, lockZoom = true) =>
  (body: string): string =>
    page(
      ['<title>WebView</title>', ...getDefaultHtmlMetaTags(lockZoom), styleElement(css + articleRules)],
      inContent(body),
    );

/**
 * A page that holds what a member wrote. Its addresses count from `address`, but its origin is nobody's: all web views
 * share their cookies, so under a real origin its scripts could act there as whoever reads it.
 */
export const keepApart = (page: string, address: string) => ({
  html: putFirst(`<base href="${escapeHtml(address)}">`, page),
  baseUrl: `${address.startsWith('http:') ? 'http' : 'https'}://post.invalid`,
});

export const pageApart = (body: string, siteUrl: string) => keepApart(wrapHtml('')(body), siteUrl);

/** What an author lets a frame do. */
const frameRights = ['sandbox', 'allow', 'allowfullscreen'];

/**
 * A page around a frame that asks to be kept apart: as a page of its own it would have rights that its author doesn't
 * give it.
 */
export const frameApart = (src: string, attributes: Record<string, string>): string => {
  const given = frameRights.flatMap((name) =>
    name in attributes ? [`${name}="${escapeHtml(attributes[name]!)}"`] : [],
  );
  const rules = 'html, body, iframe { margin: 0; border: 0; width: 100%; height: 100%; display: block; }';
  const frame = `<iframe src="${escapeHtml(src)}" ${given.join(' ')} scrolling="no"></iframe>`;
  return page([...getDefaultHtmlMetaTags(), styleElement(rules)], frame);
};

/** Custom code passes three more values before `lockZoom`, which have no effect. */
export function wrapQuestionHtml(body: string, css: string, ...rest: [unknown?, unknown?, unknown?, boolean?]): string {
  const lockZoom = rest[3] !== false;
  const head = ['<title>Topic Content</title>', ...getDefaultHtmlMetaTags(lockZoom), styleElement(css + contentRule)];
  return getExternalCodeSetup().quizApi.wrapQuestionHtmlFilter(page(head, inContent(body)), body, css);
}

export const buildHtml = (body: string, styles: string[] = [], metaTags = getDefaultHtmlMetaTags()): string =>
  page([...styles.map(styleElement), ...metaTags], body);
