// Draws every picture that a build carries, in the customer's name: `CUSTOMER=orvane npx node build/drawImages.ts`
import { chromium } from 'playwright-core';
import { findChromium } from '../scripts/chromium.ts';
import { readRecord } from './record.ts';

const { app_name: name, artwork } = readRecord();
const brand = artwork.launch_color;
const ink = '#1e2132';

/** An open ring around a dot, drawn around its middle. */
const mark = (radius: number, color: string, x = 0, y = 0) => {
  const corner = -radius * Math.SQRT1_2;
  return `<g transform="translate(${x} ${y})" fill="none" stroke="${color}" stroke-width="${radius * 0.36}" stroke-linecap="round">
    <path d="M 0 ${-radius} A ${radius} ${radius} 0 1 1 ${corner} ${corner}" />
    <circle r="${radius * 0.32}" fill="${color}" stroke="none" />
  </g>`;
};
const word = (size: number, color: string, x: number) =>
  `<text x="${x}" y="${size * 0.36}" font-family="Noto Sans, sans-serif" font-weight="700" font-size="${size}" fill="${color}">${name}</text>`;
const signature = (markColor: string, wordColor: string) =>
  `<g id="signature">${mark(40, markColor)}${word(76, wordColor, 76)}</g>`;
/** Only the browser knows how wide a name is. It stands in the middle, and a long one is smaller. */
const placeSignature = `{
  const signature = document.getElementById('signature');
  const { x, width } = signature?.getBBox() ?? {};
  const room = document.querySelector('svg').width.baseVal.value;
  const scale = Math.min(room / 450, 1.25, (0.9 * room) / width);
  signature?.setAttribute('transform', \`scale(\${scale}) translate(\${-x - width / 2} 0)\`);
}`;
const sky = `
  <linearGradient id="sky" x2="0" y2="1">
    <stop offset="0" stop-color="color-mix(in srgb, ${brand}, white 15%)" /><stop offset=".45" stop-color="${brand}" /><stop offset="1" stop-color="color-mix(in srgb, ${brand}, black 38%)" />
  </linearGradient>
  <rect x="-50%" y="-50%" width="100%" height="100%" fill="url(#sky)" />`;
const rings = [520, 380, 240].map((radius) => `<g opacity=".08">${mark(radius, 'white', 180, -420)}</g>`).join('');

const pictures: Record<string, [width: number, height: number, drawing: string]> = {
  'icon.png': [1024, 1024, sky + mark(270, 'white')],
  // Android shows a disc or a square of the two layers' middle and may move them apart.
  'adaptive-foreground.png': [1024, 1024, mark(190, 'white')],
  'adaptive-background.png': [1024, 1024, sky],
  'notification.png': [96, 96, mark(36, 'white')],
  'launch.png': [512, 512, mark(180, 'white')],
  'logo.png': [450, 150, signature(brand, ink)],
  'small-logo.png': [192, 192, mark(72, brand)],
  'splash_screen.png': [750, 1624, sky + signature('white', 'white')],
  'loginbg.png': [750, 1624, sky + rings],
};

const browser = await chromium.launch({ executablePath: findChromium() });
for (const [file, [width, height, drawing]] of Object.entries(pictures)) {
  const page = await browser.newPage({ viewport: { width, height } });
  const box = [-width / 2, -height / 2, width, height].join(' ');
  await page.setContent(`<body style="margin:0"><svg viewBox="${box}" width="${width}" height="${height}">${drawing}`);
  await page.evaluate(placeSignature);
  await page.screenshot({ path: `${import.meta.dirname}/${artwork.folder}/${file}`, omitBackground: true });
  await page.close();
}
await browser.close();
