import type { ViewProps } from 'react-native';
import { GradientView } from '@/ui/widgets/GradientView';

export const isGradient = (text?: string): text is string => /(linear|radial)-gradient\(.*\)/s.test(text ?? '');

/** A block's outer view, on its gradient if it has one. */
export const BlockFrame = ({ gradient, ...view }: ViewProps & { gradient?: string }) => (
  <GradientView showGradient={isGradient(gradient)} gradientString={gradient} {...view} />
);
