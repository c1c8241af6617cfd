import { View, type ViewProps } from 'react-native';

interface Props extends ViewProps {
  showGradient?: boolean;
  /** As the site writes it in CSS. */
  gradientString?: string;
}

const gradient = /(?:linear|radial)-gradient\(.*\)/s;

/** Children on a gradient of the site's. Whoever has no gradient says so; any other text draws nothing. */
export const GradientView = ({ showGradient = true, gradientString = '', style, ...view }: Props) => {
  if (!showGradient) return <View style={style} {...view} />;
  const [backgroundImage] = gradient.exec(gradientString) ?? [];
  return backgroundImage ? <View style={[style, { backgroundImage }]} {...view} /> : null;
};
