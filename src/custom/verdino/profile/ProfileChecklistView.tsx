/*
 * Draws a card with the member's picture, name and progress, and below them a row for each group
 * of profile fields. The picture and the rows all lead to `openProfile`. Colours come from the
 * block's own settings first, then from the app's styles, and last from the fixed values here. The
 * completion percentage decides whether the card appears, while each row works out its state from
 * its own counts.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { Picture } from '../kit/pictures';
import { nonZeroOr, shadow } from '../kit/shadow';
import { Touchable } from '../kit/Touchable';
import { listOf, numberOr } from '../kit/utils';
import { VerdinoText } from '../kit/VerdinoText';
import type { Texts } from '../types';
import type { ProfileGroup, ProfileViewProps } from './types';

const GREY = '#8A959E';
const GREEN = '#32B67A';
/**
 * The tick lies inside the disc and is cut out of it by `evenodd`, so the card shows through. The
 * disc ends at 18.5 across and 18 down, which fits the row's 19 by 18 drawing.
 */
const CHECKED_DISC = 'M9.5 0a9 9 0 1 0 0 18a9 9 0 1 0 0-18zM8.2 13.2 4.4 9.4l1.3-1.3 2.5 2.5 5.1-5.1 1.3 1.3z';

function GroupRow({
  group,
  accent,
  color,
  fontFamily,
  onPress,
}: { group: ProfileGroup; onPress: () => void } & Texts<'accent' | 'color' | 'fontFamily'>) {
  // The counts may come as texts or be missing, so they are made numbers before they are compared:
  // as texts, '10' would sort before '9'.
  const [completed, total] = [numberOr(group.completed, 0), numberOr(group.total, 0)];
  // Of four fields, 0 done gives red, 2 give grey, and 4 give the accent or else black.
  const countColor = completed === 0 ? '#FD151B' : completed < total ? GREY : accent || '#000000';
  return (
    <Touchable onPress={onPress} style={styles.row}>
      <Svg width={19} height={18}>
        {completed === total ? (
          <Path d={CHECKED_DISC} fillRule="evenodd" fill={accent || GREEN} />
        ) : (
          <Circle cx={9.5} cy={9} r={9} fill={GREY} opacity={0.4} />
        )}
      </Svg>
      <VerdinoText text={group.label} color={color} fontFamily={fontFamily} style={styles.label} />
      <VerdinoText text={`${completed}/${total}`} color={countColor} fontFamily={fontFamily} style={styles.count} />
    </Touchable>
  );
}

/** Shown only while something is left to fill in. */
export function ProfileChecklistView({ member, data, completion, fullName, openProfile }: ProfileViewProps) {
  // The strict comparison works because `ProfileCardBlock` has already turned the percentage into
  // a number, so a '100' from the site also hides the card.
  if (completion === 100) return null;
  const app = data.styles ?? {};
  const fontFamily = app.body_text?.family;
  const accent = data.accent_color || app.accent_color;
  // If neither setting holds a colour, `VerdinoText` keeps the one in the style it is given, so
  // the name and the details heading may each have their own.
  const heading = { fontFamily, color: data.primary_text_color || app.heading_text_color };
  // A radius or opacity of 0 counts as not set and becomes 6 or 0.2, but an
  // `android_shadow_opacity` of 0 is kept and removes the elevation. Elsewhere the shadow falls 4
  // down with a blur of 46, twice the 23 given here.
  const card = {
    backgroundColor: data.bg_color || '#FFF',
    borderRadius: nonZeroOr(data.alternate_border_radius, 6),
    ...shadow(GREY, 4, 23, nonZeroOr(data.overlay_opacity, 0.2), numberOr(data.android_shadow_opacity, 5)),
  };
  return (
    <View style={styles.area}>
      <View style={[styles.card, card]}>
        <Touchable accessibilityLabel="Your profile" onPress={openProfile} style={styles.centred}>
          <Picture
            uri={member.avatar_url}
            style={[styles.avatar, { borderColor: accent || GREEN, borderRadius: numberOr(data.border_radius, 0) }]}
          />
        </Touchable>
        <VerdinoText text={data.text_1} color={accent || GREEN} fontFamily={fontFamily} style={styles.welcome} />
        <VerdinoText {...heading} text={fullName} style={styles.name} />
        <VerdinoText
          text={`${data.text_2 ?? ''} ${completion}% ${data.text_3 ?? ''}`}
          color={data.meta_text_color || app.meta_text_color}
          fontFamily={fontFamily}
          style={styles.progress}
        />
        <VerdinoText {...heading} text={data.text_4} style={styles.details} />
        {listOf(member.user_profile_progress?.groups).map((group, at) => (
          <GroupRow
            key={at}
            group={group}
            accent={accent}
            color={data.body_text_color || app.body_text_color}
            fontFamily={fontFamily}
            onPress={openProfile}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * The text colours here are fallbacks for when neither the block nor the app sets one. The card
 * fills the width up to 360, and beyond that `area` keeps it centred.
 */
const styles = StyleSheet.create({
  area: { alignItems: 'center', paddingHorizontal: 20, paddingVertical: 10 },
  card: { width: '100%', maxWidth: 360, padding: 20, paddingBottom: 10 },
  centred: { alignSelf: 'center' },
  avatar: { width: 100, height: 100, borderWidth: 2 },
  welcome: { marginTop: 14, fontSize: 17, fontWeight: 'bold', textAlign: 'center' },
  name: { marginTop: 4, fontSize: 21, fontWeight: 'bold', textAlign: 'center', color: '#1D1D1D' },
  progress: { marginTop: 6, fontSize: 14, textAlign: 'center', color: GREY },
  details: { marginTop: 20, marginBottom: 10, fontSize: 17, fontWeight: 'bold', color: '#151515' },
  row: { minHeight: 34, flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: 10 },
  label: { flex: 1, fontSize: 15, color: '#1D1D1D' },
  count: { fontSize: 15 },
});
