/** The rows of the tabs that list what a member has earned. */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, Text, useWindowDimensions, View, type ImageStyle } from 'react-native';
import type { AchievementRecord, PointsRecord, RankRecord } from '@/api/records';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { iframeRender } from '@/content/html/renderers';
import { getExternalCodeSetup } from '@/hooks';
import { titleTrim } from '@/lib/text';
import { heightOf16By9 } from '@/lib/videoSize';
import { useDeeplinkClickHandler } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { integer } from '@/store/viewModels/shared';
import { AppImage } from '@/ui/images';
import { GUTTER, PALE_WHITE_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

/**
 * Used twice: as the `gap` of a row and in the width that `Description` works out. Both must read
 * this constant, or the HTML would be laid out for a width that it doesn't have.
 */
const GAP = 16;
const ACHIEVEMENT_SIZE = 75;

/**
 * A missing or empty `uri` gives a pale disc in place of the picture, so the texts keep their
 * place. `style` comes last and wins: a rank's `borderRadius` of 6 replaces the disc's 76 / 2 =
 * 38.
 */
const Picture = ({ uri, size, style }: { uri?: string; size: number; style?: ImageStyle }) => {
  const square = { width: size, height: size };
  if (!uri) return <View style={[square, { borderRadius: size / 2, backgroundColor: PALE_WHITE_COLOR }, style]} />;
  return <AppImage source={{ uri }} resizeMode="contain" style={[square, style]} />;
};

const Description = ({ html }: { html: string }) => {
  const { global } = useLook();
  const { attemptDeepLink } = useDeeplinkClickHandler(useNavigation());
  const referer = useAppSelector(({ config }) => config.server_url ?? undefined);
  // What is left for the text column: the window less the row's start padding, the column's end
  // padding, the picture and the gap. In a window 390 wide that is 390 - 75 - 16 = 299, less two
  // gutters. Frames and images in the HTML are sized by it.
  const width = useWindowDimensions().width - 2 * GUTTER - ACHIEVEMENT_SIZE - GAP;
  return (
    <HtmlRenderer
      allowedAllTags
      source={{ html }}
      contentWidth={width}
      baseStyle={global.achievementContent}
      tagsStyles={{ p: styles.paragraph, iframe: { width, height: heightOf16By9(width) } }}
      renderers={{ iframe: iframeRender(referer) }}
      renderersProps={{ a: { onPress: attemptDeepLink() }, img: { initialDimensions: { width, height: width } } }}
    />
  );
};

/**
 * The first row gets 24 above it instead of 14, because `styles.first` stands after
 * `styles.achievement`, and `false` in a style list is ignored.
 */
export const AchievementRow = ({ item, index }: { item: AchievementRecord; index: number }) => {
  const { t, global } = useLook();
  const { points, points_type, content } = item;
  // With a named type, missing points read as 0 of that type. Without one, or with an empty one,
  // the translation counts plain points.
  const worth = points_type
    ? `${points ?? 0} ${titleTrim(points_type)}`
    : t('profile:pointsCount', { count: integer(points) });
  return (
    <View style={[styles.row, styles.achievement, index === 0 && styles.first]}>
      <Picture uri={item.image} size={ACHIEVEMENT_SIZE} />
      <View style={[global.bottomBorder, styles.texts, styles.achievementTexts]}>
        <Text style={global.achievementTitle}>{titleTrim(item.title?.rendered)}</Text>
        {!getExternalCodeSetup().profileScreenHooksApi.hideAchievementPoints && (
          <Text style={global.achievementSubtitle}>{worth}</Text>
        )}
        {content?.rendered ? <Description html={content.rendered} /> : null}
      </View>
    </View>
  );
};

/**
 * The default of 0 stands in for undefined only. Just the number 1 takes the singular name; 0 and
 * 2 take the plural.
 */
export const PointsRow = ({ item: { image, points = 0, singular_name, plural_name } }: { item: PointsRecord }) => {
  const { t, global } = useLook();
  return (
    <View style={[styles.row, styles.points]}>
      <Picture uri={image} size={68} />
      <View style={[global.bottomBorder, styles.texts]}>
        <Text style={global.pointsTitle}>{points}</Text>
        <Text style={global.pointsSubTitle}>
          {t('points:awarded', { type: titleTrim(points === 1 ? singular_name : plural_name) })}
        </Text>
      </View>
    </View>
  );
};

/**
 * The points show only where the rank's settings allow reaching it with points; a rank without
 * settings shows its title alone.
 */
export const RankRow = ({ item }: { item: RankRecord }) => {
  const { t, global } = useLook();
  return (
    <View style={styles.row}>
      <Picture uri={item.image} size={76} style={styles.rankImage} />
      <View style={[global.bottomBorder, styles.texts]}>
        <Text style={global.rankTitle}>{titleTrim(item.title?.rendered)}</Text>
        {item.settings?.allow_with_points ? (
          <Text style={global.rankDesc}>
            {item.points} {t('profile:points')}
          </Text>
        ) : null}
      </View>
    </View>
  );
};

/**
 * `texts` stretches to the row's full height, so that what `global.bottomBorder` adds sits at the
 * foot of the row even beside a taller picture. `achievementTexts` is at least 75 + 14 = 89 high,
 * which leaves 14 below the picture when the texts are short.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: GAP, paddingStart: GUTTER },
  texts: { flex: 1, alignSelf: 'stretch', justifyContent: 'center', gap: 3, paddingEnd: GUTTER },
  achievement: { alignItems: 'flex-start', paddingTop: 14 },
  first: { paddingTop: 24 },
  achievementTexts: { minHeight: ACHIEVEMENT_SIZE + 14, paddingBottom: 14 },
  paragraph: { marginTop: 2, marginBottom: 2 },
  points: { minHeight: 85 },
  rankImage: { borderRadius: 6, marginVertical: 10 },
});
