import { screen, waitFor } from '@testing-library/react-native';
import { makeAction } from '@/store/action';
import { setUpApp } from '../testing';
import { setUpOpening } from '../testing/openApp';

const app = setUpApp();
const open = setUpOpening(app);

test('an open app stays open when the site can’t be asked for its settings again', async () => {
  await open();
  app.site.fail('POST tessarine-app/v1/batch', { status: 500, message: 'The site is tired.' });
  app.store.dispatch(makeAction('HANDLE_REST_NO_ROUTE'));
  await waitFor(() => expect(app.store.getState().appInitialisation.error).toBe('The site is tired.'));
  expect(screen.getAllByLabelText('Forums')).not.toHaveLength(0);
  expect(screen.queryByText('Error Loading')).toBeNull();
});
