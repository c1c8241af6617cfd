import type { ViewProps } from 'react-native';
import { gradientIn, GradientView } from '@/ui/widgets/GradientView';

export const isGradient = (text?: string): text is string => gradientIn(text) !== undefined;

/** A block's outer view, on its gradient if it has one. */
export const BlockFrame = ({ gradient, ...view }: ViewProps & { gradient?: string }) => (
  <GradientView showGradient={isGradient(gradient)} gradientString={gradient} {...view} />
);
