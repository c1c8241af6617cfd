import { runInNewContext } from 'node:vm';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { getExternalCodeSetup } from '@/hooks';
import { insecureChangeUrl } from '@/store/config';
import { getFeatureParts, installFeatureParts } from '@/ui/featureParts';
import { audio, block } from '../../../site/data/blocks';
import { pageScript, requestPatch } from '../h5p/scripts';
import { showBlocks } from '../testing';
import { htmlStyleWrapper } from './BlockPage';

const app = setUpApp();
// The tests read the token from the store, so each one needs a member who is logged in.
beforeEach(async () => {
  await app.launch();
  await app.logIn();
});

/**
 * Looked up anew after every event, because the props can change with it.
 */
const pages = () => screen.findAllByTestId('web-view');

// The HTML is the same in both calls, so a result remembered by HTML alone would fail here.
test('the same HTML gets the colours of a changed branding', () => {
  htmlStyleWrapper('<p>Hi</p>', { textColor: '#111', linkColor: '#222' });
  expect(htmlStyleWrapper('<p>Hi</p>', { textColor: '#333', linkColor: '#444' })).toContain('body{color:#333}');
});

describe('interactive content', () => {
  // The fields are functions because the table is built before the app is launched, while the
  // site's address is read inside the test.
  test.each([
    ['a page of the site', () => ({ content: { src: `${app.site.url}/h5p/1/` } }), true],
    [
      'an answer of the site’s own address for such content',
      () => ({ content: { src: `${app.site.url}/wp-admin/admin-ajax.php?action=h5p_embed&id=1` } }),
      true,
    ],
    ['its embed code', () => ({ render: '<p>Quiz</p>', content: { src: 'https://other.example/' } }), true],
    ['a page of another host', () => ({ content: { src: 'https://other.example/h5p/1' } }), false],
  ])('as %s', async (_what, fields, getsToken) => {
    // `fields` comes after `data`, so each case keeps the title that is pressed next.
    await showBlocks(app.store, [block('tqapp/h5p', { data: { title: 'Weeds' }, ...fields() })]);
    await fireEvent.press(screen.getByText('Weeds'));
    const [page] = await pages();
    // iOS asks for the first load too.
    const first = { url: page!.props.source.uri ?? 'about:blank', isTopFrame: true, navigationType: 'other' };
    await act(async () => expect(page!.props.onShouldStartLoadWithRequest(first)).toBe(true));
    const { source, injectedJavaScriptBeforeContentLoaded: patch } = (await pages())[0]!.props;
    // The token may travel in the source or in the script, so both are searched as one text.
    expect(JSON.stringify([source, patch]).includes(app.store.getState().auth.token!)).toBe(getsToken);
  });

  // The store's address is changed before drawing, and both the page's base address and its token
  // must follow the new host.
  test('is the member’s too on another site of the network, which has a host of its own', async () => {
    await act(async () => void app.store.dispatch(insecureChangeUrl('https://garden.example')));
    await showBlocks(app.store, [block('tqapp/h5p', { data: { title: 'Weeds' }, render: '<p>Quiz</p>' })]);
    await fireEvent.press(screen.getByText('Weeds'));
    const { source, injectedJavaScriptBeforeContentLoaded: patch } = (await pages())[0]!.props;
    expect(source.baseUrl).toBe('https://garden.example');
    expect(patch).toContain(app.store.getState().auth.token);
  });

  // The quote, bracket and semicolon would end a string in a script that simply pasted the token
  // in. It has to arrive as a header value, character for character.
  const token = `"');alert(1)//`;
  // "/state" resolves against the page to the site's host and carries the token. In the second
  // case the host's name is only in the query, and in the third the page itself belongs to another
  // host, so neither carries anything.
  test.each([
    ['https://site.example/h5p', '/state', [token]],
    ['https://site.example/h5p', 'https://other.example/?site.example', []],
    ['https://other.example/', 'https://site.example/state', []],
  ])('in %s a request to %s carries %j', (page, url, carried) => {
    const sent: string[] = [];
    // A new class for each case, so what the script changes on it doesn't reach the next one. It
    // records header values, not their names.
    class XMLHttpRequest {
      open(_method: string, _url: string) {}
      setRequestHeader = (_name: string, value: string) => sent.push(value);
    }
    runInNewContext(requestPatch('site.example', token), {
      XMLHttpRequest,
      URL,
      location: new URL(page),
      document: { baseURI: page },
    });
    new XMLHttpRequest().open('GET', url);
    expect(sent).toEqual(carried);
  });

  test('the address of the site’s resizer stays an address', () => {
    // Collects what the script appends to the head. The elements are plain objects, so an address
    // is kept exactly as it was assigned.
    const added: object[] = [];
    const src = `https://site.example/r.js"';alert(1)//`;
    runInNewContext(pageScript(src), {
      document: { createElement: () => ({}), head: { appendChild: (one: object) => added.push(one) } },
    });
    expect(added[1]).toMatchObject({ src });
  });
});

