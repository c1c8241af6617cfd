/*
 * Shows all products in two columns, with a search field on top and category chips that scroll
 * along with the list. Filtering happens here, over the products already passed in: typing or
 * choosing a chip changes local state, and the shown products are worked out again at each render.
 * Nothing is sent back to the loader.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { BARHEIGHT, DEVICE_WIDTH } from '@/kit';
import { Strip } from '../../kit/Strip';
import { Touchable } from '../../kit/Touchable';
import { useStatusBar } from '../../kit/useStatusBar';
import { SearchIcon } from '../../kit/VerdinoIcons';
import { VerdinoText } from '../../kit/VerdinoText';
import { ProductItem, productLook, type Affixes } from '../../renderers/dynamic/ProductList';
import { categoriesOf, titleOf, withTitle, type ListItem } from './list';
import { Back, Empty, listBehaviour, Loading, SearchField, type ScreenProps } from './parts';

/** Narrower only where two wouldn't fit. */
const imageWidth = Math.min(170, (DEVICE_WIDTH - 50) / 2);

/**
 * Affixes are the texts around a product's fields, which ProductItem needs and this grid only
 * passes on.
 */
type Props = ScreenProps & Affixes & { products: ListItem[] };

/**
 * `item` gathers the props not named here, such as handlePress and the affixes, and is spread into
 * each ProductItem. The props written after it there win over equal names.
 */
export function AllPostsProductGrid({ goBack, isLoading, products, bStyles, categories, ...item }: Props) {
  useStatusBar('dark', '#fff');
  const [searchText, setSearchText] = useState('');
  const [chip, setChip] = useState('');
  // Search and chips each start from all products: the one that was used last decides.
  const [isByChip, setByChip] = useState(false);
  // With no chip chosen the filter looks for an empty string, which each string includes, so all
  // products show. Both sides are lowercased, so case doesn't matter.
  const shown = isByChip
    ? products.filter((product) => categoriesOf(product).toLowerCase().includes(chip.toLowerCase()))
    : withTitle(products, searchText);

  // Switches the decision to the text. The chosen chip isn't cleared by this.
  const search = (text: string) => {
    setSearchText(text);
    setByChip(false);
  };
  // Pressing the marked chip again clears it. With 'Shoes' chosen, a second press sets '' and the
  // grid shows all products; a press on another chip replaces it, so at most one is chosen.
  const choose = (name: string) => {
    setChip(name === chip ? '' : name);
    setByChip(true);
  };

  // An element rather than a component: an inline component would be a new type at each render,
  // and the strip would be remounted and lose its scroll position. As the list's header it also
  // remains when no product matches, so another chip can be chosen. Names serve as keys and must
  // differ from each other.
  const chips = (
    <>
      <VerdinoText
        accessibilityRole="header"
        style={styles.heading}
        text="Categories"
        color={bStyles?.nav_bar_text_color || 'black'}
      />
      <Strip gap={8} keyboardShouldPersistTaps="handled" contentContainerStyle={styles.chips}>
        {categories.map((name) => (
          <Touchable
            key={name}
            aria-selected={name === chip}
            hitSlop={4}
            style={[styles.chip, { borderColor: bStyles?.border_color || '#CCCCCC' }, name === chip && styles.selected]}
            onPress={() => choose(name)}
          >
            <VerdinoText style={styles.chipLabel} text={name} color={bStyles?.body_text_color || 'black'} />
          </Touchable>
        ))}
      </Strip>
    </>
  );

  // The search field sits outside the list, so it stays mounted while the results below it change.
  return (
    <View style={styles.screen}>
      <View style={styles.top}>
        <Back size={20} color="black" onPress={goBack} />
        <View style={styles.search}>
          <SearchIcon size={24} />
          <SearchField placeholderTextColor="#6B7075" value={searchText} onChangeText={search} />
        </View>
      </View>
      {isLoading ? (
        <Loading />
      ) : (
        <FlatList
          {...listBehaviour}
          data={shown}
          numColumns={2}
          columnWrapperStyle={styles.row}
          ListHeaderComponent={chips}
          ListEmptyComponent={<Empty text="No Product to display" />}
          renderItem={({ item: post }) => (
            <ProductItem
              {...item}
              {...productLook(bStyles)}
              post={post}
              title={titleOf(post)}
              image={post.featured_image}
              block_field_1={post.verdino_fields?.block_field_1}
              block_field_2={post.verdino_fields?.block_field_2}
              noMargin
              imageWidth={imageWidth}
              marginBottom={30}
            />
          )}
        />
      )}
    </View>
  );
}

/**
 * The row's padding of 20 on both sides plus 10 between the columns makes up the 50 taken off in
 * imageWidth. A screen 375 wide gives images of 162.5, while one of 400 would give 175 and is held
 * at 170; space-between spreads what is left. Change the padding and that sum together.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, paddingTop: BARHEIGHT, backgroundColor: '#fff' },
  top: { paddingHorizontal: 20, paddingBottom: 10 },
  search: {
    height: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    borderRadius: 25,
    backgroundColor: '#F3F4F5',
  },
  heading: { marginTop: 10, marginHorizontal: 20, fontSize: 18, fontWeight: 'bold' },
  chips: { paddingTop: 12, paddingBottom: 20 },
  chip: { height: 36, justifyContent: 'center', paddingHorizontal: 16, borderWidth: 1, borderRadius: 18 },
  selected: { backgroundColor: 'rgba(227, 227, 227,0.6)' },
  chipLabel: { fontSize: 12, fontWeight: 'bold' },
  row: { justifyContent: 'space-between', paddingHorizontal: 20 },
});
