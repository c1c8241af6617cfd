import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { MessageText } from './MessageText';

const app = setUpApp();

test('a message becomes a page with scripts only once the site has filtered it', async () => {
  await app.launch();
  const message = '<blockquote class="tiktok-embed">clip</blockquote><script>x()</script>';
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
  await screen.findByTestId('web-view');
});
