/*
 * Renders a text with an "http:" frame in the launched app and checks which address the web view
 * is given.
 */
import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { configChanged } from '@/store/config';
import { HtmlRenderer } from '../HtmlRenderer';
import { iframeRender } from './iframe';

const app = setUpApp();

test('a frame that an old text names by "http:" loads on a secure site', async () => {
  await app.launch();
  // Has to precede the render, so that the secure server_url is in the store when the frame's
  // address is worked out.
  app.store.dispatch(configChanged({ ...app.store.getState().config, server_url: 'https://site.example' }));
  const html = '<iframe src="http://maps.example/garden"></iframe>';
  await render(
    <Provider store={app.store}>
      <HtmlRenderer source={{ html }} allowedAllTags renderers={{ iframe: iframeRender() }} />
    </Provider>,
  );
  expect((await screen.findByTestId('web-view')).props.source.uri).toBe('https://maps.example/garden');
});
