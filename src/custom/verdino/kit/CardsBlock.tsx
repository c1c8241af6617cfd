import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { VerdinoBlockData } from '../types';
import { useNavigator } from './links';
import { SectionHeader } from './SectionHeader';
import { mapDataOf, type AllPostsParams } from './seeAll';

interface Props<Inputs> {
  data: VerdinoBlockData;
  /** By `style_type`. Any other style leaves the header alone. */
  views: Record<string, ComponentType<Inputs>>;
  inputs: Inputs;
  /** What "See all" tells the screen with all items beyond the block's `mapData`. */
  seeAll?: AllPostsParams;
  /** Where it opens something else. */
  onSeeAll?: () => void;
  /** In place of the usual header; null for none. */
  header?: ReactNode;
}

/** The room around a block. */
export const BlockArea = ({ children }: { children: ReactNode }) => <View style={styles.area}>{children}</View>;

/** The frame of all card blocks: nothing without content, and otherwise the header and the view of the block's style. */
export function CardsBlock<Inputs extends object>({ data, views, inputs, seeAll, onSeeAll, header }: Props<Inputs>) {
  const navigation = useNavigator();
  const { block_data, style_type = '' } = data;
  if (!block_data || (Array.isArray(block_data) && block_data.length === 0)) return null;

  const openAllPosts = () =>
    navigation?.navigate('all_posts', {
      pageType: 'general',
      ...seeAll,
      mapData: { ...mapDataOf(data), ...seeAll?.mapData },
    });
  const StyleView = Object.hasOwn(views, style_type) ? views[style_type] : undefined;

  return (
    <BlockArea>
      {header === undefined ? (
        <SectionHeader
          hide={data.hide_title}
          title={data.title}
          showMore={Boolean(data.show_see_all)}
          bStyles={data.styles}
          seeAllText={data.see_all_translation_text}
          fontSize={data.see_all_font_size}
          onPress={onSeeAll ?? openAllPosts}
        />
      ) : (
        header
      )}
      {StyleView && <StyleView {...inputs} />}
    </BlockArea>
  );
}

const styles = StyleSheet.create({
  area: { paddingVertical: 14 },
});
