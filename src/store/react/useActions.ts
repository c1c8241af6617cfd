/*
 * Binds once per `creators` object: one built during render is bound anew each time, so pass a
 * constant one.
 */
import { useMemo } from 'react';
import { useDispatch } from 'react-redux';
import { bindActionCreators, type ActionCreatorsMapObject } from 'redux';

/** Binds action creators to the store's dispatch. */
export const useActions = <Creators extends ActionCreatorsMapObject>(creators: Creators): Creators => {
  const dispatch = useDispatch();
  return useMemo(() => bindActionCreators(creators, dispatch), [creators, dispatch]);
};
