import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** The Chromium that the browser tests run in, if this machine has one. The first needs least of the processor. */
export const findChromium = () =>
  ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome']
    .flatMap((name) => (process.env.PATH ?? '').split(delimiter).map((folder) => join(folder, name)))
    .find((path) => existsSync(path));
