import { useScreenReaderRuns } from '@/platform/screenReader';

/** Tools that test the app look for a control by its name. People with a screen reader hear what stands on it. */
export function useToolName(name: string, text: string) {
  const isHeard = useScreenReaderRuns();
  return { testID: name, accessibilityLabel: isHeard ? text : name };
}
