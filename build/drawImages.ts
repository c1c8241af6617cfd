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
  `<text x="${x}" y="${size * 0.36}" font-family="Noto Sans" font-weight="700" font-size="${size}" fill="${color}">${name}</text>`;
const signature = (scale: number, markColor: string, wordColor: string) =>
  `<g transform="scale(${scale})">${mark(40, markColor, -153)}${word(76, wordColor, -77)}</g>`;
const sky = `
  <linearGradient id="sky" x2="0" y2="1">
    <stop offset="0" stop-color="#2196ec" /><stop offset=".45" stop-color="${brand}" /><stop offset="1" stop-color="#0a4c92" />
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
  'logo.png': [450, 150, signature(1, brand, ink)],
  'small-logo.png': [192, 192, mark(72, brand)],
  'splash_screen.png': [750, 1624, sky + signature(1.25, 'white', 'white')],
  'loginbg.png': [750, 1624, sky + rings],
};

const browser = await chromium.launch({ executablePath: findChromium() });
for (const [file, [width, height, drawing]] of Object.entries(pictures)) {
  const page = await browser.newPage({ viewport: { width, height } });
  const box = [-width / 2, -height / 2, width, height].join(' ');
  await page.setContent(`<body style="margin:0"><svg viewBox="${box}" width="${width}" height="${height}">${drawing}`);
  await page.screenshot({ path: `${import.meta.dirname}/${artwork.folder}/${file}`, omitBackground: true });
  await page.close();
}
await browser.close();
