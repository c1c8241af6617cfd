/*
 * Checks that content with a script lands in a web view whose base address belongs to another
 * site, while the page itself names the site as the base of its relative addresses.
 */
import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { isSameSite } from '@/lib/urls';
import { getReferer } from '@/store/config';
import { ActivityContent } from './ActivityContent';

const app = setUpApp();

test("a post's script runs apart from the site's cookies, and its addresses still lead to the site", async () => {
  await app.launch();
  const links = { attemptDeepLink: () => () => true, onShouldStartLoadWithRequest: () => true };
  await render(
    <Provider store={app.store}>
      <ActivityContent itemContent="<script>x()</script>" computedWidth={300} {...links} />
    </Provider>,
  );
  // Waits for the web view, which appears only if the script was noticed.
  const { html, baseUrl } = (await screen.findByTestId('web-view')).props.source;
  expect(isSameSite(baseUrl, getReferer())).toBe(false);
  expect(html).toContain(`<base href="${getReferer()}">`);
});
