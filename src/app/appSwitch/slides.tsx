/*
 * Lays out the two introduction pages shown to somebody with no recent apps. Both exported slides
 * fill in one shared layout with their own texts, picture and colours, and pass the button press
 * up to the caller, which turns the page or starts the scan. The layout reads the safe area, so it
 * has to be rendered below a `SafeAreaProvider`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { shadeColor } from '@/lib/colors';
import { signatureFont } from '@/ui/theme/signatureFont';
import { TQ_DARK_COLOR, WHITE_COLOR } from '@/ui/theme';
import { BrandedApps, CodeOnComputer, LogoMark } from './artwork';
import { SignatureButton } from './SignatureButton';

interface SlideProps {
  title: string;
  description: string;
  buttonLabel: string;
  picture: ReactNode;
  /**
   * Position of the slide in the pager, counted from 0. It only chooses the highlighted dot, so it
   * must agree with the order in which the pager lists the slides.
   */
  page: 0 | 1;
  textColor: string;
  backgroundColor: string;
  onButtonPress: () => void;
}

/**
 * The insets are added to the page's own padding, so a top inset of 47 gives 69 and the background
 * colour still reaches the screen edge. The picture takes the height that the texts and the button
 * leave over. The dots derive from the text colour and stay visible on both backgrounds: the
 * current one gets 0x72 / 0xff, about 0.45, the other 0x27 / 0xff, about 0.15.
 */
const Slide = (props: SlideProps) => {
  const { title, description, buttonLabel, picture, page, textColor, backgroundColor, onButtonPress } = props;
  const { top, bottom } = useSafeAreaInsets();
  const color = { color: textColor };
  return (
    <View style={[styles.page, { backgroundColor, paddingTop: top + 22, paddingBottom: bottom + 16 }]}>
      <View style={styles.brand}>
        <LogoMark color={textColor} />
        <Text style={[styles.wordMark, color]}>App Preview</Text>
      </View>
      <View style={styles.picture}>{picture}</View>
      <Text role="heading" style={[styles.title, color]}>
        {title}
      </Text>
      <Text style={[styles.description, color]}>{description}</Text>
      <SignatureButton label={buttonLabel} onPress={onButtonPress} style={styles.button} labelStyle={styles.label} />
      <View style={styles.dots}>
        {[0, 1].map((dot) => (
          <View
            key={dot}
            style={[styles.dot, { backgroundColor: shadeColor(textColor, (dot === page ? 0x72 : 0x27) / 0xff) }]}
          />
        ))}
      </View>
    </View>
  );
};

interface Props {
  onButtonPress: () => void;
}

export const AppSwitchWelcomeSlide = ({ onButtonPress }: Props) => (
  <Slide
    page={0}
    title="See your app before it is published"
    description="Your site's app on this phone, in your own colours and with your own pictures."
    buttonLabel="Get Started"
    picture={<BrandedApps />}
    textColor={TQ_DARK_COLOR}
    backgroundColor={WHITE_COLOR}
    onButtonPress={onButtonPress}
  />
);

/**
 * Swaps the text and background colours of the welcome slide. The tests find this button by its
 * label, so a new wording has to be changed there too.
 */
export const AppSwitchInstructionSlide = ({ onButtonPress }: Props) => (
  <Slide
    page={1}
    title="Log in on your computer"
    description="Open the branding page of your app there and scan the QR code that it shows."
    buttonLabel="Scan Code Now"
    picture={<CodeOnComputer />}
    textColor={WHITE_COLOR}
    backgroundColor={TQ_DARK_COLOR}
    onButtonPress={onButtonPress}
  />
);

/**
 * Read once when the module loads. The styles spread it first, so that the sizes and weights
 * written after it win.
 */
const font = signatureFont();

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', paddingHorizontal: 24 },
  brand: { flexDirection: 'row', alignItems: 'center', height: 64, gap: 12 },
  wordMark: { ...font, fontSize: 26, fontWeight: '600' },
  picture: { flex: 1, alignSelf: 'stretch', marginVertical: 16 },
  title: { ...font, fontSize: 24, lineHeight: 32, letterSpacing: 1.12, textAlign: 'center' },
  description: { ...font, fontSize: 18, lineHeight: 24, letterSpacing: 1.12, textAlign: 'center', marginTop: 16 },
  button: { width: '60%', marginTop: 28 },
  label: { fontSize: 16 },
  dots: { flexDirection: 'row', gap: 8, marginTop: 24 },
  dot: { width: 12, height: 12, borderRadius: 6 },
});
