import { LayoutAnimation } from 'react-native';

/** Lets the next change of layout fade instead of jump. */
export const defaultLayoutAnimation = (duration = 300): void =>
  LayoutAnimation.configureNext(LayoutAnimation.create(duration, 'easeOut', 'opacity'));
