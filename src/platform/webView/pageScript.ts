import { toScriptLiteral } from '@/lib/escape';

/**
 * Lets the app tell a page from the frames in it, whose messages take the same way on both phones: the page's own carry
 * a secret. Later scripts of the page can post messages, but neither read the secret nor claim a press.
 */
const script = `function (secret) {
  var given = window.ReactNativeWebView;
  // What this puts in its place can't be deleted, so the script counts once however often it is run.
  if (!given || !delete window.ReactNativeWebView) return;
  var handlers = window.webkit && window.webkit.messageHandlers;
  // iOS makes a new handler whenever one of the view's scripts changes, and the one before then refuses.
  function bridge() { return (handlers && handlers.ReactNativeWebView) || given; }
  var post = bridge().postMessage;
  var apply = Reflect.apply;
  function tell(text) { apply(post, bridge(), [secret + text]); }
  // The library adds a method of its own to the object.
  Object.defineProperty(window, 'ReactNativeWebView', {
    value: Object.defineProperty({}, 'postMessage', { value: function (message) { tell('message ' + message); } }),
  });
  window.addEventListener('click', function (event) { if (event.isTrusted) tell('press'); }, true);
  if (!handlers) return;
  // iOS ends the app over a window of the page that can't open: behind other apps, and while the one closes in which a
  // file was chosen.
  var alert = window.alert, confirm = window.confirm, prompt = window.prompt;
  var chosenAt = 0;
  function noteChoice(event) { if (event.target.type === 'file') chosenAt = Date.now(); }
  ['input', 'change', 'cancel'].forEach(function (name) { window.addEventListener(name, noteChoice, true); });
  function canOpen() { return !document.hidden && Date.now() - chosenAt >= 1000; }
  window.alert = function (text) {
    if (canOpen()) alert.call(window, text);
    else setTimeout(function () { window.alert(text); }, 1000);
  };
  window.confirm = function (text) { return canOpen() && confirm.call(window, text); };
  window.prompt = function (text, given) { return canOpen() ? prompt.call(window, text, given) : null; };
}`;

export const pageScript = (secret: string): string => `(${script})(${toScriptLiteral(secret)});`;

/** The script as an element of the page's HTML. It leaves at once, since later scripts would find the secret in it. */
export const pageScriptElement = (secret: string): string =>
  `<script>document.currentScript.remove(); ${pageScript(secret)}</script>`;

/** Puts markup ahead of all else in a page, behind the doctype that decides how it is laid out. */
export function putFirst(markup: string, html: string): string {
  const [start = ''] = /^\s*(<!doctype[^>]*>)?\s*(<html[^>]*>)?\s*(<head[^>]*>)?/i.exec(html) ?? [];
  return start + markup + html.slice(start.length);
}

/** What a page said: a message, or that somebody pressed something in it. Nothing for what a frame sent. */
export function readPageMessage(secret: string, sent: string): { isPress: true } | { message: string } | undefined {
  if (!sent.startsWith(secret)) return undefined;
  const text = sent.slice(secret.length);
  return text === 'press' ? { isPress: true } : { message: text.slice('message '.length) };
}
