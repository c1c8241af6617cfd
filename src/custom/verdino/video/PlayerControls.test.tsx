/*
 * Renders the player and its controls on fake timers and checks what a viewer would see. The first
 * test drives the controls alone through their own timer and touches; the second sends load,
 * progress and error events to the video and reads back the commands it was given.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { videoCommands } from '@/platform/video/index.fake';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { DirectVideoPlayer } from './DirectVideoPlayer';
import { PlayerControls } from './PlayerControls';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// The touch at 5 s hides the controls and the next shows them, yet they still go at 8 s, since
// touches leave the timer running. Once it has fired, nothing hides them, even after 60 s.
test('the controls hide by themselves once, 8 seconds after opening, whatever was touched', async () => {
  const pass = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * 1000));
  // The pattern ends in "controls" because the label changes between "Hide controls" and "Show
  // controls".
  const touch = () => fireEvent.press(screen.getByLabelText(/controls$/));
  await render(
    <PlayerControls ref={null} title="Film" isPlaying goBack={jest.fn()} handlePlay={jest.fn()} seek={jest.fn()} />,
  );
  await pass(5);
  await touch();
  expect(screen.queryByText('Film')).toBeNull();
  await touch();
  await pass(2.9);
  expect(screen.getByText('Film')).toBeTruthy();
  await pass(0.1);
  expect(screen.queryByText('Film')).toBeNull();
  await touch();
  await pass(60);
  expect(screen.getByText('Film')).toBeTruthy();
});

test('a film that a lost network stopped goes on from where it was', async () => {
  const film = () => screen.getByTestId('video');
  await render(
    <Provider store={legacy_createStore(() => ({ media: {} }))}>
      <DirectVideoPlayer video_url="https://a.example/a.m3u8" goBack={jest.fn()} trackProgress={jest.fn()} />
    </Provider>,
  );
  await fireEvent(film(), 'load', { duration: 600 });
  await fireEvent(film(), 'progress', { currentTime: 300, duration: 600 });
  await fireEvent(film(), 'error', 'No network');
  expect(screen.queryByTestId('video')).toBeNull();
  await fireEvent.press(screen.getByLabelText('Play'));
  await fireEvent(film(), 'load', { duration: 600 });
  expect([film().props.paused, videoCommands]).toEqual([false, ['seek 300']]);
});
