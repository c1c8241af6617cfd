import { View, type ViewProps } from 'react-native';

interface Props extends ViewProps {
  showGradient?: boolean;
  /** As the site writes it in CSS. */
  gradientString?: string;
}

export function gradientIn(css = ''): string | undefined {
  const start = css.search(/(?:linear|radial)-gradient\(/);
  const end = css.lastIndexOf(')') + 1;
  return start >= 0 && end > start ? css.slice(start, end) : undefined;
}

/** Children on a gradient of the site's. Whoever has no gradient says so; any other text draws nothing. */
export const GradientView = ({ showGradient = true, gradientString = '', style, ...view }: Props) => {
  if (!showGradient) return <View style={style} {...view} />;
  const backgroundImage = gradientIn(gradientString);
  return backgroundImage ? <View style={[style, { backgroundImage }]} {...view} /> : null;
};
