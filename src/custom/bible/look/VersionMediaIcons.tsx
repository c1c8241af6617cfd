/*
 * Shows two small pictures side by side, the first of which depends on whether the audio is
 * disabled. Screen readers get the pair as one image with one label, so they needn't tell the
 * pictures apart.
 */
import { Image, StyleSheet, View } from 'react-native';
import sort from './pictures/sort.png';
import soundDisable from './pictures/sound-disable.png';
import sound from './pictures/sound.png';

export const VersionMediaIcons = ({ audioDisabled = false }: { audioDisabled?: boolean }) => (
  <View accessible role="img" aria-label={audioDisabled ? 'Text only' : 'Audio and text'} style={styles.row}>
    <Image source={audioDisabled ? soundDisable : sound} resizeMode="cover" style={styles.sound} />
    <Image source={sort} resizeMode="cover" style={styles.sort} />
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', top: -2 },
  sound: { width: 25, height: 25, marginStart: 12 },
  sort: { width: 25, height: 25, marginStart: 10 },
});
