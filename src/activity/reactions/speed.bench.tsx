/*
 * Measures whether sliding a finger over the open picker redraws the rows of a list. It draws
 * twenty footers under a Profiler, opens a picker of its own for one of them, and feeds move
 * events straight into the pan handlers. The count must be 0, since a row follows the picker's
 * state but not its current index.
 */
import { NavigationContainer } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react-native';
import { Profiler } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { ActivityFooter } from './components/ActivityFooter';
import { createPicker, ReactionContext, ReactionState } from './picker/context';

const app = setUpApp();

const rights = { can_favorite: true, can_comment: true, is_comment_closed: false, isFavorite: false };
const counts = { commentCount: 0, favoriteCount: 0, reactedCounts: [], reactedNames: '', reactionId: 0 };

test('a slide across the picker redraws no row', async () => {
  await app.launch();
  await app.start();
  await app.logIn();
  const picker = createPicker([{ id: 1 }, { id: 2 }, { id: 3 }, { id: 4 }], () => {});
  const onRender = jest.fn();
  await render(
    <Provider store={app.store}>
      <NavigationContainer>
        <ReactionContext value={picker}>
          <Profiler id="rows" onRender={onRender}>
            {Array.from({ length: 20 }, (_, id) => (
              <ActivityFooter key={id} item={{ id, ...rights, ...counts }} />
            ))}
          </Profiler>
        </ReactionContext>
      </NavigationContainer>
    </Provider>,
  );
  const slideTo = (pageX: number) => {
    // PanResponder skips a move whose time stamp it has already seen, so pageX doubles as a time
    // that differs for each step.
    const touchHistory = { touchBank: [], numberActiveTouches: 0, mostRecentTimeStamp: pageX };
    const event = { nativeEvent: { pageX, pageY: 380 }, touchHistory } as unknown as GestureResponderEvent;
    return act(async () => picker.panResponder.panHandlers.onResponderMove?.(event));
  };
  await act(async () =>
    picker.setReactionState({ x: 20, y: 400 }, { id: 3, component: 'activity' }, ReactionState.SHOWEN),
  );
  // The first move turns SHOWEN into INSIDE, which the open row does follow, so it is made before
  // the counter is cleared.
  await slideTo(21);
  expect(screen.getAllByText('Slide finger across')).toHaveLength(1);
  onRender.mockClear();

  // From 22 to 218 the finger crosses all four cells: (218 - 20) / 50 rounds down to 3, the index
  // expected at the end.
  for (let pageX = 22; pageX < 220; pageX += 2) await slideTo(pageX);
  process.stdout.write(
    `Redraws of rows for a slide across four reactions: ${onRender.mock.calls.length} (at most 0)\n`,
  );
  expect([picker.get().current, onRender.mock.calls.length]).toEqual([3, 0]);
});
