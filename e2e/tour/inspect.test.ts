/*
 * Feeds small pages to inspect in a real browser page and compares the faults word for word, then
 * checks where it finds the way back. Pages that must give no fault matter as much as the broken
 * ones.
 */
import assert from 'node:assert/strict';
import { onPhone } from '../phone.ts';
import { inspect } from './inspect.ts';

/**
 * It fills the 56 pixels of the header, so what follows starts at y 56, as the nameless button's
 * fault shows. Its middle, 44 / 2 and 56 / 2, is the 22, 28 expected below.
 */
const back = '<div role="button" aria-label="Back" style="width: 44px; height: 56px"></div>';
const text = '<p>Beans</p>';
const spinner = (attributes = '', inner = '') =>
  `<div role="progressbar" ${attributes}><p style="${inner}">·</p></div>`;
const wide = '<p style="width: 600px">Leeks</p>';

/**
 * Faults stand in the order in which inspect adds them, since the lists are compared as they are.
 * A body alone must give none.
 */
const screens: [body: string, ...faults: string[]][] = [
  [text],
  ['<p>Hello, undefined</p>', 'shows "Hello, undefined"'],
  ['<p>NaN%</p>', 'shows "NaN%"'],
  ['<p>Beans &amp;amp; peas</p>', 'shows "Beans &amp; peas"'],
  ['<input placeholder="{{name}}">', 'shows "{{name}}"'],
  ['<p>group:joinNow</p>', 'shows the key "group:joinNow"'],
  ['<p>joinNow</p>', 'shows the key "joinNow"'],
  [`${text}<div aria-hidden="true">undefined${wide.replace('600', '60')}${spinner()}</div>`],
  [wide, '"Leeks" runs over the edge', 'is wider than the phone'],
  [`<div style="overflow: hidden">${wide}</div>`, '"Leeks" runs over the edge'],
  [`<div style="overflow-x: auto">${wide}</div>`],
  [`<div role="button">\uE001</div>${text}`, 'has a button without a name at 0, 56'],
  [text + spinner(), 'is still loading'],
  [text + spinner('aria-valuenow="5"') + spinner('', 'visibility: hidden') + spinner('style="margin-top: 900px"')],
  ['<p>\uE001</p><p style="opacity: 0">Beans</p>', 'is blank'],
  ['<p role="alert">Saved</p>', 'is blank'],
  ['<div style="height: 99px; background-image: url(data:,)"></div>'],
];

onPhone('ios', 'The tour sees what is wrong with a screen, and nothing else', async ({ page }) => {
  await page.goto('about:blank');
  const look = async (body: string) => {
    await page.setContent(`<body style="margin: 0">${body}</body>`);
    return page.evaluate(inspect);
  };
  for (const [body, ...faults] of screens) assert.deepEqual((await look(back + body)).faults, faults, body);

  assert.deepEqual((await look(back)).wayBack, { name: 'Back', x: 22, y: 28 });
  // Floated to the right it is outside the first quarter of the header, and its name is no word
  // for leaving.
  assert.equal((await look('<div role="button" style="float: right">Save</div>')).wayBack, undefined);
});
