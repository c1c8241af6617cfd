/*
 * Puts the table of contents together and holds the state that its parts share: version, order,
 * tag visibility, the open chip and the open dialog. The chosen order selects a list of books,
 * headings are added to it, and the result goes to the list as rows. Pressing a chapter stores the
 * reading position and then navigates to the reader with the same values. The version is kept in
 * the stored settings as well as in state, while the order lives in state alone and starts as
 * Traditional each time the screen is mounted.
 */
import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { useFocusEffect } from '@react-navigation/native';
import { use, useCallback, useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View, type DimensionValue } from 'react-native';
import { isIos } from '@/kit';
import { Header } from '../look/Header';
import { ACCENT, inFont } from '../look/theme';
import { VersionMediaIcons } from '../look/VersionMediaIcons';
import type { ScreenProps } from '../params';
import { fetchBooks } from '../service';
import { DEFAULT_VERSION, readSetting, storePosition, storeSetting } from '../storedSettings';
import { BookList } from './BookList';
import { ChipPopover, type OpenChip } from './chips';
import { ChoiceDialog } from './ChoiceDialog';
import { bookOrders, withHeadings, type BookOrder } from './orders';
import type { Book } from './table';

/**
 * The names double as the stored setting and as the label of the button. The map swaps each
 * `audioDisabled` flag for ready-made icons, because the dialog knows only name, description and
 * icons.
 */
const versions = [
  { name: 'ESV', description: 'English Standard Version® - Hear the Word Audio Bible (DEFAULT)' },
  { name: 'KJV', description: 'King James Version' },
  { name: 'NASB', description: 'New American Standard Bible (NASB)', audioDisabled: true },
  { name: 'WEB', description: 'World English Bible - Audio Edition' },
].map(({ audioDisabled, ...version }) => ({ ...version, icons: <VersionMediaIcons audioDisabled={audioDisabled} /> }));

/**
 * `as const` keeps the names as literal types, so that the dialog can hand them to `setOrder`
 * without a cast.
 */
const orders = [{ name: 'Traditional' }, { name: 'Historical' }, { name: 'Chronological' }] as const;

/** Read on each return, since a reference link changes the stored version too. */
function useVersion() {
  const [version, setVersion] = useState(DEFAULT_VERSION);
  // Sets and stores in one step, so that screen and setting agree. It has to keep its identity
  // between renders: the focus effect depends on it and would otherwise read the setting again
  // after each render.
  const choose = useCallback((chosen: string) => {
    setVersion(chosen);
    storeSetting('customBibleVersion', chosen);
  }, []);
  useFocusEffect(
    useCallback(() => {
      // With nothing stored yet, the default is written too, so that later readers of the setting
      // find a value.
      void readSetting('customBibleVersion').then((stored) => (stored ? setVersion(stored) : choose(DEFAULT_VERSION)));
    }, [choose]),
  );
  return [version, choose] as const;
}

/** The service's list is in the traditional order, and stands in for no other. */
function useBooks(order: BookOrder) {
  const [served, setServed] = useState<Book[]>();
  // Asked for once per mount and with the default version, whichever version is chosen: the list
  // supplies names and chapters, not text.
  useEffect(() => {
    void fetchBooks(DEFAULT_VERSION).then((list) => {
      // A missing list, or one with a book that lacks its array of chapters, is passed over,
      // because the chapter grid maps over that array. The built-in table then stays in use.
      if (list?.every(({ chapters }) => Array.isArray(chapters))) setServed(list);
    });
  }, []);
  // A late answer can't disturb another order: under Historical the left side is false whether or
  // not a list was served. Under Traditional the built-in books show until one is.
  return (order === 'Traditional' && served) || bookOrders[order].books;
}

const OutlinedButton = ({ label, width, onPress }: { label: string; width: DimensionValue; onPress: () => void }) => (
  <Pressable accessibilityRole="button" onPress={onPress} style={[styles.button, { minWidth: width }]}>
    <Text style={styles.label}>{label}</Text>
  </Pressable>
);

/** The Bible's table of contents. */
export function BooksScreen({ navigation, route }: ScreenProps<'customScreen'>) {
  const [version, chooseVersion] = useVersion();
  const [order, setOrder] = useState<BookOrder>('Traditional');
  const [tagVisibility, showTags] = useState(false);
  const [openChip, setOpenChip] = useState<OpenChip>();
  // One state for both dialogs, so they can't be open at the same time.
  const [dialog, setDialog] = useState<'version' | 'order'>();
  const rows = withHeadings(useBooks(order));
  const isMain = Boolean(route.params?.isMainNavigator);
  // Read from the context directly because the value is simply undefined outside a tab navigator,
  // where the library's own hook would throw.
  const tabBarHeight = use(BottomTabBarHeightContext);

  const closeDialog = () => setDialog(undefined);
  // `chapterIndex` is the row's position in the list with its headings, not a chapter. John has 44
  // in the traditional order: two headings, 39 older books and three Gospels come before it,
  // counted from 0.
  const openChapter = ({ name, book_id }: Book, chapter: number, chapterIndex: number) => {
    const position = { chapter, book: name, BookId: book_id, bookVersion: version };
    storePosition(position);
    storeSetting('chapterIndex', chapterIndex);
    navigation.navigate('infinitescroll', { ...position, chapterIndex });
  };

  // The popover comes after the list, so that it is drawn over it. Its layer fills this view, from
  // which it measures its own place.
  return (
    <View style={[styles.screen, isIos && isMain && { paddingBottom: tabBarHeight }]}>
      <Header
        title="Books"
        ImgonPress={() => navigation.goBack()}
        isMain={isMain}
        showTags={showTags}
        tagVisibility={tagVisibility}
      />
      <View style={styles.buttons}>
        <OutlinedButton label={version.replace('ENG', '')} width="25%" onPress={() => setDialog('version')} />
        <OutlinedButton label={order} width="35%" onPress={() => setDialog('order')} />
      </View>
      <BookList
        rows={rows}
        order={order}
        tagVisibility={tagVisibility}
        onOpenChip={setOpenChip}
        onOpenChapter={openChapter}
      />
      {openChip && <ChipPopover chip={openChip} onClose={() => setOpenChip(undefined)} />}
      <ChoiceDialog
        title="Bible Version"
        visible={dialog === 'version'}
        choices={versions}
        chosen={version}
        onChoose={chooseVersion}
        onClose={closeDialog}
      />
      <ChoiceDialog
        title="Book Order"
        visible={dialog === 'order'}
        choices={orders}
        chosen={order}
        onChoose={setOrder}
        onClose={closeDialog}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  buttons: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 16, paddingVertical: 10 },
  button: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderWidth: 2,
    borderColor: ACCENT,
    borderRadius: 22,
  },
  label: inFont('sansBold', 16),
});
