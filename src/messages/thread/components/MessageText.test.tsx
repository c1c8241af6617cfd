/*
 * Renders one message twice in the same store, first as live and then as saved, and checks that a
 * web view takes the place of the clip's quotation only the second time, while the paragraphs
 * around it stay text.
 */
import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { MessageText } from './MessageText';

const app = setUpApp();

test('only the quotation of a clip becomes a page, once the site has filtered the message', async () => {
  await app.launch();
  // The single-quoted value holds a double quote and a tag. In the page it must come out escaped
  // between double quotes, or it would end its attribute early.
  const clip = `class="tiktok-embed" cite="https://www.tiktok.com/@a/video/1" data-video-id='1"><b>' onclick="x()"`;
  const message = `<p>Look!</p><blockquote ${clip}>clip<script>x()</script></blockquote><script>x()</script><p>Nice?</p>`;
  const text = (isLiveMessage: boolean) => (
    <Provider store={app.store}>
      <MessageText
        message={{ message, isLiveMessage }}
        {...{ size: 500, referer: '', computedWidth: 300, attemptDeepLink: () => () => true }}
      />
    </Provider>
  );
  await render(text(true));
  await screen.findByText(/clip/);
  expect(screen.queryByTestId('web-view')).toBeNull();
  await screen.rerender(text(false));
  const { html } = (await screen.findByTestId('web-view')).props.source;
  expect(html).toContain('cite="https://www.tiktok.com/@a/video/1" data-video-id="1&quot;&gt;&lt;b&gt;"');
  // x() stands in the onclick, in the script inside the quotation and in the one after it, so one
  // pattern covers all three.
  expect(html).not.toMatch(/x\(\)|Look|Nice|clip/);
  expect(screen.getByText('Look!')).toBeOnTheScreen();
  expect(screen.getByText('Nice?')).toBeOnTheScreen();
});
