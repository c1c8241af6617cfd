import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { Id } from '@/lib/id';
import { openScreen } from '@/navigation';
import { getPlatformSettings } from '@/store/config';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { userProfileActions } from '../tabs/actions';
import { blockingActions } from './actions';
import type { BlockMemberModalProps } from './components/BlockMemberModal';

/** The way from "Block" through the question to the list of blocked members. `sheet` goes to `BlockMemberModal`. */
export const useBlockMember = (memberId: Id) => {
  const navigation = useNavigation();
  const { blockUser } = useActions(blockingActions);
  const { userProfileTabClear } = useActions(userProfileActions);
  const blocking = useAppSelector((state) => state.blockUser.blocking);
  const loggedUser = useAppSelector(({ user }) => user.userObject);
  const [blockModal, setBlockModal] = useState(false);
  const [seen, setSeen] = useState(blocking);
  if (seen !== blocking) {
    setSeen(blocking);
    if (blocking.success) setBlockModal(false);
  }

  // All profiles in the stack see the same request; only the one that sent it goes on.
  const hasAsked = useRef(false);
  const finish = useEffectEvent(() => {
    if (!hasAsked.current || blocking.loading) return;
    hasAsked.current = false;
    if (!blocking.success) return;
    if (loggedUser) userProfileTabClear(loggedUser, 'blocked_users');
    openScreen(navigation, 'BlockedUsers');
  });
  useEffect(() => finish(), [blocking]);

  const sheet: BlockMemberModalProps = {
    open: blockModal,
    blocking,
    settings: useAppSelector(getPlatformSettings),
    hideModal: () => setBlockModal(false),
    onOk: () => {
      if (hasAsked.current) return;
      hasAsked.current = true;
      blockUser({ item_id: memberId, type: 'user' });
    },
  };
  return { openBlockModal: useCallback(() => setBlockModal(true), []), sheet };
};