const drive = 'https://drive.google.com/file/d/1/view';
// `more` overrides the default request, and the last column says whether the address is opened
// outside the page. A frame's own load doesn't count as a press, and a button to another host that
// isn't the file service stays in the page.
test.each([
  ['a pressed link', drive, { navigationType: 'click' }, true],
  ['the script of a pressed button', drive, { navigationType: 'other' }, true],
  ['a frame that loads after a press', drive, { navigationType: 'other', isTopFrame: false }, false],
  ['a script that nobody pressed', drive, { navigationType: 'other', isAfterPress: false }, false],
  ['a button for the next part of the page', 'https://other.example/2', { navigationType: 'other' }, false],
])('%s leaves the page in its place for a file service: %s %j', async (_what, url, more, leaves) => {
  await showBlocks(app.store, [block('core/html', { render: '<button>Files</button>' })]);
  const [page] = await pages();
  // A case that sets `isAfterPress` itself stands for no press, so only the others touch the page
  // first.
  const isPressed = !('isAfterPress' in more);
  if (isPressed) await fireEvent(page!, 'click');
  const request = { url, isTopFrame: true, loading: true, ...more };
  // False keeps the page from loading the address, hence the negation.
  await act(async () => expect(page!.props.onShouldStartLoadWithRequest(request)).toBe(!leaves));
});

describe('of what a member wrote', () => {
  const code = '<b>Hi</b><script>steal()</script>';
  // One case for each way code can get in: as HTML, as embed code, as a film's address, behind a
  // card and nested in columns.
  test.each([
    ['HTML', block('core/html', { render: code })],
    ['an embed', block('core/embed', { render: code, data: { src: 'https://bank.example/' } })],
    ['a film’s embed code', block('core/video', { data: { src: code } })],
    ['interactive content', block('tqapp/h5p', { render: code, data: { title: 'Open' } })],
    ['HTML in columns', block('core/columns', { data: [[block('core/html', { render: code })]] })],
  ])('%s runs apart from every site, without the reader’s token', async (_what, written) => {
    await showBlocks(app.store, [written], { isByMember: true });
    // Only the interactive content waits behind a card. The query gives null for the others, whose
    // page is there at once.
    const card = screen.queryByText('Open');
    if (card) await fireEvent.press(card);
    const { source, injectedJavaScriptBeforeContentLoaded: script } = (await pages())[0]!.props;
    expect(source.html).toContain(code);
    // The ending ".invalid" is reserved and belongs to no real site. The embed must get it too,
    // although its data names an address of its own.
    expect(source.baseUrl).toMatch(/^https?:\/\/post\.invalid$/);
    expect(JSON.stringify([source, script])).not.toContain(app.store.getState().auth.token!);
  });
});

describe('audio', () => {
  test('its address can’t break out of the page', async () => {
    // The quote and bracket would close an attribute and start a script if they were written out
    // unchanged.
    await showBlocks(app.store, [block('core/audio', { data: { src: '"><script>steal()</script>' } })]);
    expect((await pages())[0]!.props.source.html).not.toContain('<script>steal');
  });

  test('that started by itself stays silent once another has taken over', async () => {
    await showBlocks(app.store, [audio('wind', { autoplay: true }), audio('rain')]);
    const [first] = await pages();
    expect(first!.props.source.html).toContain('autoplay');
    // The first page reports that it plays. Pressing play on the second then has to take
    // `autoplay` out of the first one's HTML, or it would start again when reloaded.
    await fireEvent(first!, 'message', { nativeEvent: { data: 'PLAYING' } });
    await fireEvent.press(screen.getByRole('button', { name: 'Play' }));
    expect((await pages())[0]!.props.source.html).not.toContain('autoplay');
  });

  test('that was downloaded plays in a row of the app’s own', async () => {
    // Kept so that the real lookup can be put back once the sound is on screen.
    const { findLocalAsset } = getFeatureParts();
    installFeatureParts({ ...getFeatureParts(), findLocalAsset: async () => 'file:///rain.mp3' });
    Object.assign(getExternalCodeSetup().sqliteApi, { enabled: true });
    await showBlocks(app.store, [audio('rain', { caption: 'Rain' })]);
    const sound = await screen.findByTestId('video');
    installFeatureParts({ ...getFeatureParts(), findLocalAsset });

    // The length is known only after loading, so the event is sent by hand; 45 seconds must become
    // the slider's maximum.
    await act(async () => sound.props.onLoad({ duration: 45 }));
    expect(screen.getByRole('adjustable').props['aria-valuemax']).toBe(45);
    await fireEvent.press(screen.getByRole('button', { name: 'Play' }));
    expect(screen.getByRole('button', { name: 'Pause' })).toBeTruthy();
    expect(screen.queryByText('Rain')).toBeNull();
  });
});
