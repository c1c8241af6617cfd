/*
 * Draws pictures inside a store with a signed-in session, and reads from the tree which addresses
 * and headers reach the phone. Load and error events are fired by hand, since nothing is
 * downloaded here, and the tests then check what is drawn next or which size is known. Sandbox
 * headers and feature parts are shared by all tests, so whatever a test sets there is replaced
 * again afterwards.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { getExternalCodeSetup } from '@/hooks';
import * as images from '@/platform/images';
import { isIos } from '@/platform/os';
import { changeNetworkStatus, network } from '@/store/slices/network';
import { Icon } from '../icons';
import { getFeatureParts, installFeatureParts } from '../featureParts';
import { AppImage, Avatar, ProgressiveImage, useImageSize } from '.';
import { AutoSizeImage } from '../widgets/AutoSizeImage';
import { SvgText } from './RemoteSvg';
import { noteImageSize } from './useImageSize';

const site = 'https://site.example';
/**
 * The address and token are the same after each action; only the network slice reacts, which the
 * test of a returning network needs.
 */
const store = legacy_createStore((state: { network?: { online: boolean } } = {}, action) => ({
  config: { server_url: site },
  auth: { token: 'secret' },
  network: network(state.network, action),
}));
const draw = (image: ReactNode) => render(<Provider store={store}>{image}</Provider>);
const tree = () => JSON.stringify(screen.toJSON());

const setSandbox = (headers: Record<string, string>) =>
  getExternalCodeSetup().appInitialisationApi.setSandboxSessionHeaders(headers);
// The headers are set for the whole app, so without this the later tests would find "sandbox"
// among theirs.
afterEach(() => setSandbox({}));

