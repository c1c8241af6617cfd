import { useAppSelector } from './useAppSelector';

/** Whether the phone has a connection. */
export const useOnline = (): boolean => useAppSelector(({ network }) => network.online);
