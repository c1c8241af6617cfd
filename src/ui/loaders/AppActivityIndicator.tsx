/*
 * Shows that something is loading, with either the platform's large spinner or a pulsing
 * placeholder bar, as `showLegacyLoader` decides. Props not named here reach only the spinner. The
 * row version is a small spinner coloured by the theme.
 */
import { ActivityIndicator, type ActivityIndicatorProps, type DimensionValue } from 'react-native';
import { useTheme, type GlobalStyles, type ThemeColors } from '../theme';
import { LoadingPlaceholder, type LoadingPlaceholderProps, type PlaceholderType } from './LoadingPlaceholder';

interface Props extends ActivityIndicatorProps {
  colors?: ThemeColors;
  global?: GlobalStyles;
  navigation?: LoadingPlaceholderProps['navigation'];
  /** Off, a placeholder stands in the spinner's place. */
  showLegacyLoader?: boolean;
  type?: PlaceholderType;
  width?: DimensionValue;
}

/** The app's spinner. */
export const AppActivityIndicator = ({
  colors,
  global,
  navigation,
  showLegacyLoader = true,
  type = 'textLine',
  width = '50%',
  ...spinner
}: Props) => {
  const theme = useTheme();
  // The rest is spread last, so a caller's own `size` or `color` wins.
  if (showLegacyLoader)
    return <ActivityIndicator size="large" color={(colors ?? theme.colors).textIconColor} {...spinner} />;
  // The bar doesn't fall back on the theme: if one of these three is absent, nothing is drawn.
  if (!colors || !global || !navigation) return null;
  return <LoadingPlaceholder colors={colors} global={global} navigation={navigation} type={type} width={width} />;
};

/** A small one in the middle of a row, for what comes next. */
export const SpinnerRow = () => (
  <ActivityIndicator
    size="small"
    color={useTheme().colors.textIconColor}
    style={{ alignSelf: 'center', marginVertical: 20 }}
  />
);
