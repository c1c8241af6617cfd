/*
 * Draws the first story of a block as a large card and opens the story viewer when it is pressed.
 * The card holds the open state and passes the block's fonts, colours and token on to
 * `ModalContent`, which fetches the slides itself by the teaser's id. So the block's data need to
 * hold no more than the teaser.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BlockArea } from '../kit/CardsBlock';
import { dynamicStyles } from '../kit/dynamicStyles';
import { circle, Overlay, Picture } from '../kit/pictures';
import { Touchable } from '../kit/Touchable';
import { hex2rgb, listOf } from '../kit/utils';
import { PlaySvg } from '../kit/VerdinoIcons';
import { VerdinoText } from '../kit/VerdinoText';
import type { BlockProps, Numeric, Texts, VerdinoBlockData } from '../types';
import { ModalContent } from './ModalContent';

/**
 * `id` is the one field that must be there, as the viewer builds its request from it.
 */
type StoryTeaser = { id: Numeric } & Texts<
  'featured_image' | 'author_avatar' | 'title' | 'author_name' | 'story_highlight'
>;
type Props = BlockProps<VerdinoBlockData<StoryTeaser[]>>;

/**
 * `website` falls back to an empty string because the viewer requires a string, while the block's
 * props may lack it.
 */
function StoryCard({ story, block: { data }, website = '', token }: Props & { story: StoryTeaser }) {
  // The viewer stays in the tree below but renders nothing while this is false. Its request is
  // therefore sent on a press, not when the page is drawn, and closing it discards the slides and
  // the position.
  const [isOpen, setOpen] = useState(false);
  // The styles are optional, so each read of them needs the question mark; a block without them
  // gets the fallback colours.
  const fontFamily = data.styles?.body_text?.family;
  // Shared by the author's name and the highlight, so that both follow the block's meta colour.
  const meta = { fontFamily, color: data.meta_text_color || '#fff' };
  return (
    <>
      <Touchable activeOpacity={0.8} onPress={() => setOpen(true)} style={styles.card}>
        <Picture uri={story.featured_image} style={styles.picture}>
          <Overlay color={hex2rgb(data.overlay_color, data.overlay_opacity)} />
          <View style={styles.author}>
            <Picture uri={story.author_avatar} style={styles.avatar} />
            <View style={styles.texts}>
              <VerdinoText
                text={story.title}
                numberOfLines={3}
                color={data.primary_text_color || '#fff'}
                fontFamily={fontFamily}
                style={styles.title}
              />
              <VerdinoText {...meta} text={story.author_name} style={styles.name} />
            </View>
          </View>
          <VerdinoText {...meta} text={story.story_highlight} style={styles.highlight} />
          <View style={[styles.play, { backgroundColor: data.cta_background_color || '#fff' }]}>
            <PlaySvg size={18} color={data.cta_text_color || '#000'} style={styles.nudged} />
          </View>
        </Picture>
      </Touchable>
      <ModalContent
        isOpen={isOpen}
        onClose={() => setOpen(false)}
        postId={story.id}
        fontFamily={fontFamily}
        accentColor={data.styles?.accent_color}
        token={token}
        website={website}
        backBg={data.styles?.nav_bar_bg_color}
        iconColor={data.styles?.nav_bar_link_color}
      />
    </>
  );
}

/** The teaser of the block's first story. */
export function StoriesBlock(props: Props) {
  const { title = '', block_data, styles: appStyle } = props.block.data;
  // Later stories in the list are not drawn.
  const [story] = listOf(block_data);
  // Without a story the heading goes too, so no title stands over an empty space.
  if (!story) return null;
  return (
    <BlockArea>
      <View style={[dynamicStyles.section, styles.section]}>
        <VerdinoText
          accessibilityRole="header"
          text={title}
          color={appStyle?.heading_text_color}
          fontFamily={appStyle?.app_heading?.family}
          style={dynamicStyles.sectionTitle}
        />
      </View>
      <StoryCard {...props} story={story} />
    </BlockArea>
  );
}

/**
 * The picture has a fixed height and places its content at the bottom. The grey behind it shows
 * until the image covers it.
 */
const styles = StyleSheet.create({
  section: { paddingStart: 16, paddingEnd: 10, marginBottom: 12 },
  card: { width: '92%', alignSelf: 'center', marginTop: 4 },
  picture: {
    height: 380,
    justifyContent: 'flex-end',
    paddingHorizontal: 27,
    paddingBottom: 17,
    borderRadius: 20,
    backgroundColor: '#555',
  },
  author: { flexDirection: 'row', alignItems: 'center', gap: 16, marginBottom: 7 },
  avatar: { width: 58, height: 58, borderRadius: 6 },
  texts: { width: '83%', flexShrink: 1, gap: 2 },
  title: { fontSize: 16, fontWeight: 'bold' },
  name: { fontSize: 16, fontWeight: '500' },
  highlight: { marginBottom: 10, fontSize: 14, fontWeight: '500' },
  play: { ...circle(30), alignSelf: 'flex-end', alignItems: 'center', justifyContent: 'center' },
  // The icon draws in the corner of its box.
  nudged: { transform: [{ translateX: 5 }, { translateY: 3 }] },
});
