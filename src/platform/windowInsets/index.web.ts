/*
 * Takes the insets measured at the start and stores nothing.
 */
import { initialWindowMetrics } from 'react-native-safe-area-context';

export const windowInsets = initialWindowMetrics?.insets;
