import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useStore } from 'react-redux';
import type { RootState } from '@/store/state';
import { socialLoginExit } from './actions';

/** Whoever goes to another screen has given a social login up, and may try another way in. */
export const useExitOnLeaving = () => {
  const store = useStore<RootState>();
  useFocusEffect(
    useCallback(
      () => () => {
        if (store.getState().auth.isFetching) store.dispatch(socialLoginExit());
      },
      [store],
    ),
  );
};
