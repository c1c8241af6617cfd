/*
 * Turns a block of video data into one of six card rows. `rowOf` pairs a card with an arrangement
 * and returns a component that maps the block's items and colours to card props. A press first
 * offers the link to the YouTube popup and goes on to the link opener if `play` returns something
 * falsy.
 */
import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CardsBlock } from '../../kit/CardsBlock';
import { useOpenLink } from '../../kit/links';
import { Strip } from '../../kit/Strip';
import { firstItems } from '../../kit/utils';
import type { BlockProps, Texts, VerdinoBlockData } from '../../types';
import { useYouTubePopup } from '../useYouTubePopup';
import { BannerCard, ByteCard, LessonCard, PlainBannerCard, SquareCard } from './cards';
import type { CardProps } from './parts';
import { PodcastCard } from './PodcastCard';

type VideoCardItem = Texts<'primary_graphic' | 'title' | 'metadata_1' | 'subtitle' | 'deep_link'>;
type Data = VerdinoBlockData<VideoCardItem[]>;

/**
 * Called at module level, so each row is one lasting component type. Calling it during a render
 * would make a new type each time, and React would remount the row and lose its popup.
 */
const rowOf = (Card: ComponentType<CardProps>, arrange: (cards: ReactNode) => ReactNode) =>
  function VideoRow({ data }: { data: Data }) {
    const openLink = useOpenLink();
    const { play, popup } = useYouTubePopup();
    // Cards are keyed by position, as the items carry no id here. `metadata_1` is shown as the
    // duration, and `meta_text_color` colours both the pill's text and the subtitle.
    const cards = firstItems(data.block_data, data.per_page).map((item, at) => (
      <Card
        key={at}
        image={item.primary_graphic}
        title={item.title}
        duration={item.metadata_1}
        subtitle={item.subtitle}
        fontFamily={data.styles?.body_text?.family}
        markColor={data.cta_background_color}
        pillColor={data.meta_text_background_color}
        pillTextColor={data.meta_text_color}
        titleColor={data.primary_text_color}
        subtitleColor={data.meta_text_color}
        onPress={() => play(item.deep_link) || openLink(item.deep_link)}
      />
    ));
    return (
      <>
        {arrange(cards)}
        {popup}
      </>
    );
  };

const VerdinoPodcast = rowOf(PodcastCard, (cards) => <Strip gap={6}>{cards}</Strip>);
const VerdinoVideoBanner2 = rowOf(PlainBannerCard, (cards) => <Strip gap={10}>{cards}</Strip>);
/**
 * Square cards are 48% wide, so two fill a line of the wrapping grid and the remaining 4% becomes
 * the space between them.
 */
const VerdinoVideoSquareCard = rowOf(SquareCard, (cards) => <View style={[styles.inset, styles.grid]}>{cards}</View>);
const VerdinoVideoLesson = rowOf(LessonCard, (cards) => <View style={styles.inset}>{cards}</View>);
const VerdinoVideoBanner = rowOf(BannerCard, (cards) => <Strip gap={10}>{cards}</Strip>);
/**
 * These come with no wrapper, since `ByteCard` sets its own width, centring and bottom margin.
 */
const VerdinoVideoByte = rowOf(ByteCard, (cards) => cards);

/**
 * Adding a style takes a card, a `rowOf` call at module level and a key here.
 */
const views = {
  style1: VerdinoPodcast,
  style2: VerdinoVideoBanner2,
  style3: VerdinoVideoSquareCard,
  style4: VerdinoVideoLesson,
  style5: VerdinoVideoBanner,
  style6: VerdinoVideoByte,
};

/** Cards that play a YouTube link over the page, and open any other as the app opens links. */
export const VideoCardsBlock = ({ block: { data } }: BlockProps<Data>) => (
  <CardsBlock data={data} views={views} inputs={{ data }} seeAll={{ category: data.selected_category }} />
);

const styles = StyleSheet.create({
  inset: { paddingHorizontal: 20 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
});
