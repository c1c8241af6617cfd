/*
 * Sends each offered label back as the event's name and checks that two actions with one label
 * each run their own press.
 */
import type { AccessibilityActionEvent } from 'react-native';
import { readerActions } from './readerActions';

test('of two actions with one name, each can be chosen', () => {
  const chosen: string[] = [];
  const { accessibilityActions, onAccessibilityAction } = readerActions([
    { label: 'Old oak', onPress: () => chosen.push('badge') },
    { label: 'Old oak', onPress: () => chosen.push('rank') },
  ]);
  // The second "Old oak" is offered as "Old oak (2)", so the lookup by name can't stop at the
  // first.
  for (const { label: actionName } of accessibilityActions)
    onAccessibilityAction({ nativeEvent: { actionName } } as AccessibilityActionEvent);
  expect(chosen).toEqual(['badge', 'rank']);
});
