import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useStore } from 'react-redux';
import type { RootState } from '@/store/state';
import { socialLoginExit } from './actions';

/** Whoever goes to another screen has given a social login or a sign-up up, and may try another way in. */
export const useExitOnLeaving = () => {
  const store = useStore<RootState>();
  useFocusEffect(
    useCallback(
      () => () => {
        const { auth, signup } = store.getState();
        if (auth.isFetching || signup.isFetching) store.dispatch(socialLoginExit());
      },
      [store],
    ),
  );
};
