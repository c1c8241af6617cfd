/** Scripts for pages. Functions are given as source text: on a phone a function doesn't know its own. */
import { toScriptLiteral } from '@/lib/escape';
import { lruMemoize } from '@/lib/lruCache';
import { select } from '@/platform/os';

export const tryCatchBlock = (code: string, logErrors = true): string =>
  `try {\n${code}\n} catch (error) {${logErrors ? ' console.log(error); ' : ''}}`;

export const callFunctionBlock = (source: string): string => `(${source})();`;

export const callFunctionWithArgBlock = (source: string, text: string): string =>
  `(${source})(${toScriptLiteral(text)});`;

const appendStyle = `function (css) {
  var head = document.getElementsByTagName('head')[0];
  if (!head) return;
  var style = document.createElement('style');
  style.type = 'text/css';
  style.appendChild(document.createTextNode(css));
  head.appendChild(style);
}`;

const styleBlock = lruMemoize((css: string) => tryCatchBlock(callFunctionWithArgBlock(appendStyle, css)), 100);

/** Appends a style element for each text. The first text goes in last, so it wins where rules tie. */
export const generateInjectCssScript = (...styles: string[]): string => styles.map(styleBlock).reverse().join('');

/** Appends one style element with all the texts. */
export const injectCss = (...styles: string[]): string =>
  `;${callFunctionWithArgBlock(appendStyle, styles.map((css) => `\n${css}`).join(''))}`;

/** The source of a page's function `sendMessageToApp(message)`. On Android each message arrives twice. */
export const sendMessageToApp = (): string =>
  select({
    ios: `function sendMessageToApp(message) {
  var bridge = window.ReactNativeWebView;
  if (bridge && bridge.postMessage && bridge.postMessage.length === 1) bridge.postMessage(message);
  else setTimeout(function () { sendMessageToApp(message); }, 1);
}`,
    android: `function sendMessageToApp(message) {
  setTimeout(function () { window.ReactNativeWebView.postMessage(message); }, 10);
  window.ReactNativeWebView.postMessage(message);
}`,
  });
