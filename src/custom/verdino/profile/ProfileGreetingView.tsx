/*
 * Draws a row with the member's picture, a greeting for the time of day above the full name, and
 * an optional icon button. The greeting is worked out from the device's clock during rendering,
 * with no timer or state behind it. A press on the picture opens the member's profile_link, while
 * the icon runs the openFragment callback.
 */
import { StyleSheet, View } from 'react-native';
import { useOpenLink } from '../kit/links';
import { Picture } from '../kit/pictures';
import { nonZeroOr } from '../kit/shadow';
import { Touchable } from '../kit/Touchable';
import { VerdinoText } from '../kit/VerdinoText';
import type { ProfileViewProps } from './types';

/**
 * Takes an hour from 0 to 23. The upper bounds are exclusive: 11 is still morning, 12 to 16 are
 * afternoon and 17 onwards is evening, while the hours just after midnight count as morning.
 */
export const greetingAt = (hour: number) =>
  hour < 12 ? 'Good Morning ☀️' : hour < 17 ? 'Good Afternoon 🌞' : 'Good Evening 🌜';

/**
 * Uses local time, and a greeting on screen changes only when the view renders again.
 */
const greetingNow = () => greetingAt(new Date().getHours());

export function ProfileGreetingView({ member, data, fullName, openFragment }: ProfileViewProps) {
  const openLink = useOpenLink();
  const fontFamily = data.styles?.body_text?.family;
  // Comes after styles.avatar in the style array. The sheet supplies the border's width of 2,
  // without which this colour would not show.
  const frame = { borderRadius: nonZeroOr(data.border_radius, 24), borderColor: data.accent_color || '#FF0000' };
  return (
    <View style={styles.inset}>
      <View style={styles.row}>
        <Touchable accessibilityLabel={fullName} onPress={() => openLink(member.profile_link)}>
          <Picture uri={member.avatar_url} style={[styles.avatar, frame]} />
        </Touchable>
        <View style={styles.texts}>
          <VerdinoText
            text={greetingNow()}
            color={data.meta_text_color || data.styles?.meta_text_color}
            fontFamily={fontFamily}
            style={styles.greeting}
          />
          <VerdinoText
            text={fullName}
            numberOfLines={1}
            color={data.primary_text_color || data.styles?.heading_text_color}
            fontFamily={fontFamily}
            style={styles.name}
          />
        </View>
        {data.icon_url ? (
          <Touchable accessibilityLabel="Open" hitSlop={8} onPress={openFragment}>
            <Picture uri={data.icon_url} style={styles.icon} />
          </Touchable>
        ) : null}
      </View>
    </View>
  );
}

/**
 * The texts take what the row has left: at the full 380 that is 380 - 48 - 28 - 32 = 272 with the
 * icon, or 316 without it.
 */
const styles = StyleSheet.create({
  inset: { alignItems: 'center', paddingHorizontal: 20 },
  row: { width: '100%', maxWidth: 380, height: 52, flexDirection: 'row', alignItems: 'center', gap: 16 },
  avatar: { width: 48, height: 48, borderWidth: 2 },
  texts: { flex: 1, alignItems: 'flex-start', justifyContent: 'center' },
  greeting: { fontSize: 16, lineHeight: 30.8, letterSpacing: 0.2 },
  name: { fontSize: 20, lineHeight: 28.8, fontWeight: 'bold', color: '#212121' },
  icon: { width: 28, height: 28 },
});
