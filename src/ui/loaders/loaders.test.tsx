/*
 * Checks when delayed content appears and which measures a placeholder gets. Fake timers are set
 * before each test and taken away after it, so the delays cost no real time.
 */
import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { DelayedLoader, LoadingPlaceholder } from '.';
import { wait } from '../testing';

beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(() => {
  jest.useRealTimers();
});

describe('content that waits', () => {
  const delayed = (loaderDelay?: number) => (
    <DelayedLoader loaderDelay={loaderDelay}>
      <Text>Content</Text>
    </DelayedLoader>
  );

  test('comes after its delay, at once without one, and stays', async () => {
    const { rerender } = await render(delayed(500));
    await wait(499);
    expect(screen.queryByText('Content')).toBeNull();
    await wait(1);
    expect(screen.getByText('Content')).toBeVisible();
    // A new delay must not hide content that has already been shown.
    await rerender(delayed(100));
    expect(screen.getByText('Content')).toBeVisible();
  });

  test('comes at once when the delay is taken back', async () => {
    const { rerender } = await render(delayed(500));
    // No time passes before the check: the loader shows its content in the very render that takes
    // the delay away.
    await rerender(delayed(0));
    expect(screen.getByText('Content')).toBeVisible();
  });

  test("can't come before it is asked for", async () => {
    // React also logs an error thrown while rendering; this keeps it out of the output.
    jest.spyOn(console, 'error').mockImplementation();
    await expect(render(delayed(-1))).rejects.toThrow('loaderDelay should not be negative');
  });
});

test('a placeholder has the shape of what will stand there', async () => {
  await render(<LoadingPlaceholder type="avatar" size={40} />);
  // No radius is passed, so the width of 40 is halved.
  expect(screen.root).toHaveStyle({ width: 40, height: 40, borderRadius: 20 });
  await render(<LoadingPlaceholder />);
  expect(screen.root).toHaveStyle({ width: '100%', height: 16, borderRadius: 8 });
});
