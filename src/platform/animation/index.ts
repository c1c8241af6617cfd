/** Whether React Native's `Animated` can run apart from the app's own code. */
export const hasNativeDriver: boolean = true;
