/*
 * Picks the layout of a blog block. The table maps style names to three base views, some wrapped
 * to switch on extras, and CardsBlock receives it together with the inputs and the header. The
 * block's snake_case colour fields are renamed once here, so the views depend on ViewProps alone.
 */
import { StyleSheet } from 'react-native';
import { useTheme } from '@/kit';
import { CardsBlock } from '../../kit/CardsBlock';
import { USUAL_COUNT } from '../../kit/utils';
import { VerdinoText } from '../../kit/VerdinoText';
import type { BlockProps, VerdinoBlockData } from '../../types';
import { BlogCarouselView } from './BlogCarouselView';
import type { BlogCardItem, ViewProps } from './parts';
import { StyleThreeView } from './StyleThreeView';
import { StyleTwoView } from './StyleTwoView';

/**
 * All entries must accept plain ViewProps, since the same inputs serve whichever one is chosen.
 */
const views = {
  style1: BlogCarouselView,
  // per_page stands after the spread so that the fallback wins over a missing value; ?? keeps a
  // given 0.
  style2: (props: ViewProps) => <BlogCarouselView {...props} per_page={props.per_page ?? USUAL_COUNT} showTypeIcon />,
  style3: (props: ViewProps) => <StyleTwoView {...props} showIcon />,
  style4: StyleTwoView,
  style5: (props: ViewProps) => <StyleThreeView {...props} showTag showIcon />,
  style6: (props: ViewProps) => <StyleThreeView {...props} showTag />,
  style7: StyleThreeView,
  style8: (props: ViewProps) => <StyleThreeView {...props} showIcon />,
};

/** Some of the site's posts. Its header takes none of the block's colours, and has no "See all". */
export function BlogCardsBlock({ block: { data } }: BlockProps<VerdinoBlockData<BlogCardItem[]>>) {
  const { colors } = useTheme();
  const inputs: ViewProps = {
    title: data.title,
    block_data: data.block_data,
    per_page: data.per_page,
    primaryColor: data.primary_text_color,
    metaColor: data.meta_text_color,
    ctaColor: data.cta_text_color,
    ctaBg: data.cta_background_color,
  };
  // hide_title governs this header alone. The title also goes into inputs, where the carousel
  // draws it inside its own card.
  const header = data.hide_title ? null : (
    <VerdinoText accessibilityRole="header" style={styles.title} text={data.title} color={colors.textColor} />
  );
  return <CardsBlock data={data} views={views} inputs={inputs} header={header} />;
}

const styles = StyleSheet.create({
  title: { marginHorizontal: 20, marginBottom: 10, fontSize: 20, fontWeight: '600' },
});
