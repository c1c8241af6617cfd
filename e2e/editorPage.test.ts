// The editor's page alone, driven as the app drives it. Jest has a fake in its place.
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { buildEditorPage } from '../scripts/editorPage.js';
import type { Commands } from '../src/content/editor/protocol.ts';
import { onBothPhones } from './phone.ts';

const { script } = JSON.parse(readFileSync(buildEditorPage(), 'utf8'));

async function openEditor(app: Page) {
  const page = await app.context().newPage();
  await page.setContent(`<style>.editor { white-space: pre-wrap }</style><body><script>
    ReactNativeWebView = { postMessage(text) { if (text.includes('"answer"')) answer = JSON.parse(text).value } };
    ${script}</script>`);
  const run = <Name extends keyof Commands>(command: Name, ...args: Parameters<Commands[Name]>) =>
    page.evaluate<ReturnType<Commands[Name]>>(`runRequest(${JSON.stringify({ command, args, key: 1 })}); answer`);
  await run('focus');
  return { run, keyboard: page.keyboard, editor: page };
}

const mention = '<a class="bp-suggestions-mention" data-value="mara" data-denotation-char="@">@mara</a>';

onBothPhones('the editor writes every format, and Enter twice leaves a block', async ({ page }) => {
  const { run, keyboard } = await openEditor(page);
  const typed = [
    ['bold', 'a\n'],
    ['italic', 'b\n'],
    ['ordered', 'c\nd\n\n'],
    ['bullet', 'e\n\n'],
    ['blockquote', 'f\n\n'],
    ['code-block', 'g <\n h\n\n'],
  ] as const;
  for (const [format, text] of typed) {
    await run('toggleFormat', format);
    await keyboard.type(text);
  }
  assert.equal(
    await run('getHtml'),
    '<p><strong>a</strong></p><p><em>b</em></p><ol><li><p>c</p></li><li><p>d</p></li></ol><ul><li><p>e</p></li></ul>' +
      '<blockquote><p>f</p></blockquote><pre>g &lt;\n h</pre><p><br></p>',
  );

  for (const format of ['bold', 'ordered', 'bullet', 'blockquote', 'code-block'] as const) {
    await run('setText', '<p>one</p><p>two</p>');
    await run('setSelection', 0, 7);
    await run('toggleFormat', format);
    await run('toggleFormat', format);
    assert.equal(await run('getHtml'), '<p>one</p><p>two</p>', format);
  }
});

onBothPhones('the editor counts characters, line ends and mentions as one position each', async ({ page }) => {
  const { run, keyboard } = await openEditor(page);
  await run('start', '<div>one</div><ul><li>two @m</li></ul>');
  assert.deepEqual(await run('getSelection'), { index: 10, length: 0 });
  await run('deleteText', 8, 2);
  await run('insertEmbed', 8, 'mention', { value: 'mara', denotationChar: '@' });
  await run('formatText', 4, 5, { link: 'https://a.org' });
  assert.equal(await run('getHtml'), `<p>one</p><ul><li><p><a href="https://a.org">two </a>${mention}</p></li></ul>`);
  assert.deepEqual(await run('getContents', 5, 2), [{ insert: 'wo', attributes: { link: 'https://a.org' } }]);

  await run('setSelection', 1000);
  await keyboard.press('Backspace');
  assert.doesNotMatch(await run('getHtml'), /@/);
  await run('blur');
  assert.equal(await run('getSelection'), null);
});

onBothPhones('the editor keeps what the site wrote, and nothing that would run', async ({ page }) => {
  const { run } = await openEditor(page);
  const kept = `<h2>Plan</h2><p>${mention} <u>u</u> <code>c</code><br>x</p><p><br></p><pre>a\n  b</pre>`;
  await run('start', kept);
  assert.equal(await run('getHtml'), kept);
  await run('start', '<a href="java\nscript:x()" onclick="x()">a</a><script>x()</script><img src="p" onerror="x()">');
  assert.equal(await run('getHtml'), '<p>a<img src="p"></p>');
});

onBothPhones('what the editor cannot edit goes back as it came, and is a harmless box meanwhile', async ({ page }) => {
  const { run, keyboard, editor } = await openEditor(page);
  const kept = [
    '<table class="x"><tbody><tr><td><p>Bed<br></p><div>1</div></td><td onclick="ran()">2</td></tr></tbody></table>',
    '<figure><figure><img src="//a.org/1.png" onerror="ran()"></figure><figcaption>Spring</figcaption></figure>',
    '<p><iframe src="https://a.org/film" srcdoc="&lt;script&gt;parent.ran()&lt;/script&gt;"></iframe></p>',
    '<video src="//a.org/2.mp4" autoplay="" onerror="ran()"></video>',
    '<details open="" ontoggle="ran()"><summary>More</summary><svg onload="ran()"></svg><script>ran()</script></details>',
    '<audio src="//a.org/3.mp3"></audio>',
    '<div class="video"><div><iframe src="https://a.org/talk"></iframe></div></div>',
    '<hr>',
  ];
  const acts: string[] = [];
  await editor.exposeFunction('ran', () => acts.push('ran'));
  editor.on('request', (request) => acts.push(request.url()));
  for (const html of [kept.join(''), `<p>a</p>${kept.join('<p>b</p>')}`, ...kept]) {
    await run('start', html);
    assert.equal(await run('getHtml'), html);
    await keyboard.type('Hi');
    assert.equal(await run('getHtml'), `${html}<p>Hi</p>`);
  }
  await run('start', kept.join(''));
  const shown = await editor.locator('.box').allInnerTexts();
  assert.deepEqual(
    shown.map((text) => text.replaceAll(/\s+/g, ' ')),
    [
      'Bed 1 2',
      'Spring',
      'https://a.org/film',
      '//a.org/2.mp4',
      'More ran()',
      '//a.org/3.mp3',
      'https://a.org/talk',
      '',
    ],
  );
  assert.equal(await editor.locator('.box *').count(), 0);
  assert.deepEqual(acts, []);
});

const paste = (editor: Page, html: string) =>
  editor.evaluate((text) => {
    const clipboardData = new DataTransfer();
    clipboardData.setData('text/html', text);
    const event = new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true });
    document.querySelector('.editor')!.dispatchEvent(event);
  }, html);

onBothPhones('a table that is pasted from elsewhere leaves only its words', async ({ page }) => {
  const { run, editor } = await openEditor(page);
  const table = '<table><tbody><tr><td>one</td></tr></tbody></table>';
  await paste(editor, table);
  assert.equal(await run('getHtml'), '<p>one</p>');
  await run('start', table);
  await paste(editor, table);
  assert.equal(await run('getHtml'), table + table);
});

onBothPhones('a pasted text is as bold as it was, without pictures that only this phone has', async ({ page }) => {
  const { run, editor } = await openEditor(page);
  await paste(editor, '<b style="font-weight:normal"><p>a <b>b</b><img src="blob:null/1"></p></b>');
  assert.equal(await run('getHtml'), '<p>a <strong>b</strong></p>');
});

onBothPhones('to reset the keyboard, the focus goes through another field, unheard by the app', async ({ page }) => {
  const { run, editor } = await openEditor(page);
  await editor.evaluate(`
    seen = [];
    document.addEventListener('focusin', ({ target }) => seen.push(target.nodeName));
    ReactNativeWebView.postMessage = (text) => seen.push(text);
  `);
  await run('resetKeyboard');
  assert.deepEqual(await editor.evaluate('seen'), ['INPUT', 'DIV', '{"type":"answer","key":1}']);
});
