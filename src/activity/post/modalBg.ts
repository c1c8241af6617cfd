import { createContext } from 'react';
import type { useModalBg } from '@/ui/modals';

/** Lets the post editor step back behind a sheet. Elsewhere it is empty. */
export const ActivityCreatePostModalBgContext = createContext<Partial<ReturnType<typeof useModalBg>>>({});
