/*
 * Plays a Vimeo film in two steps. The page brings Vimeo's library and defines `tqapp_load_vimeo`;
 * the call that `loadVimeoCall` writes is injected later and creates the player. From then on the
 * player's events go to the app as the words of `PLAYER_STATE`.
 */
import { toScriptLiteral } from '@/lib/escape';
import { heightOf16By9 } from '@/lib/videoSize';
import { os } from '@/platform/os';
import { getVimeoId, vimeoLinkOf } from '../videoLinks';
import { PLAYER_STATE, playerDocument, type PageOptions, type PlayerPage } from './page';

/**
 * Does nothing if a player exists or Vimeo's library didn't load. Autoplay first tries with sound
 * and, if refused, once more muted after 100 ms. Progress below half a second reports `PLAYING`
 * again, so a film that starts over is noticed. The quality drops above 300 seconds: a full HD
 * film of 301 is lowered, one of 300 isn't.
 */
const script = `
var PLAYER_STATE = ${toScriptLiteral(PLAYER_STATE)};

function startPlaying(muted) {
  player.setMuted(muted)
    .then(function () { return player.play(); })
    .then(function () { sendMessageToApp(PLAYER_STATE.playing); })
    .catch(function () {
      // Phones may refuse to start a sound that nobody asked for.
      if (!muted) setTimeout(function () { startPlaying(true); }, 100);
    });
}

// Long films in full HD stutter in Android's web view.
function spareAndroid(duration) {
  return Promise.all([player.getVideoWidth(), player.getVideoHeight()]).then(function (size) {
    if (size[0] >= 1920 && size[1] >= 1080 && duration > 5 * 60) return player.setQuality('240p');
  });
}

function tqapp_load_vimeo(url, id, width, height, platform, responsive, background, autoplay, controls) {
  if (player || !window.Vimeo) return;
  document.body.style.background = background;
  var options = { url: url, playsinline: true, width: width, height: height, autoplay: false, muted: autoplay === 'true' };
  // Without them, nobody could start a film that doesn't start by itself.
  options.controls = controls !== 'false' || autoplay !== 'true';
  if (responsive) Object.assign(options, { responsive: true, width: '100%', height: '100%' });
  player = new Vimeo.Player('player', options);

  var words = { play: 'playing', pause: 'pause', stopped: 'stopped', ended: 'ended' };
  Object.keys(words).forEach(function (event) {
    player.on(event, function () { sendMessageToApp(PLAYER_STATE[words[event]]); });
  });
  player.on('timeupdate', function (time) {
    if (time.percent === 1) sendMessageToApp(PLAYER_STATE.ended);
    if (time.seconds < 0.5) sendMessageToApp(PLAYER_STATE.playing);
  });
  player.on('fullscreenchange', function (change) { sendFullscreen(change.fullscreen); });

  player.ready().then(function () { if (autoplay === 'true') startPlaying(false); }).catch(function () {});
  player.getDuration().then(function (duration) {
    sendMessageToApp(PLAYER_STATE.loaded);
    if (platform === 'android') return spareAndroid(duration);
  }).catch(function () {});
}`;

/** The page plays nothing before `loadVimeoCall` has run in it. */
export const vimeoIframeSource = (background: string, siteUrl: string): PlayerPage => ({
  baseUrl: siteUrl,
  html: playerDocument({
    head: '<style>body { margin: 0; }</style>',
    body: '<div id="player"></div><script src="https://player.vimeo.com/api/player.js"></script>',
    script: `document.body.style.background = ${toScriptLiteral(background)};${script}`,
  }),
});

export function loadVimeoCall(options: PageOptions, responsive: boolean, background: string): string {
  const { videoInfo, width, autoPlay, controls } = options;
  const link = vimeoLinkOf(videoInfo.url);
  // Flags travel as words, and undefined stays `undefined`, so unset controls are not taken for
  // `false`. With `autoPlay` true and `controls` 0 the words are `true` and `false`, which hides
  // the controls.
  const flags = [autoPlay, controls].map((flag) => String(flag === undefined ? flag : Boolean(flag)));
  // The order must match the parameters of `tqapp_load_vimeo`, as the values are passed by
  // position.
  const values = [link, getVimeoId(link), width, heightOf16By9(width), os, responsive, background, ...flags];
  // The closing `true` gives the injected script a plain result, which the web view expects.
  return `tqapp_load_vimeo(${values.map(toScriptLiteral).join(', ')}); true;`;
}
