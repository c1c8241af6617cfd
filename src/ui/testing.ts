import { act } from '@testing-library/react-native';

/** Lets time pass for a test with fake timers. */
export const wait = (ms: number) => act(async () => jest.advanceTimersByTime(ms));
