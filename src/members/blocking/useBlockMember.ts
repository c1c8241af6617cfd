/*
 * Holds the state of the block question and sends the request once it is confirmed. Opening the
 * modal sends nothing; `onOk` does, and success closes the modal, clears the old list and opens
 * the screen of blocked members. A refusal leaves the modal open with the error in it.
 */
import { useNavigation } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import type { Id } from '@/lib/id';
import { openScreen } from '@/navigation';
import { ActionTypes } from '@/store/actionTypes';
import { getPlatformSettings } from '@/store/config';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useRequest } from '@/store/react/useRequest';
import { userProfileActions } from '../tabs/actions';
import { blockingActions } from './actions';
import type { BlockMemberModalProps } from './components/BlockMemberModal';

/** The way from "Block" through the question to the list of blocked members. `sheet` goes to `BlockMemberModal`. */
export const useBlockMember = (memberId: Id, onBlocked?: () => unknown) => {
  const navigation = useNavigation();
  const { blockUser } = useActions(blockingActions);
  const { userProfileTabClear } = useActions(userProfileActions);
  const loggedUser = useAppSelector(({ user }) => user.userObject);
  const [blockModal, setBlockModal] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const { send, isSending } = useRequest([ActionTypes.BLOCK_USER_SUCCESS], [ActionTypes.BLOCK_USER_FAILURE], {
    onSuccess: () => {
      setBlockModal(false);
      // Cleared before the screen opens, so that it doesn't start from a list without the new
      // block.
      if (loggedUser) userProfileTabClear(loggedUser, 'blocked_users');
      openScreen(navigation, 'BlockedUsers');
      onBlocked?.();
    },
    onRefusal: (refusal) => setError(refusal.error),
  });

  const sheet: BlockMemberModalProps = {
    open: blockModal,
    blocking: { loading: isSending, error },
    settings: useAppSelector(getPlatformSettings),
    // Only closes the modal; a request already sent goes on.
    hideModal: () => setBlockModal(false),
    onOk: () => {
      // Removes the last refusal, so that the next one counts as new.
      setError(null);
      send(() => blockUser({ item_id: memberId, type: 'user' }));
    },
  };
  // Keeps the same identity between renders, so it can be passed on as a prop or dependency.
  return { openBlockModal: useCallback(() => setBlockModal(true), []), sheet };
};
