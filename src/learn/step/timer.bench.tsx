/*
 * Measures what an open lesson costs while its timer runs. It opens the app, logs in and goes to a
 * lesson, then reports through `tell` how often the screen was drawn during two ticks and how many
 * requests went out.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { tell } from '@/app/testing/bench';
import { openApp } from '@/app/testing/openApp';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';

const app = setUpApp();

test('a lesson opens with one request of each kind, and its timer redraws only itself', async () => {
  // Every draw of the screen passes the action bar through this filter.
  const drawn = jest.fn((bar) => bar);
  getExternalCodeSetup().lessonSingleScreenApi.setTransformLessonActionButtons(drawn);
  const { store, close } = await openApp(app.site);
  app.store = store;
  await app.logIn();
  await waitFor(() => screen.getAllByLabelText('Forums'));
  await act(async () => getNavigationService().navigate('LessonSingleScreen', { courseId: 3007, lessonId: 4027 }));
  await screen.findByText('00:00:02');
  // Drops the draws made while opening, so the count spans just the ticks from 00:00:02 to
  // 00:00:04.
  drawn.mockClear();
  await screen.findByText('00:00:04');
  tell('Draws of a lesson during two ticks of its timer', drawn.mock.calls.length, 0, '');
  // Unlike the draws, the requests are counted from the start, opening included.
  for (const path of ['lessons/:id', 'topics']) {
    tell(`Requests for ${path}`, app.site.sent(`GET tessarine-app/learndash/v1/${path}`).length, 1, '');
  }
  await close();
});
