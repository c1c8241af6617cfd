import type { ComponentRef } from 'react';
import type { View } from 'react-native';
import { onBackPress } from '../backButton';

/** Lets the back button close what lies over the screen. Returns what ends it. */
export const holdWindow = (_window: ComponentRef<typeof View> | null, close: () => void): (() => void) =>
  onBackPress(() => {
    close();
    return true;
  });
