/*
 * Holds the first screen's code back with a promise, to show that `loadAhead` waits for it and
 * then loads once.
 */
import { render, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { lazyScreen } from './lazyScreen';
import type { ScreenInputs } from './screenOptions';

test('screens are loaded ahead only after the first one has opened', async () => {
  const loadLater = jest.fn(async () => ({ default: () => <Text>Later</Text> }));
  // Not awaited yet: it can't settle before some lazy screen has finished loading, and awaiting it
  // here would hang the test.
  const loading = lazyScreen(loadLater).loadAhead!();
  const firstCode = Promise.withResolvers<{ default: () => React.ReactNode }>();
  const First = lazyScreen(() => firstCode.promise);
  const navigation = { setOptions: () => {} } as unknown as ScreenInputs['navigation'];
  await render(<First navigation={navigation} route={{ key: 'first', name: 'first' }} />);
  expect(loadLater).not.toHaveBeenCalled();

  firstCode.resolve({ default: () => <Text>First</Text> });
  await waitFor(() => expect(screen.getByText('First')).toBeVisible());
  await loading;
  expect(loadLater).toHaveBeenCalledTimes(1);
});
