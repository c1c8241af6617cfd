/*
 * Draws the two streamer blocks: a row of posters for videos or collections, or one banner that
 * leads to the streamer's own screen. The videos block is always a poster strip, while the
 * collections block lets `style_type` choose between strip and banner. Both are wrapped in
 * `withRestrictedAccess`, and the strip calls the `handleRestrictedAccess` from its props when a
 * restricted item is pressed. Presses end in `navigation.navigate`, with `website` and `token`
 * handed along for the next screen.
 */
import { StyleSheet } from 'react-native';
import { titleTrim } from '@/kit';
import { BlockArea } from '../kit/CardsBlock';
import { Picture } from '../kit/pictures';
import { isRestricted, withRestrictedAccess, type RestrictedAccessProps } from '../kit/restrictedAccess';
import { SectionHeader } from '../kit/SectionHeader';
import { Shade } from '../kit/Shade';
import { Strip } from '../kit/Strip';
import { Touchable } from '../kit/Touchable';
import { firstItems, listOf } from '../kit/utils';
import { VerdinoText } from '../kit/VerdinoText';
import type { AppStyleSet, BlockProps, Texts, VerdinoBlockData } from '../types';
import { NO_POSTER, Poster } from './posters';
import { firstCategory, visibleItems, type StreamerItem } from './records';

interface Data extends VerdinoBlockData<StreamerItem[]> {
  'verdino-streamer-settings'?: Texts<'banner-title' | 'banner-image' | 'button-text'>;
}

type Props = BlockProps<Data> & RestrictedAccessProps;

/**
 * `showsSeeAll` is only a default: `show_see_all` from the site wins when it is set, even when it
 * is false, because it is joined with `??`. `tag` stands in on a poster whose item has no
 * category.
 */
const strips = {
  videos: { tag: 'Videos', size: { width: 150, height: 200 }, showsSeeAll: true },
  collections: { tag: 'Collections', size: { width: 286, height: 200 }, showsSeeAll: false },
};

function PosterStrip({
  type,
  block: { data },
  navigation,
  token,
  website,
  handleRestrictedAccess,
}: Props & { type: keyof typeof strips }) {
  const { tag, size, showsSeeAll } = strips[type];
  // The full list goes to the see-all screen, before any filter or cut. For the strip,
  // `visibleItems` runs before `firstItems`, so `per_page` counts what is left after the filter,
  // and hidden items use up no places.
  const movies = listOf(data.block_data);
  const passed = { type, token, website };
  // A restricted item can still be in the strip when `access_control_filter` is off, as
  // `visibleItems` then returns the list unchanged. Its press must therefore be checked here, or
  // it would open the details like the others.
  const open = (movie: StreamerItem) =>
    isRestricted(movie) ? handleRestrictedAccess(movie) : navigation.navigate('video_details', { ...passed, movie });
  return (
    <BlockArea>
      <SectionHeader
        title={data.title}
        bStyles={data.styles}
        seeAllText={data.see_all_translation_text}
        fontSize={data.see_all_font_size}
        showMore={data.show_see_all ?? showsSeeAll}
        onPress={() =>
          navigation.navigate('streamer_all', {
            ...passed,
            movies,
            appStyle: data.styles,
            directoryVisibility: data.directory_visibility,
          })
        }
      />
      <Strip>
        {firstItems(visibleItems(movies, data.access_control_filter), data.per_page).map((item, at) => (
          <Poster
            key={at}
            size={size}
            poster={item.featured_image}
            title={titleTrim(item.title)}
            genre={firstCategory(item.category) || tag}
            appStyle={data.styles}
            onPress={() => open(item)}
          />
        ))}
      </Strip>
    </BlockArea>
  );
}

interface BannerProps extends Texts<'image' | 'title' | 'ctaText'> {
  style?: AppStyleSet;
  onPress: () => void;
}

/**
 * The colour and the button text fall back through `||`, so an empty setting counts as a missing
 * one. The title has no fallback.
 */
const StreamerBanner = ({ image, title, ctaText, style, onPress }: BannerProps) => (
  <Picture uri={image} style={styles.banner}>
    <Shade />
    <VerdinoText text={title} color="#fff" fontFamily={style?.app_heading?.family} style={styles.title} />
    <Touchable
      hitSlop={4}
      onPress={onPress}
      style={[styles.button, { backgroundColor: style?.accent_color || '#FF7361' }]}
    >
      <VerdinoText
        text={ctaText || 'Explore'}
        color="#fff"
        fontFamily={style?.app_heading?.family}
        style={styles.label}
      />
    </Touchable>
  </Picture>
);

export const StreamerVideosBlock = withRestrictedAccess((props: Props) => <PosterStrip {...props} type="videos" />);

/**
 * `style2` gives the strip and `style1` the banner. Another style, or none at all, draws nothing.
 * The banner takes its texts from the settings and does not read `block_data`, so it shows even
 * when the list is empty.
 */
export const StreamerCollectionsBlock = withRestrictedAccess((props: Props) => {
  const { block, navigation, website, token } = props;
  const { style_type, access_control_filter, directory_visibility, 'verdino-streamer-settings': banner } = block.data;
  if (style_type === 'style2') return <PosterStrip {...props} type="collections" />;
  if (style_type !== 'style1') return null;
  return (
    <StreamerBanner
      image={banner?.['banner-image']}
      title={banner?.['banner-title']}
      ctaText={banner?.['button-text']}
      style={block.data.styles}
      onPress={() => navigation.navigate('streamer', { website, token, access_control_filter, directory_visibility })}
    />
  );
});

const styles = StyleSheet.create({
  banner: {
    height: 219,
    alignItems: 'flex-start',
    justifyContent: 'flex-end',
    gap: 10,
    margin: 16,
    padding: 16,
    borderRadius: 12,
    backgroundColor: NO_POSTER,
  },
  title: { maxWidth: '70%', fontSize: 24, fontWeight: 'bold' },
  button: {
    minWidth: 84,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 10,
  },
  label: { fontSize: 14, fontWeight: '600' },
});
