/*
 * Shows the site's logo over the login form, unless custom code brings a component of its own.
 * `HookComponent` gets both candidates along with the same props, so a custom logo is handed the
 * built-in styles too.
 */
import {
  StyleSheet,
  View,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { AppImage } from '@/ui/images';

interface Props {
  hideLogo?: boolean;
  headerStyle?: StyleProp<ViewStyle>;
  logoStyle?: StyleProp<ImageStyle>;
  source?: ImageSourcePropType;
}

/**
 * `hideLogo` drops the wrapping view as well as the image, so the header's top margin of 45 goes
 * with it and leaves no gap.
 */
const BuiltInLogo = ({ hideLogo, headerStyle, logoStyle, source }: Props) =>
  hideLogo ? null : (
    <View style={headerStyle}>
      <AppImage source={source} resizeMode="contain" style={logoStyle} />
    </View>
  );

/** The site's own mark above the form. */
export const LoginLogo = (props: Pick<Props, 'hideLogo' | 'source'>) => (
  <HookComponent
    {...props}
    headerStyle={styles.header}
    logoStyle={styles.logo}
    Default={BuiltInLogo}
    Custom={getExternalCodeSetup().authApi.LoginLogo}
  />
);

const styles = StyleSheet.create({
  header: { alignItems: 'center', marginTop: 45 },
  logo: { width: 150, height: 100, marginBottom: 10 },
});
