/*
 * Plays a 12-second film through made-up events and reports how often the player rendered and how
 * many watched reports it sent. Renders are counted by the distinct `onProgress` callbacks seen on
 * the video.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { tell } from '@/app/testing/bench';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { DirectVideoPlayer } from './DirectVideoPlayer';

test('a film from start to end', async () => {
  const trackProgress = jest.fn();
  await render(
    <Provider store={legacy_createStore(() => ({ media: {} }))}>
      <DirectVideoPlayer video_url="https://a.example/a.mp4" goBack={() => {}} trackProgress={trackProgress} />
    </Provider>,
  );
  const video = screen.getByTestId('video');
  await fireEvent(video, 'load', { duration: 12 });
  // Each render of the player gives the video new callbacks.
  const callbacks = new Set([video.props.onProgress]);
  // Counting whole tenths keeps the times exact at the end: 121 events, from 0 to 12.
  for (let tenths = 0; tenths <= 120; tenths++) {
    await fireEvent(video, 'progress', { currentTime: tenths / 10, duration: 12 });
    callbacks.add(video.props.onProgress);
  }
  // Elapsed and total time both read 00:12, which shows that the progress events reached the
  // controls.
  expect(screen.getAllByText('00:12')).toHaveLength(2);
  // One is taken off for the callback that was already there before the first progress event.
  tell('renders of the player for 121 progress events', callbacks.size - 1, 0, '');
  await fireEvent(video, 'end');
  tell('watched reports', trackProgress.mock.calls.length, 11, '');
  expect(trackProgress.mock.calls.length).toBeGreaterThanOrEqual(10);
});
