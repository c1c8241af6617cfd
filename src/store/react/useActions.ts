import { useMemo } from 'react';
import { useDispatch } from 'react-redux';
import { bindActionCreators, type ActionCreatorsMapObject } from 'redux';

/** The same action creators, which now also dispatch what they make. */
export const useActions = <Creators extends ActionCreatorsMapObject>(creators: Creators): Creators => {
  const dispatch = useDispatch();
  return useMemo(() => bindActionCreators(creators, dispatch), [creators, dispatch]);
};
