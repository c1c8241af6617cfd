/*
 * Draws the top of the Bible screens: a coloured strip behind the status bar, then either the
 * title row with its buttons or a search field, and for the reader a row of switches below. The
 * state kept here is whether the search field is open, and inside that field the typed text, which
 * is lost when it closes. The rest comes in through props, and taps go back out through callbacks,
 * except a search, which navigates to the results itself.
 */
import { useNavigation, type NavigationProp } from '@react-navigation/native';
import { useState } from 'react';
import { Pressable, StyleSheet, Text, TextInput, View, type ImageStyle } from 'react-native';
import { BARHEIGHT, HEADERHEIGHT, Icon, useTheme, type IconRecord } from '@/kit';
import type { BibleParams } from '../params';
import backIcon from './pictures/backIcon.png';
import { ReaderControls, type ReaderControlsProps } from './ReaderControls';
import { ACCENT, bibleColors, inFont, LINE } from './theme';

interface ButtonProps {
  label: string;
  icon: IconRecord;
  imgStyle?: ImageStyle;
  onPress: () => void;
}

/**
 * The area that takes the tap is 44 by 44 whatever the picture's size, since imgStyle reaches only
 * the picture.
 */
const HeaderButton = ({ label, icon, imgStyle = styles.icon, onPress }: ButtonProps) => (
  <Pressable accessibilityRole="button" aria-label={label} onPress={onPress} style={styles.button}>
    <Icon icon={icon} tintColor={ACCENT} styles={imgStyle} />
  </Pressable>
);

/**
 * Mounted anew each time the search opens, so it takes the focus and starts empty.
 */
function SearchField({ onDone }: { onDone: () => void }) {
  const navigation = useNavigation<NavigationProp<BibleParams>>();
  const [text, setText] = useState('');
  const search = () => {
    // Blanks alone start no search, and those around the words are cut off: '  love ' is sent as
    // 'love'. The field stays open afterwards, as only the close button calls onDone.
    if (text.trim()) navigation.navigate('searchResults', { Word: text.trim() });
  };
  return (
    <View style={styles.bar}>
      <TextInput
        autoFocus
        aria-label="Search the Bible"
        placeholder="Search the Bible"
        placeholderTextColor="#6B747B"
        returnKeyType="search"
        value={text}
        onChangeText={setText}
        onSubmitEditing={search}
        style={styles.field}
      />
      <HeaderButton label="Close search" icon={{ fontIconName: 'times', weight: 400 }} onPress={onDone} />
    </View>
  );
}

interface Props {
  title: string;
  /** What the back button does. */
  ImgonPress: () => void;
  /** The back button's picture and its size. */
  source?: IconRecord;
  imgStyle?: ImageStyle;
  /** A tab's own screen has no way back. */
  isMain?: boolean;
  hideSearch?: boolean;
  /**
   * Drawn only together with redirectFromLink.
   */
  bibleVersion?: string;
  /** Opened at a verse. A link can change the version, so then the header names it. */
  redirectFromLink?: boolean;
  /**
   * Which way the tag switch stands. It has no effect without showTags.
   */
  tagVisibility?: boolean;
  /** With it there is a switch for the tags. */
  showTags?: (isShown: boolean) => void;
}

/** The reader has its switches below the title. */
type OfScreen = ({ screenname: 'verses' } & ReaderControlsProps) | { screenname?: 'Search' };

/**
 * The check of screenname for 'verses' also narrows the type, which is what lets the props be
 * handed on to ReaderControls whole.
 */
export function Header(props: Props & OfScreen) {
  const { title, ImgonPress, isMain, hideSearch, bibleVersion, tagVisibility = false, showTags } = props;
  const { source = backIcon, imgStyle = styles.back, redirectFromLink } = props;
  const { colors } = useTheme();
  const [isSearching, setIsSearching] = useState(false);
  return (
    <View style={styles.header}>
      {/* The status bar's symbols are coloured to suit the site's header. */}
      <View style={{ height: BARHEIGHT, backgroundColor: colors.headerBg }} />
      {isSearching ? (
        <SearchField onDone={() => setIsSearching(false)} />
      ) : (
        <View style={styles.bar}>
          <View style={styles.side}>
            {!isMain && <HeaderButton label="Back" icon={source} imgStyle={imgStyle} onPress={ImgonPress} />}
          </View>
          <Text role="heading" numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          <View style={[styles.side, styles.end]}>
            {redirectFromLink && <Text style={styles.version}>{bibleVersion}</Text>}
            {showTags && (
              <HeaderButton
                label={tagVisibility ? 'Hide tags' : 'Show tags'}
                icon={{ fontIconName: 'tag', fontIconVariant: tagVisibility ? 'filled' : 'lined' }}
                onPress={() => showTags(!tagVisibility)}
              />
            )}
            {!hideSearch && (
              <HeaderButton
                label="Search"
                icon={{ fontIconName: 'search', weight: 400 }}
                onPress={() => setIsSearching(true)}
              />
            )}
          </View>
        </View>
      )}
      {props.screenname === 'verses' && <ReaderControls {...props} />}
    </View>
  );
}

/**
 * The two sides share the free width equally from a basis of zero, so the title stays in the
 * middle even when only one side has a button. A long title shrinks and is cut to one line, while
 * each side keeps at least 44, the width of one button.
 */
const styles = StyleSheet.create({
  header: { backgroundColor: bibleColors.white, borderBottomWidth: 1, borderBottomColor: LINE },
  bar: { minHeight: HEADERHEIGHT, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 4 },
  side: { flexGrow: 1, flexBasis: 0, minWidth: 44, flexDirection: 'row' },
  icon: { width: 22, height: 22 },
  back: { width: 20, height: 20 },
  version: { ...inFont('sansRegular', 15), paddingHorizontal: 12 },
  end: { justifyContent: 'flex-end' },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  title: { ...inFont('sansBold', 20), flexShrink: 1 },
  field: {
    ...inFont('sansRegular', 17),
    flex: 1,
    height: 36,
    marginStart: 12,
    paddingHorizontal: 12,
    paddingVertical: 0,
    borderRadius: 10,
    backgroundColor: '#f2f2f2',
  },
});
