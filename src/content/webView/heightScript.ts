import { callFunctionBlock } from './scripts';

/** Makes a page tell ResizingWebView its height, and fits pictures that are wider than the page. */
export const heightScript = callFunctionBlock(`function () {
  function guarded(work) {
    return function () {
      try {
        work();
      } catch (error) {
        console.log(error);
        window.postMessage(JSON.stringify({ resizingWebViewError: String(error) }), '*');
      }
    };
  }

  function vospa_get_real_content_height() {
    var pointer = document.querySelector('.vospa-last-ele-webview-pointer');
    if (!pointer) {
      pointer = document.body.appendChild(document.createElement('div'));
      pointer.className = 'vospa-last-ele-webview-pointer';
    }
    return pointer.offsetTop;
  }

  var postHeight = guarded(function () {
    window.ReactNativeWebView.postMessage(JSON.stringify({ resizingWebViewHeight: vospa_get_real_content_height() }));
  });

  var waitForBridge = guarded(function () {
    if (!window.ReactNativeWebView) return setTimeout(waitForBridge, 200);
    var earlier = window.onload;
    window.onload = function () {
      if (earlier) earlier.apply(this, arguments);
      postHeight();
    };
    window.addEventListener('load', postHeight);
    [0, 500, 1000].forEach(function (delay) { setTimeout(postHeight, delay); });
    // Embeds grow long after the page has loaded.
    if (window.ResizeObserver) new ResizeObserver(postHeight).observe(document.body);
  });

  var fitImages = guarded(function () {
    var width = document.body.offsetWidth;
    Array.prototype.forEach.call(document.images, function (image) {
      if (image.width <= width) return;
      var height = (width * image.height) / image.width;
      image.setAttribute('width', width);
      image.setAttribute('height', height);
    });
  });

  var viewport = document.createElement('meta');
  viewport.name = 'viewport';
  viewport.content = 'width=device-width, initial-scale=1.0, maximum-scale=1.0, user-scalable=0';
  document.head.appendChild(viewport);
  waitForBridge();
  setTimeout(fitImages, 500);
}`);
