/*
 * Draws the reader's three switches and turns taps into calls on the props. The values are held by
 * the screen above, so a switch moves only once that screen renders again. Two switches do more
 * than report: turning the audio off stops the track first, and the choice of layout is also
 * stored for later visits.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { DEVICE_WIDTH } from '@/kit';
import { ACCENT, bibleColors, inFont, LINE } from './theme';
import { storeSetting } from '../storedSettings';

/**
 * Keeps no state; it reports the opposite of the isOn it was given.
 */
const Toggle = ({ label, isOn, onChange }: { label: string; isOn: boolean; onChange: (isOn: boolean) => void }) => (
  <Pressable role="switch" aria-checked={isOn} onPress={() => onChange(!isOn)} style={styles.toggle}>
    <View style={[styles.pill, isOn && styles.on]}>
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
    </View>
  </Pressable>
);

export interface ReaderControlsProps {
  showAudio: boolean;
  setShowAudio: (isShown: boolean) => void;
  stopTrack: () => void;
  showVerseNumber: boolean;
  setShowVerseNumber: (isShown: boolean) => void;
  /** One verse per line, as against running paragraphs. */
  verseData: boolean;
  setVerseData: (perLine: boolean) => void;
}

/** The reader's switches in the header. */
export function ReaderControls(props: ReaderControlsProps) {
  const switchAudio = (isOn: boolean) => {
    // Switching on always starts a chapter anew, so there is no place to keep.
    if (!isOn) props.stopTrack();
    props.setShowAudio(isOn);
  };
  // The screen changes at once, without waiting for the value to be stored.
  const changeLayout = (perLine: boolean) => {
    props.setVerseData(perLine);
    storeSetting('VerseDataPerLine', perLine);
  };
  return (
    <View style={styles.row}>
      <Toggle label="Audio" isOn={props.showAudio} onChange={switchAudio} />
      <Toggle label="Verse numbers" isOn={props.showVerseNumber} onChange={props.setShowVerseNumber} />
      <Toggle label="Verse per line" isOn={props.verseData} onChange={changeLayout} />
    </View>
  );
}

/**
 * Worked out once, as the module loads: a width of 320 gives text of 14 with padding of 8, and a
 * width of exactly 360 gives 15 and 14.
 */
const isNarrow = DEVICE_WIDTH < 360;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 12,
    paddingBottom: 4,
  },
  toggle: { flexShrink: 1, minHeight: 44, justifyContent: 'center' },
  pill: {
    paddingHorizontal: isNarrow ? 8 : 14,
    paddingVertical: 6,
    borderWidth: 1,
    borderColor: LINE,
    borderRadius: 20,
  },
  on: { borderColor: ACCENT, backgroundColor: bibleColors.highlight },
  label: inFont('sansRegular', isNarrow ? 14 : 15),
});
