/*
 * Shows a sheet with a search bar over a two-column grid of GIFs, and reports the one that is
 * pressed. useGifSearch holds the term, the results and the paging: the header changes the term,
 * the end of the grid asks for more, and the closed sheet resets the search. Loading, failure and
 * an empty result are shown inside the grid. A press on a GIF does not close the sheet here, so
 * that is left to the owner of modalRef.
 */
import { useEffect, useRef, useState, type ComponentRef, type Ref, type RefObject } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import type { FlatList, FlatListProps, StyleProp, TextInput, ViewStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { isColorDark } from '@/lib/colors';
import { select } from '@/platform/os';
import { AnimatedSearchBar } from '@/ui/header';
import { Icon } from '@/ui/icons';
import { AppImage } from '@/ui/images';
import { ErrorText } from '@/ui/labels/ErrorText';
import { SpinnerRow } from '@/ui/loaders';
import { PortalScrollableModal, ScrollableModal, type SheetControls } from '@/ui/modals';
import { DEVICE_HEIGHT, DEVICE_WIDTH, LIGHT_GREY_COLOR, STATUS_BAR_HEIGHT } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import type { ChosenGif, GifRecord } from '../records';
import { useGifSearch } from './useGifSearch';

interface Props extends Look {
  /** The composer opens and closes the sheet through it. */
  modalRef: Ref<SheetControls>;
  onGifPress: (chosen: ChosenGif) => unknown;
  onOpen?: () => unknown;
  onClose?: () => unknown;
  onClosed?: () => unknown;
  /** The person cancelled the search. */
  forceClose?: () => unknown;
  /**
   * Besides giving the parent access to the field, this ref is how the text is cleared after
   * closing.
   */
  searchInputRef?: RefObject<ComponentRef<typeof TextInput> | null>;
  dismissKeyboardOnCancel?: boolean;
  width?: number;
  /** On iOS; Android's sheet fills the screen. */
  height?: number;
  /** The sheet lies where the picker stands, as inside another window, and not over the whole app. */
  withSystemModal?: boolean;
  androidModalStyle?: StyleProp<ViewStyle>;
}

/**
 * Compared with the picker's width and not a cell's: at 600 the cells still load the small file,
 * above it the large one.
 */
const WIDEST_WITH_SMALL_GIFS = 600;

/**
 * The grid uses this as its empty component, so a failure is told only when there are no GIFs to
 * show. An error that comes while results are listed leaves them in place.
 */
function NoGifs({ hasFailed, ...look }: Look & { hasFailed: boolean }) {
  const { t, global, colors } = useLook(look);
  return (
    <View style={styles.empty}>
      <Icon fontIconName={hasFailed ? 'cloud-slash' : 'image-slash'} size={30} tintColor={colors.textColor} />
      {hasFailed ? (
        <ErrorText style={global.errorGiphy}>{t('gifs:error')}</ErrorText>
      ) : (
        <Text style={global.errorGiphy}>{t('empty:resultsTitle')}</Text>
      )}
    </View>
  );
}

/** A sheet to search for a GIF and choose it. */
export function GifSelector({
  width = DEVICE_WIDTH,
  height = DEVICE_HEIGHT - 10 - STATUS_BAR_HEIGHT,
  ...props
}: Props) {
  const look = useLook(props);
  const { t, global, colors } = look;
  const { gifs, loading, error, paginating, searchTerm, setSearchTerm, resetSearch, loadMoreGifs } = useGifSearch();
  // Worked out once on mount, so a later change of width leaves the cells as they are. A width of
  // 400 gives cells of 185 by 120. Two of them with their start margins of 10 take 390, which
  // leaves 10 at the far edge.
  const [cellSize] = useState({ width: Math.floor(width / 2 - 15), height: Math.floor(0.3 * width) });
  const list = useRef<FlatList>(null);

  // The end of a load brings the grid back to its top, so the results of a new term do not open
  // halfway down. It follows loading and not paginating, since a further page must not move the
  // list.
  useEffect(() => {
    if (!loading) list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [loading]);

  // Custom code can put its own component in place of the search bar. It is also handed the
  // default bar as SearchComponent, so it can wrap that one.
  const header = (
    <View style={[styles.header, { backgroundColor: colors.headerBg, borderBottomColor: colors.borderColor }]}>
      <HookComponent
        Default={AnimatedSearchBar}
        Custom={getExternalCodeSetup().searchScreenApiHooks.SearchInputComponent}
        {...{ t, global, colors, searchTerm, setSearchTerm }}
        innerRef={props.searchInputRef}
        inputProps={{ placeholder: t('common:searchGIPHYPlaceholder') }}
        onDone={props.forceClose}
        autoFocus
        dismissKeyboardOnCancel={props.dismissKeyboardOnCancel}
        lightStyle={isColorDark(colors.headerBg)}
        cancelSearchTextStyle={{ color: colors.headerIconColor }}
        SearchComponent={AnimatedSearchBar}
      />
    </View>
  );

  // The search field asks for the focus, so the keyboard may be up while the grid is used: with
  // persisted taps the first tap chooses a GIF and does not merely close the keyboard. More is
  // asked for once less than 0.4 of the list's visible height is left below.
  const grid: FlatListProps<GifRecord> = {
    data: gifs,
    numColumns: 2,
    initialNumToRender: 4,
    keyExtractor: ({ id }) => `gif-${id}`,
    // The large files are reported whichever size the cell shows. A GIF without the wanted size
    // gives an undefined uri, and its cell keeps its place with the grey background.
    renderItem: ({ item: { title, gif, image } }) => (
      <TouchableOpacity
        role="button"
        aria-label={title || t('player:gif')}
        activeOpacity={0.8}
        onPress={() => props.onGifPress({ gif: gif.large, image: image.large })}
        style={[styles.cell, cellSize]}
      >
        <AppImage source={{ uri: gif[width > WIDEST_WITH_SMALL_GIFS ? 'large' : 'small']?.url }} style={cellSize} />
      </TouchableOpacity>
    ),
    onEndReached: loadMoreGifs,
    onEndReachedThreshold: 0.4,
    keyboardShouldPersistTaps: 'always',
    keyboardDismissMode: 'none',
    ListHeaderComponent: loading ? <SpinnerRow /> : undefined,
    ListEmptyComponent: loading ? undefined : <NoGifs {...look} hasFailed={!!error} />,
    // Always as high: a list that grew by its spinner would reach its end, and ask, again and again.
    ListFooterComponent: <View style={styles.footer}>{paginating && <SpinnerRow />}</View>,
    style: [styles.fill, { backgroundColor: error || !gifs.length ? colors.bodyFrontBg : colors.bodyBg }],
  };

  // Changing withSystemModal while the sheet is open would mount a new sheet, as React sees
  // another component type.
  const Sheet = props.withSystemModal ? ScrollableModal : PortalScrollableModal;
  return (
    <Sheet
      ref={props.modalRef}
      listRef={list}
      threshold={120}
      adjustToContentHeight={false}
      adjustToContentHeightOnkeyboardHide
      modalStyle={select<StyleProp<ViewStyle>>({
        ios: { height, backgroundColor: colors.bodyBg },
        android: [styles.fill, props.androidModalStyle],
      })}
      HeaderComponent={header}
      flatListProps={grid}
      onOpen={props.onOpen}
      onClose={props.onClose}
      onClosed={() => {
        // This waits until the sheet has closed, so the results do not change in sight. The search
        // and the field are reset before the parent is told, so its handler runs after both.
        resetSearch();
        props.searchInputRef?.current?.clear();
        props.onClosed?.();
      }}
    />
  );
}

const styles = StyleSheet.create({
  fill: { flexGrow: 1 },
  header: { padding: 12, borderBottomWidth: StyleSheet.hairlineWidth },
  cell: { marginTop: 10, marginStart: 10, borderRadius: 8, overflow: 'hidden', backgroundColor: LIGHT_GREY_COLOR },
  empty: { alignItems: 'center', paddingTop: 60 },
  footer: { height: 80 },
});
