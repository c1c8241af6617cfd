import { useRoute } from '@react-navigation/native';
import { Fragment, memo, useRef, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, View, type LayoutChangeEvent, type StyleProp, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import type { AppPageBlock } from '@/api/records';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getTabBarAvoidingStyle } from '@/ui/device/scrolling';
import { AppList, scrollToOffset, type AppListProps, type ListRef } from '@/ui/lists';
import type { ListKind } from '@/ui/lists/listKinds';
import { useTabPress } from '@/ui/tabBar/useTabPress';
import { useTheme } from '@/ui/theme';
import { UnlessBroken } from '@/ui/widgets/UnlessBroken';
import { useWidgetsInText } from '../widgets/loading/useWidgetsInText';
import { BlockRow } from './BlockRow';
import { useRenderBlock, type BlockSettings } from './useRenderBlock';

export interface BlocksRendererProps extends BlockSettings {
  /** With their ids, from `transformBlocks`. Keep the list the same record: another one redraws the blocks. */
  blocks: readonly AppPageBlock[];
  /** What a block's content may take. Blocks keep 15 points free at both sides of it. */
  width?: number;
  wrapStyle?: ViewStyle;
  plexarnWrapStyle?: ViewStyle;
  renderBeforeBlocks?: () => ReactNode;
  style?: StyleProp<ViewStyle>;

  /** False: the blocks stand in something else that scrolls, and are as high as they need. */
  scrollEnabled?: boolean;
  onRefresh?: () => unknown;
  onRowLayout?: (index: number, event: LayoutChangeEvent) => void;
  initialNumToRender?: number;
  listProps?: Partial<AppListProps<AppPageBlock>>;
  /** Only a reason to redraw. */
  bottomTabBarHeight?: number;
}

type RenderItem = (row: { item: AppPageBlock; index: number }) => ReactElement;

const keyOf = ({ generatedId }: AppPageBlock, index: number) => generatedId ?? String(index);

/** The app's usual list reuses its rows, which would hand one block's player or web view to the next. */
const ListOfOwnRows = Animated.FlatList as unknown as ListKind;

/** Above any inset. */
const VERY_TOP = -500;

function ScrollingBlocks({ renderItem, listProps = {}, ...props }: BlocksRendererProps & { renderItem: RenderItem }) {
  const { blocks, blocksLoading = false, onRefresh, initialNumToRender = 10 } = props;
  const { colors } = useTheme();
  const configHash = useAppSelector(({ config }) => config.hash);
  const list: ListRef = useRef(null);
  useTabPress(() => scrollToOffset(list, VERY_TOP));

  return (
    <AppList
      key={configHash}
      ListComponent={ListOfOwnRows}
      {...listProps}
      {...{ initialNumToRender }}
      innerRef={list}
      data={blocks}
      keyExtractor={keyOf}
      renderItem={renderItem}
      removeClippedSubviews={false}
      loaded={!blocksLoading}
      refreshing={blocksLoading}
      onRefresh={onRefresh}
      refreshControlDisabled={!onRefresh}
      refreshColor={colors.textIconColor}
      progressViewOffset={listProps.contentInset?.top || listProps.progressViewOffset || 110}
      {...getTabBarAvoidingStyle(useRoute(), listProps.contentContainerStyle)}
    />
  );
}

function Blocks(props: BlocksRendererProps) {
  const { blocks, width, wrapStyle, plexarnWrapStyle, renderBeforeBlocks, style, scrollEnabled = true } = props;
  const { onRowLayout } = props;
  const renderBlock = useRenderBlock(props);
  useWidgetsInText(blocks, !scrollEnabled && !props.isByMember);
  const renderItem: RenderItem = ({ item, index }) => (
    <BlockRow block={item} onLayout={onRowLayout && ((event) => onRowLayout(index, event))}>
      {index === 0 && (
        <UnlessBroken content={item} type="block_rendering">
          {renderBeforeBlocks?.()}
        </UnlessBroken>
      )}
      {renderBlock(item, index, width, wrapStyle, plexarnWrapStyle, index === blocks.length - 1)}
    </BlockRow>
  );

  if (scrollEnabled) {
    return (
      <View style={[styles.screen, style]}>
        <ScrollingBlocks {...props} renderItem={renderItem} />
      </View>
    );
  }
  return (
    <View style={[styles.content, style]}>
      {blocks.map((item, index) => (
        <Fragment key={keyOf(item, index)}>{renderItem({ item, index })}</Fragment>
      ))}
    </View>
  );
}

const redrawnFor = ['blocks', 'blocksLoading', 'bottomTabBarHeight', 'width', 'customFontSize'] as const;

/** Draws the blocks of an app page, a lesson, a quiz, a post or a discussion. */
export const BlocksRenderer = memo(Blocks, (before, after) => redrawnFor.every((name) => before[name] === after[name]));

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flexGrow: 1 },
});
