/*
 * Draws the bar at the top of the achievement screens, with a back button and a centred title in
 * the site's colours. HeaderSafeArea keeps it clear of the status bar.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useNavigator } from '../kit/links';
import { VerdinoText } from '../kit/VerdinoText';
import type { AppStyleSet } from '../types';
import { BackButton } from '../video/BackButton';

/**
 * Capitals inside a word are lowered too: "gold BADGES" becomes "Gold Badges". A word ends at
 * white space, so "top-ten" becomes "Top-ten".
 */
export const titleCase = (text: string) =>
  text.replace(/\w\S*/g, (word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase());

function HeaderSafeArea({ style, children }: { style: ViewStyle; children: ReactNode }) {
  // An inset of 47 is used as it is, while 0 is raised to 25.
  const { top } = useSafeAreaInsets();
  return <View style={[{ paddingTop: Math.max(25, top) }, style]}>{children}</View>;
}

export function AchievementsHeader({ title, appStyles = {} }: { title?: string; appStyles?: AppStyleSet }) {
  // Where there is no navigator, pressing the button does nothing.
  const navigation = useNavigator();
  // The empty view at the end is as wide as the button's side, 40, which keeps the title in the
  // middle of the screen.
  return (
    <HeaderSafeArea style={{ backgroundColor: appStyles.nav_bar_bg_color || '#FFFFFF' }}>
      <View style={styles.row}>
        <View style={styles.side}>
          <BackButton
            goBack={() => navigation?.goBack()}
            backgroundColor={appStyles.primary_button_bg_color || '#000000'}
            color={appStyles.nav_bar_link_color || '#000000'}
          />
        </View>
        <VerdinoText
          accessibilityRole="header"
          text={titleCase(title || '')}
          numberOfLines={1}
          color={appStyles.nav_bar_text_color}
          fontFamily={appStyles.nav_bar_title?.family}
          style={styles.title}
        />
        <View style={styles.side} />
      </View>
    </HeaderSafeArea>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16, paddingVertical: 10 },
  side: { width: 40 },
  title: { flex: 1, fontSize: 24, lineHeight: 29.2, fontWeight: 'bold', textAlign: 'center' },
});
