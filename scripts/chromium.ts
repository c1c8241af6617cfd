import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium } from 'playwright-core';

/** The first needs least of the processor. */
const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome'];

/** Where Chrome is installed on machines whose PATH doesn't hold it. */
const installed = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  ...[process.env.PROGRAMFILES, process.env.LOCALAPPDATA].map((folder) =>
    join(folder ?? '', 'Google', 'Chrome', 'Application', 'chrome.exe'),
  ),
];

/** The Chromium that draws pictures and runs the browser tests, if this machine has one. */
export const findChromium = () =>
  [
    process.env.CHROMIUM ?? '',
    ...names.flatMap((name) => (process.env.PATH ?? '').split(delimiter).map((folder) => join(folder, name))),
    ...installed,
    chromium.executablePath(),
  ].find((path) => path && existsSync(path));

export const noChromium = 'There is no Chromium here. Install Chrome, or name another one in CHROMIUM.';
