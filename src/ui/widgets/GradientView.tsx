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

const NO_COLOR = /^\s*(to |at |circle|ellipse|closest|farthest|[-+.\d])/i;

/** Android ends the app over a gradient of a single colour. */
const hasSingleColor = (css: string) =>
  css
    .split('-gradient(')
    .slice(1)
    .map((gradient) =>
      gradient
        .replace(/\([^()]*\)/g, '')
        .split(')')[0]!
        .split(','),
    )
    .some((parts) => parts.filter((part) => !NO_COLOR.test(part)).length < 2);

/** Children on a gradient of the site's. Whoever has no gradient says so; any other text draws nothing. */
export const GradientView = ({ showGradient = true, gradientString = '', style, ...view }: Props) => {
  if (!showGradient) return <View style={style} {...view} />;
  const backgroundImage = gradientIn(gradientString);
  if (!backgroundImage) return null;
  return <View style={[style, !hasSingleColor(backgroundImage) && { backgroundImage }]} {...view} />;
};
