/** What a member has earned, in large: at the top of their profile. */
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import type { EarnedAchievements, EarnedPoints, EarnedRank } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Id } from '@/lib/id';
import { openScreen } from '@/navigation';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { AppImage } from '@/ui/images';
import { PALE_WHITE_COLOR, useTheme } from '@/ui/theme';
import { FadingScrollView } from '@/ui/widgets';
import { badgesOfAchievements, badgesOfRank, nameOfAmount, type ShownBadge } from '../badges';

/**
 * userId is needed for opening a tab, so ProfileRanks and ProfileAchievements read it and
 * ProfilePoints doesn't.
 */
interface Props<Item> {
  data: Item[];
  containerStyle?: StyleProp<ViewStyle>;
  userId?: Id;
}

interface RowProps {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const PlainRow = ({ style, children }: RowProps) => <View style={[styles.containerStyle, style]}>{children}</View>;

/**
 * Takes the same props as PlainRow, so layoutFor can swap one for the other without its callers
 * noticing.
 */
const ScrollingRow = ({ style, children }: RowProps) => (
  <FadingScrollView
    color={useTheme().colors.bodyFrontBg}
    containerStyle={[styles.wide, style]}
    scrollViewProps={{ horizontal: true }}
  >
    {children}
  </FadingScrollView>
);

/**
 * The limit itself still fits: three badges share the row, and the fourth makes it scroll.
 */
const MOST_IN_A_ROW = 3;

/** A few badges share the row; more of them scroll. */
const layoutFor = (count: number) =>
  count > MOST_IN_A_ROW
    ? { Row: ScrollingRow, badge: [styles.badgeContainer, styles.scrolled] }
    : { Row: PlainRow, badge: [styles.badgeContainer, styles.shared] };

/**
 * Text is nested in this Text, so the children must be strings or Text elements. Without an image
 * only the label is drawn.
 */
const Face = ({ image, children }: { image?: string; children: ReactNode }) => (
  <>
    {image ? <AppImage source={{ uri: image }} resizeMode="cover" style={styles.image} /> : null}
    <View style={styles.labelContainer}>
      <Text numberOfLines={2} style={[useTheme().global.xProfileCountTitle, styles.label]}>
        {children}
      </Text>
    </View>
  </>
);

export const ProfilePoints = ({ data, containerStyle }: Props<EarnedPoints>) => {
  const { global } = useTheme();
  // Counts the entries of data, since each kind of points takes one place in the row.
  const { Row, badge } = layoutFor(data.length);
  if (!data.length) return null;
  return (
    <Row style={containerStyle}>
      {data.map((points, at) => (
        <View key={at} style={badge}>
          <Face image={points.image}>
            <Text style={global.xProfileCount}>{points.point ?? 0}</Text>
            {nameOfAmount(points)}
          </Face>
        </View>
      ))}
    </Row>
  );
};

/**
 * Every badge gets the same onPress, so a press leads to the whole list and not to the one badge.
 * The layout is chosen by the number of badges, not of the records they came from.
 */
const Links = ({ badges, onPress, style }: { badges: ShownBadge[]; onPress: () => unknown } & RowProps) => {
  const { Row, badge } = layoutFor(badges.length);
  if (!badges.length) return null;
  return (
    <Row style={style}>
      {badges.map(({ image, title }, at) => (
        <DebouncedTouchable key={at} onPress={onPress} style={badge}>
          <Face image={image}>{title}</Face>
        </DebouncedTouchable>
      ))}
    </Row>
  );
};

export const ProfileRanks = ({ data, containerStyle, userId }: Props<EarnedRank>) => {
  const navigation = useNavigation();
  const open = () => openScreen(navigation, 'ProfileGamipress_ranks', { user: { id: userId } });
  // A record without a rank gives no badge, and if none is left Links draws nothing.
  return <Links badges={data.flatMap(badgesOfRank)} onPress={open} style={containerStyle} />;
};

export const ProfileAchievements = ({ data, containerStyle, userId }: Props<EarnedAchievements>) => {
  const navigation = useNavigation();
  const open = () => openScreen(navigation, 'ProfileGamipress_achievements', { user: { id: userId } });
  // Flattened before the layout is chosen: two records with three badges and one badge make four,
  // so the row scrolls.
  const badges = data.flatMap(badgesOfAchievements);
  const { Row, badge } = layoutFor(badges.length);
  const { image, labelContainer, label } = styles;
  // Checks the records and not the badges. If there are records without any badge, the hook is
  // still rendered, and the default Links then draws nothing by itself.
  if (!data.length) return null;
  // Links uses badges, onPress and style. The remaining props are there for a custom component:
  // the chosen row and styles, the records as they came, and the same handler under a second name.
  return (
    <HookComponent
      Default={Links}
      Custom={getExternalCodeSetup().profileScreenHooksApi.AchievementsComponent}
      badges={badges}
      onPress={open}
      style={containerStyle}
      styles={{ containerStyle, badgeContainer: badge, image, labelContainer, label }}
      ContainerComponent={Row}
      achievements={data}
      navigateToAchievements={open}
    />
  );
};

/**
 * `shared` gives the badges equal parts of a row that has a fixed width. A horizontal scroller has
 * no such width to divide, so `scrolled` spaces them by padding instead. Several of these entries
 * are also passed to custom achievement components by name.
 */
const styles = StyleSheet.create({
  containerStyle: { flexDirection: 'row', alignSelf: 'stretch' },
  wide: { alignSelf: 'stretch' },
  badgeContainer: { alignItems: 'center', gap: 4 },
  shared: { flex: 1 },
  scrolled: { paddingHorizontal: 4 },
  image: { width: 42, height: 42, borderRadius: 21, backgroundColor: PALE_WHITE_COLOR },
  labelContainer: { width: 94 },
  label: { textAlign: 'center' },
});
