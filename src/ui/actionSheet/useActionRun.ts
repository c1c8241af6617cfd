import { useState } from 'react';
import { useDispatch } from 'react-redux';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { ActionButtonSpec } from './actions';

/** Does what a button is for, and tells whether it still waits for the outcome. */
export const useActionRun = <Item>(button: ActionButtonSpec<Item>, item: Item, givenError?: unknown) => {
  const dispatch = useDispatch();
  const error = useAppSelector((state) => givenError ?? button.getError?.(state));
  const { label } = button;

  const [progress, setProgress] = useState({ isRunning: false, label, error });
  if (progress.label !== label || progress.error !== error) {
    // A new label tells that the item has changed, an error that it won't.
    const isOver = progress.label !== label || Boolean(error);
    setProgress({ isRunning: progress.isRunning && !isOver, label, error });
  }

  const run = (promptValue?: string) => {
    const action = button.doFunction?.(item, promptValue);
    if (button.useDispatch !== false) dispatch(action as Parameters<typeof dispatch>[0]);
    if (!button.isNavigation) setProgress((last) => ({ ...last, isRunning: true }));
  };
  return { run, isRunning: progress.isRunning };
};
