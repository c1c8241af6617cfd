import { CommonActions } from '@react-navigation/native';
import { isSameId, type Id } from '@/lib/id';
import type { NavigationService } from '@/navigation';
import type { RootState } from '@/store/state';
import { CONVERSATION_ROUTE } from '../threads';

export const isOnScreen = ({ thread }: RootState, threadId: Id, navigationService: NavigationService) =>
  isSameId(thread.currentId, threadId) && navigationService.getCurrentRoute()?.name === CONVERSATION_ROUTE;

/** Steps back if the member is looking at that thread, and says whether they were. */
export function leaveIfOnScreen(state: RootState, threadId: Id, navigationService: NavigationService) {
  const isShown = isOnScreen(state, threadId, navigationService);
  if (isShown) navigationService.dispatch(CommonActions.goBack());
  return isShown;
}