/** The sources of the drawn pictures, as the phone gets them. */
const sources = () =>
  [...tree().matchAll(/\{"uri":"[^{}]*(?:\{[^{}]*\}[^{}]*)?\}/g)].map(([source]) => {
    // The pattern allows one pair of braces inside the source, which is where the headers are, so
    // that each match is complete JSON. A source without headers gives a list of one, and a test
    // that expects such a list also proves that none were sent.
    const { uri, headers } = JSON.parse(source);
    return headers ? [uri, headers] : [uri];
  });

// Each row has a source and what must be sent for it. A slash at the end goes, "http:" and "//"
// become "https:", and a token of the source's own replaces that of the session. Another host gets
// no headers, not even with the site's address in its query. Nor does the REST address, although
// it is on the site's host.
test.each([
  [{ uri: `${site}/a.png/` }, [`${site}/a.png`, { accessToken: 'secret', sandbox: 'box' }]],
  [
    { uri: `${site}/a.png`, headers: { accessToken: 'own' } },
    [`${site}/a.png`, { accessToken: 'own', sandbox: 'box' }],
  ],
  [{ uri: 'https://else.example/a.png' }, ['https://else.example/a.png']],
  // Old posts name what phones no longer load.
  [{ uri: 'http://site.example/a.png' }, [`${site}/a.png`, { accessToken: 'secret', sandbox: 'box' }]],
  [{ uri: 'http://else.example/a.png' }, ['https://else.example/a.png']],
  // So default avatars come on many sites.
  [{ uri: '//site.example/a.png' }, [`${site}/a.png`, { accessToken: 'secret', sandbox: 'box' }]],
  [{ uri: '//else.example/a.png' }, ['https://else.example/a.png']],
  [{ uri: `${site}/wp-json/wp/v2/posts/7?_method=DELETE` }, [`${site}/wp-json/wp/v2/posts/7?_method=DELETE`]],
  [{ uri: `https://else.example/?from=${site}` }, [`https://else.example/?from=${site}`]],
])('%j tells only the site who asks, and only for what it shows', async (source, sent) => {
  // Has to come before drawing, because the headers are worked out during the render and then
  // kept.
  setSandbox({ sandbox: 'box' });
  await draw(<AppImage source={source} />);
  expect(sources()).toEqual([sent]);
});

test('a source that is no address draws nothing', async () => {
  // The number 5 stands for bad data: an address that isn't text is treated like an empty one.
  await draw([undefined, { uri: '' }, { uri: 5 as never }].map((source, at) => <AppImage key={at} source={source} />));
  expect(screen.toJSON()).toBeNull();
});

test('a drawing reaches the phone as one picture, whatever was written into it', async () => {
  // Holds what native drawing can't bear: an element that uses itself, a path that begins with a
  // line, and a size in "rem". The "é" tests the encoding.
  const use = '<svg viewBox="0 0 9 9"><g id="é"><use href="#é"/><path d="L1 1" stroke-width="2rem"/></g></svg>';
  const uri = 'https://else.example/a.svg';
  await draw([
    <AppImage key="1" source={{ uri }} svgProps={{ preserveAspectRatio: 'xMinYMax slice' }} />,
    <Icon key="2" icon={{ uri }} tintColor="red" />,
    <SvgText key="3" svg={use} size={9} fill="red" />,
  ]);
  // The native views of react-native-svg have names that begin with "RNSVG".
  expect(tree()).not.toContain('RNSVG');
  // "slice" becomes "cover", "xMin" becomes 0% from the left and "YMax" 100% from the top.
  expect(tree()).toMatch(/"contentFit":"cover","contentPosition":{"left":"0%","top":"100%"}/);
  const addresses = sources().map(([address]) => address);
  expect(addresses.slice(0, 2)).toEqual([uri, uri]);
  // The third address is a data URI, with the drawing in base64 after the comma. The namespace was
  // added, and "é", code point 233, became "&#233;", since `btoa` can't take every character.
  expect(atob(addresses[2].split(',')[1])).toMatch(/^<svg xmlns="[^"]*" viewBox="0 0 9 9"><g id="&#233;">/);
});

// The three rows are the three ways in which `AppImage` draws: the cached image, a view around a
// drawing, and React Native's own image after a failure.
test.each([
  ['a photo', 'a.png', {}],
  ['a drawing', 'a.svg', {}],
  ['a photo that has failed', 'a.png', { fails: true }],
])('%s keeps its description, and without one it is silent', async (_, file, { fails }: { fails?: boolean }) => {
  const picture = (alt?: string) => <AppImage source={{ uri: `https://else.example/${file}` }} alt={alt} testID="it" />;
  await draw(picture('A jar'));
  // The error makes `AppImage` change to another component, which must take over the description.
  if (fails) await fireEvent(screen.getByTestId('it'), 'error', { nativeEvent: {} });
  const { accessible } = screen.getByLabelText('A jar').props;
  // VoiceOver passes over all that is no element. On Android an element is missing in the name of the link around it.
  expect(accessible ?? false).toBe(isIos);
  await draw(picture());
  expect(tree()).not.toMatch(/"accessible":true|"accessibilityLabel":"/);
});

test('a drawing that the phone can’t measure gets its own size once it is drawn', async () => {
  // With no measurement to go by, the size can only come from the load event below.
  jest.spyOn(images, 'measureImage').mockResolvedValue(undefined as never);
  await draw(<AutoSizeImage url={`${site}/logo.svg`} alt="Logo" />);
  const logo = await screen.findByLabelText('Logo');
  // The description is on the outer element and the picture is its child, so the event has to go
  // to the child.
  const [picture] = logo.children;
  await fireEvent(picture as typeof logo, 'load', { nativeEvent: { source: { width: 80, height: 40 } } });
  // 80 / 40 gives the ratio of 2.
  expect(logo).toHaveStyle({ width: 80, aspectRatio: 2 });
});

test('a downloaded copy takes the place of its own address only', async () => {
  installFeatureParts({
    ...getFeatureParts(),
    findLocalAsset: async (url) => (url.endsWith('a.png') ? 'file:///documents/a.png' : undefined),
  });
  await draw(<AppImage source={{ uri: `${site}/a.png` }} />);
  // The copy is looked up asynchronously; the empty `act` lets the promise settle and the picture
  // be drawn again.
  await act(async () => {});
  // A local file is asked for without any headers.
  expect(sources()).toEqual([['file:///documents/a.png']]);
  // Drawn in the same place, so the component keeps its state, and the copy of the first address
  // must not be shown for the second.
  await screen.rerender(
    <Provider store={store}>
      <AppImage source={{ uri: `${site}/b.png` }} />
    </Provider>,
  );
  await act(async () => {});
  expect(sources()[0]?.[0]).toBe(`${site}/b.png`);
  // Leaves the later tests a lookup that finds nothing.
  installFeatureParts({ ...getFeatureParts(), findLocalAsset: async () => undefined });
});

test('a row that shows another picture forgets that the last one failed', async () => {
  // The type of the outermost element tells the cached image from the plain one without naming
  // either.
  const kind = () => (screen.toJSON() as { type: string }).type;
  const row = (uri: string) => (
    <Provider store={store}>
      <AppImage source={{ uri }} testID="picture" />
    </Provider>
  );
  await render(row(`${site}/a.png`));
  const cached = kind();
  await fireEvent(screen.getByTestId('picture'), 'error', { nativeEvent: {} });
  expect(kind()).not.toBe(cached);
  // The failure was stored with the address of "a.png". As the component now shows "b.png", the
  // two no longer match and the cached image is back.
  await screen.rerender(row(`${site}/b.png`));
  expect(kind()).toBe(cached);
});

test('a picture that failed without a network is loaded once that is back', async () => {
  const kind = () => (screen.toJSON() as { type: string }).type;
  await draw(<AppImage source={{ uri: `${site}/a.png` }} testID="picture" />);
  const cached = kind();
  // The network goes first, so that the plain image is mounted while offline and can notice the
  // return.
  await act(async () => void store.dispatch(changeNetworkStatus(false)));
  await fireEvent(screen.getByTestId('picture'), 'error', { nativeEvent: {} });
  expect(kind()).not.toBe(cached);
  await act(async () => void store.dispatch(changeNetworkStatus(true)));
  expect(kind()).toBe(cached);
});

test('a photo far up in a list has its size at once, though many faces and thumbnails were drawn since', async () => {
  // Shows the size as text on its first render, without any load event of its own.
  const Size = () => <Text>{JSON.stringify(useImageSize(`${site}/photo.png`))}</Text>;
  await draw(<AppImage source={{ uri: `${site}/photo.png` }} testID="picture" />);
  const size = { width: 300, height: 200 };
  await fireEvent(screen.getByTestId('picture'), 'load', { nativeEvent: { source: size } });
  // All of these are newer than the photo, so dropping the oldest sizes first would lose the one
  // that is asked for below.
  for (let face = 0; face < 1000; face++) noteImageSize(`${site}/face-${face}.png`, { width: 50, height: 50 });
  await draw(<Size />);
  expect(screen.getByText(JSON.stringify(size))).toBeOnTheScreen();
});

test('a picture over its thumbnail sends the token once', async () => {
  await draw(<ProgressiveImage source={{ uri: `${site}/a.png` }} thumbnailSource={{ uri: `${site}/a-small.png` }} />);
  // The thumbnail comes first because it lies beneath. Each address appears once, with the token
  // in its headers.
  expect(sources()).toEqual([
    [`${site}/a-small.png`, { accessToken: 'secret' }],
    [`${site}/a.png`, { accessToken: 'secret' }],
  ]);
});

test('faces come from the member, the site’s services or the app', async () => {
  await draw(<Avatar source={{ uri: 'https://gravatar.example/1?s=96#038;d=mm#038;r=g' }} />);
  // The address contains "gravatar", so each "#038;" is removed, and as it is on another host no
  // token goes along.
  expect(sources()).toEqual([['https://gravatar.example/1?s=96d=mmr=g']]);
  await draw(<Avatar source={{ uri: `${site}/mystery-man.png` }} />);
  // The placeholder is drawn as a glyph, so its address never reaches the tree.
  expect(tree()).not.toContain('mystery-man');
});

test('the dot of a member who is online is heard', async () => {
  const parts = getFeatureParts();
  // Only member 2 is online, so of the two avatars just one may have the spoken label.
  installFeatureParts({ ...parts, getUserOnlineStatus: (_, id) => id === 2 });
  await draw([1, 2].map((id) => <Avatar key={id} source={{ uri: `${site}/${id}.png` }} onlineStatusId={id} />));
  expect(screen.getAllByLabelText('Online')).toHaveLength(1);
  installFeatureParts(parts);
});
