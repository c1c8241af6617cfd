/*
 * Builds the page for a bare video file or an unknown service's embed code. A file gets a
 * `<video>` element of its own, while a code goes into the body as it is. The shared script then
 * reports the state of the element, or steps aside if there is none that it can control.
 */
import { escapeHtml } from '@/lib/escape';
import { heightOf16By9 } from '@/lib/videoSize';
import { keepApart } from '../../webView/pages';
import { playerDocument, playerPageBodyStyle, type PageOptions, type PlayerPage } from './page';

/**
 * A `<` directly before a letter or digit marks a tag, so `<iframe` matches and `a < b` doesn't.
 */
const isEmbedCode = (text: string) => /<[a-z\d]/i.test(text);

function videoElement({ videoInfo, width, poster, playsinline, fullscreen, muted, loop, controls }: PageOptions) {
  // Entries that come out false or undefined are filtered out below. Controls left undefined are
  // shown.
  const attributes = [
    `width="${Number(width)}" height="${heightOf16By9(width)}" preload="auto" autoplay name="media"`,
    poster && `poster="${escapeHtml(poster)}"`,
    (playsinline || !fullscreen) && 'playsinline=true',
    muted && 'muted',
    loop && 'loop',
    controls !== false && controls !== 0 && 'controls',
  ];
  const source = `<source src="${escapeHtml(videoInfo.url)}" type="video/mp4">`;
  return `<video id="player" ${attributes.filter(Boolean).join(' ')}>${source}</video>`;
}

/**
 * The offset of 50px is half the overlay's size, which centres it on the video.
 */
const style = `<style>
#vOverlay { position: absolute; z-index: 1; top: calc(50% - 50px); left: calc(50% - 50px); width: 100px; height: 100px; }
video { display: block; }
</style>`;

/**
 * A film's end may send `ENDED` twice, from `timeupdate` and from `ended`.
 */
const script = `
player = document.getElementById('player');
var overlay = document.getElementById('vOverlay');
if (player && player.play) {
  player.addEventListener('play', function () { sendMessageToApp('PLAYING'); });
  player.addEventListener('pause', function () { sendMessageToApp('PAUSED'); });
  player.addEventListener('ended', function () { sendMessageToApp('ENDED'); });
  player.addEventListener('timeupdate', function () {
    if (player.currentTime >= player.duration) sendMessageToApp('ENDED');
  });
  overlay.addEventListener('click', function () { if (player.paused) player.play(); else player.pause(); });
} else {
  // It would cover the play button of an embed code's own player.
  overlay.remove();
}`;

/** For a video file, or for the embed code of a service that the app doesn't know. */
export function videoIframeSource(options: PageOptions): PlayerPage {
  const { referer = '', isByMember, videoInfo } = options;
  const isCode = isEmbedCode(videoInfo.url);
  const video = isCode ? videoInfo.url : videoElement(options);
  // The relative box makes the overlay's percentages count from the video and not from the body.
  const body = `<div style="position: relative"><div id="vOverlay"></div>${video}</div>`;
  const html = playerDocument({ head: playerPageBodyStyle(options) + style, body, script });
  return isCode && isByMember ? keepApart(html, referer) : { html, baseUrl: options.referer };
}
