import { useNavigation, type NavigationProp } from '@react-navigation/native';
import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, TextInput, View } from 'react-native';
import { BARHEIGHT, HEADERHEIGHT, Icon, useTheme, type IconRecord } from '@/kit';
import type { BibleParams } from '../params';
import backIcon from './pictures/backIcon.png';
import { ACCENT, bibleColors, inFont, LINE } from './theme';

interface ButtonProps {
  label: string;
  icon: IconRecord;
  size?: number;
  onPress: () => void;
}

const HeaderButton = ({ label, icon, size = 22, onPress }: ButtonProps) => (
  <Pressable accessibilityRole="button" aria-label={label} onPress={onPress} style={styles.button}>
    <Icon icon={icon} tintColor={ACCENT} styles={{ width: size, height: size }} />
  </Pressable>
);

function SearchField({ onDone }: { onDone: () => void }) {
  const navigation = useNavigation<NavigationProp<BibleParams>>();
  const [text, setText] = useState('');
  const search = () => {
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
  /** A tab's own screen has no way back. */
  isMain?: boolean;
  hideSearch?: boolean;
  tagVisibility?: boolean;
  /** With it there is a switch for the tags. */
  showTags?: (isShown: boolean) => void;
  /** A screen's further controls, below the title. */
  children?: ReactNode;
}

export function Header({ title, isMain, hideSearch, tagVisibility = false, showTags, children }: Props) {
  const navigation = useNavigation();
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
            {!isMain && <HeaderButton label="Back" icon={backIcon} size={20} onPress={() => navigation.goBack()} />}
          </View>
          <Text role="heading" numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          <View style={[styles.side, styles.end]}>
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
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { backgroundColor: bibleColors.white, borderBottomWidth: 1, borderBottomColor: LINE },
  bar: { height: HEADERHEIGHT, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 4 },
  side: { flexGrow: 1, flexBasis: 0, minWidth: 44, flexDirection: 'row' },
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
