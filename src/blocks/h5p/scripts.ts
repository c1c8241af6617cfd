/** Scripts for the page that holds interactive content. */
import { toScriptLiteral } from '@/lib/escape';

/**
 * Adds the member's token to the page's requests to the site. It does nothing in a page of another host, to which the
 * web view may have gone. Only the browser's stand-in shows pages as "about:srcdoc".
 */
export const requestPatch = (siteHost: string, token: string) => `(function () {
  var site = ${toScriptLiteral(siteHost)};
  var own = location.href === 'about:srcdoc' ? new URL(document.baseURI).hostname : location.hostname;
  if (own !== site) return;
  var open = XMLHttpRequest.prototype.open;
  XMLHttpRequest.prototype.open = function (method, url) {
    open.apply(this, arguments);
    if (new URL(url, document.baseURI).hostname === site) this.setRequestHeader('accesstoken', ${toScriptLiteral(token)});
  };
})(); true;`;

/** Gives each frame of the page the height that its content asks for. */
const resizingScript = `(function () {
  if (!window.postMessage || !window.addEventListener || window.isResizingH5p) return;
  window.isResizingH5p = true;
  var frames = document.getElementsByTagName('iframe');

  var reactions = {
    hello: function (frame, message, answer) {
      frame.style.width = '100%';
      frame.getBoundingClientRect();
      window.addEventListener('resize', function tell() {
        if (frame.contentWindow) answer('resize');
        else window.removeEventListener('resize', tell);
      });
      answer('hello');
    },
    prepareResize: function (frame, message, answer) {
      if (frame.clientHeight === message.scrollHeight && message.scrollHeight === message.clientHeight) return;
      frame.style.height = message.clientHeight + 'px';
      answer('resizePrepared');
    },
    resize: function (frame, message) {
      frame.style.height = message.scrollHeight + 'px';
    },
  };

  window.addEventListener('message', function (event) {
    var message = event.data;
    if (!message || message.context !== 'h5p' || !reactions.hasOwnProperty(message.action)) return;
    var frame = [].filter.call(frames, function (one) { return one.contentWindow === event.source; })[0];
    if (!frame) return;
    reactions[message.action](frame, message, function (action) {
      // A frame without an origin can't be addressed by it.
      event.source.postMessage({ action: action, context: 'h5p' }, event.origin === 'null' ? '*' : event.origin);
    });
  });

  [].forEach.call(frames, function (frame) {
    if (frame.src.indexOf('h5p') !== -1) frame.contentWindow.postMessage({ context: 'h5p', action: 'ready' }, '*');
  });
})();`;

const loadScript = (src: string) => `var script = document.createElement('script');
  script.charset = 'UTF-8';
  script.src = ${toScriptLiteral(src)};
  document.head.appendChild(script);`;

/** Fits the page to the phone, and starts the site's resizer or else the app's own. */
export const pageScript = (resizerSrc?: string) => `(function () {
  var viewport = document.createElement('meta');
  viewport.name = 'viewport';
  viewport.content = 'width=device-width, initial-scale=1.0, maximum-scale=1.0, user-scalable=0';
  document.head.appendChild(viewport);
  ${resizerSrc ? loadScript(resizerSrc) : resizingScript}
})(); true;`;
