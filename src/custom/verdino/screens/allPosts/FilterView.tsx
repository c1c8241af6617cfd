/*
 * Lets the user pick a category: a pill shows the current one and opens a sheet with all choices,
 * and a press on a choice reports it and closes the sheet. The chosen category belongs to the
 * parent and comes back as a prop; only whether the sheet is open is kept here. With no categories
 * nothing is drawn.
 */
import { useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { circle } from '../../kit/pictures';
import { SlideModal } from '../../kit/SlideModal';
import { Touchable } from '../../kit/Touchable';
import { CheckmarkIcon, ChevronDown, CloseIcon } from '../../kit/VerdinoIcons';
import { VerdinoText } from '../../kit/VerdinoText';
import { ALL_CATEGORIES } from './list';

/**
 * selectedCategory may be empty, in which case the pill reads 'Categories'. To mark a row in the
 * sheet it must equal that row's name exactly.
 */
interface Props {
  selectedCategory: string;
  categories: string[];
  onSelect: (category: string) => void;
  borderColor?: string;
  filterTextColor?: string;
  fontFamily?: string;
}

/** The button above the list, and the sheet of categories that it opens. */
export function FilterView({
  selectedCategory,
  categories,
  onSelect,
  borderColor,
  filterTextColor,
  fontFamily,
}: Props) {
  // Comes before the early return, so the hook also runs while there are no categories yet and the
  // hook order holds once they arrive.
  const [isOpen, setOpen] = useState(false);
  if (categories.length === 0) return null;

  // The keyboard may still be up from the search field; it goes first, as it would share the
  // bottom of the screen with the sheet.
  const open = () => {
    Keyboard.dismiss();
    setOpen(true);
  };
  const close = () => setOpen(false);
  // The first row reports ALL_CATEGORIES itself, so onSelect has to know that value as well as the
  // real names.
  const choose = (name: string) => {
    onSelect(name);
    close();
  };
  // Colours the pill's label and arrow. The pill's border has a fallback of its own.
  const color = filterTextColor || '#3B3B3B';

  // The pill is 30 high, and a hitSlop of 7 above and below makes it 44 to the touch. In the sheet
  // the position serves as key and also tells the first row, which gets no line above it.
  return (
    <View style={[styles.bar, { borderColor: borderColor || 'transparent' }]}>
      <Touchable
        hitSlop={7}
        style={[styles.pill, { borderColor: filterTextColor || 'rgba(0,0,0,0.8)' }]}
        onPress={open}
      >
        <VerdinoText
          numberOfLines={1}
          style={styles.pillLabel}
          text={selectedCategory || 'Categories'}
          color={color}
          fontFamily={fontFamily}
        />
        <ChevronDown size={12} color={color} style={styles.chevron} />
      </Touchable>
      <SlideModal visible={isOpen} onClose={close} backdrop={styles.backdrop} style={styles.sheet}>
        <View style={styles.header}>
          <VerdinoText accessibilityRole="header" style={styles.heading} text="Categories" fontFamily={fontFamily} />
          <Touchable accessibilityLabel="Close" hitSlop={7} style={styles.close} onPress={close}>
            <CloseIcon size={18} />
          </Touchable>
        </View>
        <ScrollView contentContainerStyle={styles.choices}>
          <View style={styles.panel}>
            {[ALL_CATEGORIES, ...categories].map((name, at) => (
              <Touchable
                key={at}
                aria-selected={name === selectedCategory}
                style={[styles.row, at > 0 && styles.ruled]}
                onPress={() => choose(name)}
              >
                <VerdinoText style={styles.name} text={name} fontFamily={fontFamily} />
                {name === selectedCategory && <CheckmarkIcon size={16} color="rgba(194,133,115,1)" />}
              </Touchable>
            ))}
          </View>
        </ScrollView>
      </SlideModal>
    </View>
  );
}

/**
 * `as const` keeps 'row' and the others as literal types; as plain strings they wouldn't fit a
 * style once spread below.
 */
const line = { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' } as const;

/**
 * `line` is spread first so that later keys can override it. In `bar` the bottom edge has its own
 * width and colour, which beat the general ones, so the borderColor prop affects only the other
 * three sides. The sheet's height is fixed, and a long set of categories scrolls inside it.
 */
const styles = StyleSheet.create({
  bar: {
    ...line,
    marginBottom: 10,
    paddingHorizontal: 19,
    paddingVertical: 10,
    borderWidth: 1,
    borderBottomWidth: 0.4,
    borderBottomColor: 'rgba(59, 59, 59,0.2)',
  },
  pill: { ...line, height: 30, flexShrink: 1, gap: 8, paddingHorizontal: 14, borderWidth: 0.6, borderRadius: 30 },
  pillLabel: { flexShrink: 1, fontSize: 12 },
  // The shape stands off centre in its box.
  chevron: { marginTop: 4 },
  backdrop: { justifyContent: 'flex-end', backgroundColor: 'rgba(0,0,0,0.8)' },
  sheet: { height: 380, borderTopLeftRadius: 12, borderTopRightRadius: 12, backgroundColor: 'rgba(247,246,249,1)' },
  header: { ...line, paddingHorizontal: '5%', paddingVertical: 16 },
  heading: { fontSize: 18, fontWeight: '600' },
  close: { ...circle(30), alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.07)' },
  choices: { alignItems: 'center', paddingBottom: 48 },
  panel: { width: '90%', paddingHorizontal: 16, borderRadius: 12, backgroundColor: '#fff' },
  row: { ...line, minHeight: 48 },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: 'rgba(0, 0, 0, 0.1)' },
  name: { flexShrink: 1, fontSize: 15 },
});
