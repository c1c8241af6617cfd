/*
 * Draws one notification, which goes away by itself after a while or is handed to `pressBanner`
 * when pressed. The list in `banners` owns it: the row only asks for its removal and keeps no
 * state of its own.
 */
import { useEffect } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { type Banner, banners, pressBanner } from './banners';
import { useSystemColors } from './look';
import type { Shown } from './shownList';

/**
 * In milliseconds, so eight seconds.
 */
const SHOWN_FOR = 8000;

export function BannerRow({ banner }: { banner: Shown<Banner> }) {
  const colors = useSystemColors();
  useEffect(() => {
    // `setTimeout` passes the banner on to `remove`. A row that is unmounted earlier clears its
    // timer, and a different banner starts a full new one.
    const timer = setTimeout(banners.remove, SHOWN_FOR, banner);
    return () => clearTimeout(timer);
  }, [banner]);

  return (
    <View role="alert">
      <Pressable
        role="button"
        onPress={() => pressBanner(banner)}
        style={[styles.banner, { backgroundColor: colors.surface, borderColor: colors.line }]}
      >
        {!!banner.title && <Text style={[styles.title, { color: colors.text }]}>{banner.title}</Text>}
        <Text style={[styles.message, { color: colors.faint }]}>{banner.message}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { minHeight: 60, marginTop: 8, padding: 14, borderRadius: 18, borderWidth: StyleSheet.hairlineWidth },
  title: { fontSize: 15, fontWeight: '600' },
  message: { fontSize: 14, lineHeight: 19 },
});
