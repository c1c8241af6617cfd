import type { Phone } from './phone.ts';

interface Navigator {
  getRootState: () => object;
  getCurrentRoute: () => { name: string } | undefined;
  navigate: (name: string, params?: object) => void;
  resetRoot: (state: object) => void;
}
interface Fiber {
  memoizedProps?: { value?: Partial<Navigator> };
  return: Fiber | null;
}

/** The app has no door for tests: its navigator is taken from React's own records of the views. */
export function findNavigator({ views }: Phone) {
  for (const { instance } of views.all().reverse()) {
    for (let fiber = instance as Fiber | null; fiber; fiber = fiber.return) {
      const value = fiber.memoizedProps?.value;
      if (value?.getRootState) return value as Navigator;
    }
  }
  throw new Error('There is no navigator on the screen.');
}
