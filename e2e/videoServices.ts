/*
 * Replaces the scripts of YouTube, Vimeo and Wistia with small players that run in the browser.
 * `makePlayer` draws the button and holds the playing state; each service's script wraps it in the
 * interface that its callers expect. A press and a call of `play` or `pause` take the same path
 * through `set`, which reports a change once and ignores a repeated state. The scripts are plain
 * text, so the type checker doesn't look into them.
 */
import type { Page } from 'playwright-core';

/** A player of one button, which says what a press on it does: "Play YouTube video" or "Pause YouTube video". */
const makePlayer = `function makePlayer(place, service, onChange) {
  var button = place.appendChild(document.createElement('button'));
  button.style.cssText = 'position: fixed; inset: 0; width: 100%; border: 0; background: #223; color: #fff';
  var isPlaying = false;
  function draw() { button.textContent = (isPlaying ? 'Pause ' : 'Play ') + service + ' video'; }
  function set(next) { if (next !== isPlaying) { isPlaying = next; draw(); onChange(next); } }
  button.onclick = function () { set(!isPlaying); };
  draw();
  return { play: function () { set(true); }, pause: function () { set(false); } };
}`;

/**
 * State changes are reported as 1 for playing and 2 for paused. `onReady` waits for a timer, so
 * the constructor has returned and the caller holds its player by then. The last line calls the
 * page's own callback, which must be defined before this script runs.
 */
const youtube = `
window.YT = {
  PlayerState: { ENDED: 0, PLAYING: 1, PAUSED: 2 },
  Player: function (id, settings) {
    var video = makePlayer(document.getElementById(id), 'YouTube', function (isPlaying) {
      settings.events.onStateChange({ data: isPlaying ? 1 : 2 });
    });
    Object.assign(this, { playVideo: video.play, pauseVideo: video.pause });
    setTimeout(settings.events.onReady, 0, { target: this });
  },
};
onYouTubeIframeAPIReady();`;

/**
 * One listener is kept for each event, and a later `on` replaces it. Both `play` and `pause` need
 * theirs before the state first changes, as the call is made without a check. The getters return
 * promises with fixed values: 62 for the duration, 640 by 480 for the size.
 */
const vimeo = `
window.Vimeo = {
  Player: function (id) {
    var listeners = {};
    var video = makePlayer(document.getElementById(id), 'Vimeo', function (isPlaying) {
      listeners[isPlaying ? 'play' : 'pause']();
    });
    var answer = function (value) { return async function () { return value; }; };
    Object.assign(this, video, {
      on: function (event, listener) { listeners[event] = listener; },
      ready: answer(), setMuted: answer(), setQuality: answer(),
      getDuration: answer(62), getVideoWidth: answer(640), getVideoHeight: answer(480),
    });
  },
};`;

// Wistia's library may come before or after the page has filled its queue.
const wistia = `
(function start() {
  if (!window._wq) return setTimeout(start, 10);
  var listeners = {};
  var video = makePlayer(document.querySelector('.wistia_embed'), 'Wistia', function (isPlaying) {
    listeners[isPlaying ? 'play' : 'pause']();
  });
  video.bind = function (event, listener) { listeners[event] = listener; };
  _wq[0].onReady(video);
})();`;

/** Answers for the three video services, which tests can't reach. */
export async function standInVideoServices(page: Page) {
  const scripts = {
    'https://www.youtube.com/iframe_api': youtube,
    'https://player.vimeo.com/api/player.js': vimeo,
    'https://fast.wistia.com/assets/external/E-v1.js': wistia,
    'https://fast.wistia.com/embed/medias/*.jsonp': '',
  };
  for (const [address, script] of Object.entries(scripts)) {
    // `makePlayer` goes in front of every script, so each can call it whichever of them the page
    // loads, and in whatever order.
    await page.route(address, (route) => route.fulfill({ contentType: 'text/javascript', body: makePlayer + script }));
  }
}
