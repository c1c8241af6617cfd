/*
 * Shows a course's materials, an HTML string from the route's params, on a titled page. The screen
 * works out the styles that depend on the theme and the link handler, then passes them to
 * HookComponent together with two candidates: the body defined here and the component that custom
 * code may have set. The body renders the string only when it really is one.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { builtKey } from '@/i18n';
import { encodeEnt } from '@/lib/text';
import { useDeeplinkClickHandler, type ScreenInputs } from '@/navigation';
import { useTheme, type ThemeRecord } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { TitledPage } from '../components/TitledPage';

interface BodyProps extends Pick<ThemeRecord, 'global' | 'tagsStyles' | 'baseFontStyle'> {
  materials?: string;
  materialsStyles: Record<string, object>;
  onLinkPress: ReturnType<typeof useDeeplinkClickHandler>['attemptDeepLink'];
}

/**
 * A `ul` renders as null, so bulleted lists are left out of the materials. The object lives
 * outside the component so that each render passes the same one.
 */
const withoutLists = { ul: () => null };

function CourseMaterialsBody({
  global,
  materials,
  tagsStyles,
  materialsStyles,
  baseFontStyle,
  onLinkPress,
}: BodyProps) {
  // The hook redraws the body when the window changes size, so the content width follows: a window
  // of 390 gives 358.
  const { width } = useWindowDimensions();
  return (
    <View style={[global.courseRoundBox, styles.box]}>
      {typeof materials === 'string' && (
        <HtmlRenderer
          allowedAllTags
          source={{ html: encodeEnt(materials) }}
          tagsStyles={{ ...tagsStyles, ...materialsStyles }}
          baseStyle={baseFontStyle(15)}
          contentWidth={width - 32}
          renderers={withoutLists}
          renderersProps={{ a: { onPress: onLinkPress(false) } }}
        />
      )}
    </View>
  );
}

/** A course's materials on a page of their own, a row for each paragraph. Only custom code opens it. */
export default function CourseMaterialsScreen({ navigation, route }: ScreenInputs<'CourseMaterialsScreen'>) {
  const { title, screenTitle = '', materials } = route.params ?? {};
  const { t } = useLook();
  const { global, colors, tagsStyles, baseFontStyle } = useTheme();
  const { attemptDeepLink } = useDeeplinkClickHandler(navigation);
  // The body spreads these after the theme's `tagsStyles`, so the `p` and `a` entries here replace
  // the theme's entries for those tags as a whole instead of merging with them.
  const materialsStyles = {
    p: { ...styles.paragraph, borderBottomColor: colors.borderColor },
    a: { color: colors.linkColor, textDecorationLine: 'none' },
  };
  return (
    <TitledPage navigation={navigation} backText={title} title={t(builtKey(screenTitle))}>
      <HookComponent
        Default={CourseMaterialsBody}
        Custom={getExternalCodeSetup().courseSingleApi.CourseMaterialsComponent}
        {...{ global, colors, t, materials, tagsStyles, baseFontStyle, materialsStyles, navigation }}
        onLinkPress={attemptDeepLink}
      />
    </TitledPage>
  );
}

const styles = StyleSheet.create({
  box: { paddingStart: 16 },
  paragraph: {
    marginTop: 0,
    marginBottom: 0,
    paddingTop: 14,
    paddingBottom: 14,
    paddingRight: 32,
    fontSize: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
});
