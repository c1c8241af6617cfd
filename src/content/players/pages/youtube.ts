/*
 * Builds the page that plays YouTube videos through YouTube's iframe API. `youtubeIframeSource`
 * turns the player's options into settings, and `youtubePage` writes them into the page's script.
 * That script loads the API, which calls `onYouTubeIframeAPIReady` when it is ready; only then is
 * the player made. From there its events go to the app as messages.
 */
import { toScriptLiteral } from '@/lib/escape';
import { heightOf16By9 } from '@/lib/videoSize';
import { APP_ADDRESS, playerDocument, playerPageBodyStyle, type PageOptions, type PlayerPage } from './page';

const YOUTUBE = 'https://www.youtube.com';

/**
 * YouTube's player variables take 1 and 0 rather than booleans; an option left out counts as 0.
 */
const flag = (isOn: unknown) => (isOn ? 1 : 0);

/**
 * Plain data only, since it is written into the page as a literal. The event handlers are
 * functions, so the page's script adds them itself.
 */
interface YouTubeSettings {
  videoId?: string;
  width: string;
  height: string;
  playerVars: Record<string, string | number | undefined>;
}

/** A page with YouTube's player in the global `player`. `head` holds its styles. */
export function youtubePage(settings: YouTubeSettings, head: string): PlayerPage {
  const script = `
var api = document.createElement('script');
api.src = '${YOUTUBE}/iframe_api';
var first = document.getElementsByTagName('script')[0];
first.parentNode.insertBefore(api, first);

function onYouTubeIframeAPIReady() {
  var settings = ${toScriptLiteral(settings)};
  settings.events = {
    onReady: function (event) {
      sendMessageToApp(JSON.stringify({ isReady: true }));
      if (settings.playerVars.autoplay) event.target.playVideo();
    },
    onStateChange: function (event) {
      if (event.data === YT.PlayerState.PLAYING) sendMessageToApp('PLAYING');
      if (event.data === YT.PlayerState.ENDED) sendMessageToApp('ENDED');
      if (event.data === YT.PlayerState.PAUSED) sendMessageToApp('PAUSED');
    },
    onFullscreenChange: function (event) {
      sendFullscreen(event.data && event.data.fullscreen);
    }
  };
  player = new YT.Player('player', settings);
}`;
  // The div's id has to match the first argument of `YT.Player`, which puts the player in its
  // place.
  const html = playerDocument({ head, body: '<div id="player"></div>', script });
  return { html, baseUrl: APP_ADDRESS };
}

export function youtubeIframeSource(
  options: PageOptions,
  query: { list?: string; listType?: string; channel?: string },
): PlayerPage {
  const { width, videoInfo, controls, autoPlay, loop, muted, fullscreen } = options;
  const settings = {
    height: String(heightOf16By9(width)),
    width: String(width),
    videoId: videoInfo.id,
    playerVars: {
      controls: flag(controls),
      autoplay: flag(autoPlay),
      loop: flag(loop),
      rel: 0,
      playsinline: flag(!fullscreen),
      mute: flag(muted),
      // YouTube loops only playlists.
      playlist: loop ? videoInfo.id : undefined,
      list: query.list,
      listType: query.listType,
      // Whose live stream it is.
      channel: query.channel,
    },
  };
  return youtubePage(settings, playerPageBodyStyle(options));
}
