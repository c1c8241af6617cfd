/*
 * Shows materials as HTML, through MaterialsHtml or the component that custom code sets for the
 * screen, and decides what a pressed link does. Documents go to usePreviewDocument, whose progress
 * comes back as a ring over the content. Other links go to the deep link handler, or to an alert
 * when there is no network.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View, type GestureResponderEvent, type TextStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useDeeplinkClickHandler, type Navigation } from '@/navigation';
import { alert } from '@/platform/alert';
import { useOnline } from '@/store/react/useOnline';
import { ProgressRing } from '@/ui/playback/ProgressRing';
import { documentFilename } from '@/ui/sharing/fileTypes';
import { GUTTER, useTheme, type ThemeRecord } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { usePreviewDocument } from '../usePreviewDocument';
import { MaterialsHtml } from './MaterialsHtml';

interface Props {
  materials: unknown;
  /**
   * Names the part of the external setup in which a replacement is looked up.
   */
  hookApi: 'courseSingleApi' | 'lessonSingleScreenApi' | 'learnTopicSingleScreenApi' | 'quizApi';
}

/**
 * Each gets a line height of 1.3 times its own font size: 20 gives 26, and a heading without a
 * size counts as 16 and gives 20.8.
 */
const headings = ['h1', 'h2', 'h3', 'h4', 'h5', 'h6'];

/** All other text here has lines of one height, in which a heading would be cut off. */
const headingStyleOf = (style: TextStyle = {}) => ({ ...style, lineHeight: 1.3 * (style.fontSize ?? 16) });

/**
 * These win over the theme's tagsStyles in MaterialsHtml. An entry replaces the theme's entry for
 * the tag entirely, so it must hold all that the tag needs.
 */
const materialsStylesOf = ({ colors, htmlStyles, baseFontStyle }: ThemeRecord) => ({
  body: { fontFamily: baseFontStyle(16).fontFamily },
  ...Object.fromEntries(headings.map((tag) => [tag, headingStyleOf(htmlStyles[tag])])),
  p: { fontSize: 16, color: colors.textColor, marginBottom: 16 },
  a: { fontSize: 16, color: colors.linkColor, textDecorationLine: 'none' },
  ul: { paddingLeft: 0, paddingRight: GUTTER },
  li: { fontSize: 16, marginBottom: 4 },
});

/** What goes with a course, a step or a quiz. Its documents open in the phone's viewer. */
export function MaterialsList({ materials, hookApi }: Props) {
  const theme = useTheme();
  const look = useLook();
  const navigation = useNavigation<Navigation>();
  const online = useOnline();
  const { attemptDeepLink } = useDeeplinkClickHandler(navigation);
  // Progress is divided by 100 for the ring, so 50 becomes 0.5.
  const { preview, downloading, progress } = usePreviewDocument(1000);

  const onLinkPress = (event: GestureResponderEvent, url: string) => {
    const name = documentFilename(url);
    // Documents are tested before the network, so a press without one still reaches preview. Only
    // a link that is no document leads to the alert.
    if (name) preview(url, name, true);
    else if (online) void attemptDeepLink(false)(event, url);
    else alert(look.t('course:materialRequiresConnection'));
  };

  // The setups name their component differently. The test below asks whether the key exists, so a
  // CourseMaterialsComponent key that holds undefined is still the one that is read.
  const hooks = getExternalCodeSetup()[hookApi];
  return (
    <View>
      <HookComponent
        Default={MaterialsHtml}
        Custom={'CourseMaterialsComponent' in hooks ? hooks.CourseMaterialsComponent : hooks.MaterialsComponent}
        {...look}
        {...{ materials, navigation, onLinkPress }}
        tagsStyles={theme.tagsStyles}
        baseFontStyle={theme.baseFontStyle}
        materialsStyles={materialsStylesOf(theme)}
      />
      {downloading && (
        <ProgressRing
          progress={progress / 100}
          size={25}
          color={look.colors.highlightColor}
          unfilledColor="rgba(0, 0, 0, 0.24)"
          style={styles.ring}
        />
      )}
    </View>
  );
}

/**
 * Positioned absolutely, so that the ring lies over the materials and does not move them when it
 * comes and goes.
 */
const styles = StyleSheet.create({ ring: { position: 'absolute', top: 0, end: 20 } });
