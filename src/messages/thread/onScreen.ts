import { CommonActions } from '@react-navigation/native';
import { isSameId, type Id } from '@/lib/id';
import type { NavigationService } from '@/navigation';
import { getAppState } from '@/platform/appState';
import type { RootState } from '@/store/state';
import { CONVERSATION_ROUTE } from '../threads';

export const isOnScreen = ({ thread }: RootState, threadId: Id, navigationService: NavigationService) =>
  isSameId(thread.currentId, threadId) && navigationService.getCurrentRoute()?.name === CONVERSATION_ROUTE;

/** The screen stays open while the phone lies in a pocket. */
export const isSeen = (...thread: Parameters<typeof isOnScreen>) => getAppState() === 'active' && isOnScreen(...thread);

/** Steps back if the member is looking at that thread, and says whether they were. */
export function leaveIfOnScreen(state: RootState, threadId: Id, navigationService: NavigationService) {
  const isShown = isOnScreen(state, threadId, navigationService);
  if (isShown) navigationService.dispatch(CommonActions.goBack());
  return isShown;
}
