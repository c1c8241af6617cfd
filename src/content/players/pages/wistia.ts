/*
 * Builds the page that plays a Wistia video inside a web view. The id goes into the HTML, where
 * Wistia's own script finds the embed, and into a queue entry that runs once the video is ready.
 * That entry puts the video in `player` and passes its end, play and pause on to the app as words.
 */
import { escapeHtml, toScriptLiteral } from '@/lib/escape';
import { playerDocument, playerPageBodyStyle, type PageOptions, type PlayerPage } from './page';

const ASSETS = 'https://fast.wistia.com';

/**
 * The padding is a share of the width and gives the frame its height: 56.25% of 320 is 180, which
 * is 16:9.
 */
const style = `<style>
html { width: 100%; height: 100%; }
.frame { position: relative; padding-top: 56.25%; }
.full { position: absolute; top: 0; left: 0; width: 100%; height: 100%; }
.wistia_embed { position: relative; width: 100%; height: 100%; }
.wistia_swatch { overflow: hidden; opacity: 0; transition: opacity 200ms; }
.wistia_swatch img { width: 100%; height: 100%; object-fit: contain; filter: blur(5px); }
</style>`;

export function wistiaIframeSource(options: PageOptions): PlayerPage {
  const { id = '' } = options.videoInfo;
  const media = escapeHtml(`${ASSETS}/embed/medias/${id}`);
  const body = `
<script src="${media}.jsonp" async></script>
<script src="${ASSETS}/assets/external/E-v1.js" async></script>
<div class="frame"><div class="full">
  <div class="wistia_embed wistia_async_${escapeHtml(id)} seo=false videoFoam=true">
    <div class="wistia_swatch full"><img src="${media}/swatch" alt="" onload="this.parentNode.style.opacity = 1"></div>
  </div>
</div></div>`;
  // The queue is made here if Wistia's async script hasn't done so yet, so either may run first.
  const script = `
window._wq = window._wq || [];
_wq.push({
  id: ${toScriptLiteral(id)},
  onReady: function (video) {
    player = video;
    video.bind('end', function () { sendMessageToApp('ENDED'); });
    video.bind('play', function () { sendMessageToApp('PLAYING'); });
    video.bind('pause', function () { sendMessageToApp('PAUSED'); });
    if (${Boolean(options.autoPlay)}) video.play();
  }
});`;
  const viewport = 'width=device-width, initial-scale=1, maximum-scale=1';
  const html = playerDocument({ viewport, head: playerPageBodyStyle(options) + style, body, script });
  return { html, baseUrl: 'https://wistia.com' };
}
