import type { VideoInfo } from '@/lib/videoInfo';
import { bundleId } from '@/platform/device';
import { select } from '@/platform/os';
import { sendMessageToApp } from '../../webView/scripts';

/** How a video is to be played. Not every service knows every option. */
export interface PlayerOptions {
  width: number;
  /** Of the page's body. */
  height?: number;
  autoPlay?: boolean;
  controls?: boolean | number;
  loop?: boolean;
  muted?: boolean;
  /** It is meant for the whole screen and never plays inline. */
  fullscreen?: boolean;
  playsinline?: boolean;
  poster?: string;
  /** A member wrote the embed code, so its scripts run apart from the site. */
  isByMember?: boolean;
}

export interface PageOptions extends PlayerOptions {
  videoInfo: VideoInfo;
  /** The site's address. */
  referer?: string;
}

export interface PlayerPage {
  html: string;
  baseUrl?: string;
}

/**
 * Where pages say that they are from if they show another service's player. YouTube plays for a named app, but neither
 * for a page without an address nor for one that claims YouTube's own.
 */
export const APP_ADDRESS = `https://${bundleId.toLowerCase()}`;

/** What pages say of their players. */
export const PLAYER_STATE = {
  loaded: 'LOADED',
  playing: 'PLAYING',
  pause: 'PAUSED',
  stopped: 'STOPPED',
  ended: 'ENDED',
} as const;

export const playerPageBodyStyle = ({ height }: PlayerOptions) => `<style>
html, body { overflow: hidden; margin: 0; padding: 0; }
body { position: relative; ${height ? `height: ${Number(height)}px; ` : ''}width: 100%; background: #000; }
</style>`;

/** A player fills its web view. The sizes that services are told are those of the start: a phone may turn later. */
const fillView = '<style>#player, #player > iframe { width: 100vw; height: 100vh; }</style>';

/** Android holds back the app's own commands as soon as it is left. There films then pause by themselves, sounds don't. */
const pauseWhenLeft = select({
  ios: '',
  android: `document.addEventListener('visibilitychange', function () {
  var pause = player && (player.pauseVideo || player.pause);
  if (document.hidden && !document.fullscreenElement && pause) pause.call(player);
});`,
});

interface Parts {
  viewport?: string;
  head: string;
  body: string;
  /** Stands after the body. It keeps its player in the global `player`, where the app's commands find it. */
  script: string;
}

export const playerDocument = ({ viewport = 'width=device-width, initial-scale=1.0', head, body, script }: Parts) =>
  `<!DOCTYPE html>
<html>
<head>
<meta name="viewport" content="${viewport}">
${fillView}
${head}
</head>
<body>
${body}
<script>
${sendMessageToApp()}
function sendFullscreen(isFullscreen) { sendMessageToApp(JSON.stringify({ isFullscreen: Boolean(isFullscreen) })); }
document.addEventListener('fullscreenchange', function () { sendFullscreen(document.fullscreenElement); });
var player;
${pauseWhenLeft}
${script}
</script>
</body>
</html>`;
