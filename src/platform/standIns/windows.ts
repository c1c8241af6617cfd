import type { ReactNode } from 'react';
import { makeShownList } from './shownList';

/** Whole screens that a facility brings along, drawn by themselves over the app. */
export const windows = makeShownList<{ content: ReactNode }>();
