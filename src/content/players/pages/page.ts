import type { VideoInfo } from '@/lib/videoInfo';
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

/** What pages say of their players. */
export const PLAYER_STATE = {
  loaded: 'LOADED',
  playing: 'PLAYING',
  pause: 'PAUSED',
  stopped: 'STOPPED',
  ended: 'ENDED',
} as const;

export const playerPageBodyStyle = ({ width, height }: PlayerOptions) => `<style>
html, body { overflow: hidden; margin: 0; padding: 0; }
body { position: relative; ${height ? `height: ${Number(height)}px; ` : ''}width: ${Number(width)}px; background: #000; }
</style>`;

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
${head}
</head>
<body>
${body}
<script>
${sendMessageToApp()}
function sendFullscreen(isFullscreen) { sendMessageToApp(JSON.stringify({ isFullscreen: Boolean(isFullscreen) })); }
var player;
${script}
</script>
</body>
</html>`;
