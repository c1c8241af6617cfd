/*
 * Draws a card with the member's picture inside a progress ring, the percentage, a welcome line
 * and a button. It holds no state: the percentage arrives ready in completion and both presses go
 * straight to callbacks from the props. Colours are settled first, from the block's data, then in
 * places the app's styles, then a fixed value, and are laid over the static sheet at the bottom.
 */
import { StyleSheet, View } from 'react-native';
import { ProgressRing } from '@/kit/views';
import { circle, Picture } from '../kit/pictures';
import { nonZeroOr, shadow } from '../kit/shadow';
import { Touchable } from '../kit/Touchable';
import { numberOr } from '../kit/utils';
import { VerdinoText } from '../kit/VerdinoText';
import type { ProfileViewProps } from './types';

export function ProfileCompletionView({ member, data, completion, openProfile, openFragment }: ProfileViewProps) {
  // The empty object lets the lookups below run when the block brings no styles; they then give
  // undefined and the next fallback applies.
  const app = data.styles ?? {};
  const fontFamily = app.body_text?.family;
  // Because of ||, an empty string counts as no colour and falls through to the next source, which
  // ?? would not do.
  const accent = data.accent_color || app.accent_color || '#6200EE';
  const card = {
    backgroundColor: data.bg_color || '#fff',
    borderRadius: nonZeroOr(data.alternate_border_radius, 6),
    ...shadow('#000', 4, 5, nonZeroOr(data.overlay_opacity, 0.2), numberOr(data.android_shadow_opacity, 3)),
  };
  const button = {
    backgroundColor: data.cta_background_color || app.primary_button_bg_color || '#3185FC',
    borderRadius: nonZeroOr(data.border_radius, 4),
  };
  // A completion of 45 fills the ring to 0.45 and prints "45%". The value is printed as it comes,
  // without rounding here, and text_3 replaces text_2 on the button at exactly 100, so 99.5 still
  // shows text_2.
  return (
    <View style={styles.area}>
      <View style={[styles.card, card]}>
        <Touchable accessibilityLabel="Your profile" onPress={openProfile} style={styles.ring}>
          <ProgressRing progress={completion / 100} size={123} thickness={5} color={accent} unfilledColor="#eee">
            <Picture uri={member.avatar_url} style={circle(100)} />
          </ProgressRing>
        </Touchable>
        <VerdinoText text={`${completion}%`} color={accent} fontFamily={fontFamily} style={styles.percentage} />
        <VerdinoText
          text={`${data.text_1 ?? ''} ${member.first_name || 'Default Name'}`}
          color={data.primary_text_color || app.heading_text_color}
          fontFamily={fontFamily}
          style={styles.welcome}
        />
        <Touchable onPress={openFragment} style={[styles.button, button]}>
          <VerdinoText
            text={completion === 100 ? data.text_3 : data.text_2}
            color={data.cta_text_color || app.primary_button_text_color}
            fontFamily={fontFamily}
            style={styles.label}
          />
        </Touchable>
      </View>
    </View>
  );
}

/**
 * The ring's box of 130 leaves 3.5 on either side of the 123 given to ProgressRing.
 */
const styles = StyleSheet.create({
  area: { alignItems: 'center', paddingHorizontal: 20, paddingVertical: 10, backgroundColor: '#fff' },
  card: { width: '100%', maxWidth: 380, alignItems: 'center', gap: 10, padding: 20 },
  ring: { width: 130, height: 130, alignItems: 'center', justifyContent: 'center' },
  percentage: { fontSize: 24, fontWeight: '700' },
  welcome: { fontSize: 20, fontWeight: '600', textAlign: 'center', color: '#212121' },
  button: { minHeight: 44, justifyContent: 'center', marginTop: 6, paddingHorizontal: 20 },
  label: { fontSize: 14, fontWeight: '500', color: '#fff' },
});
