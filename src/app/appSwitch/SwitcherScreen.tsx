import type { useAppSwitch } from './useAppSwitch';

export const SwitcherScreen = (_choice: ReturnType<typeof useAppSwitch>) => null;
