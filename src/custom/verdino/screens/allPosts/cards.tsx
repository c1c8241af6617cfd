/*
 * Draws one entry of a full-page list, in a form that depends on the kind of content. cardFor
 * picks a card by words in the list's endpoint, while GenericBlockAll serves the rows of dynamic
 * blocks. Presses on the four cards go through `open`, which decides between the outside browser,
 * the video popup and the handlePress of the screen. Generic rows call handlePress directly.
 */
import { StyleSheet, View } from 'react-native';
import { leftToRight, openLinkUrl } from '@/kit';
import { dynamicStyles, lightShadow } from '../../kit/dynamicStyles';
import { circle, Picture } from '../../kit/pictures';
import { isRestricted } from '../../kit/restrictedAccess';
import type { MapData } from '../../kit/seeAll';
import { Touchable } from '../../kit/Touchable';
import { PlayIcon } from '../../kit/VerdinoIcons';
import { VerdinoText, type VerdinoTextProps } from '../../kit/VerdinoText';
import { lineOf } from '../../renderers/dynamic/items';
import { useYouTubePopup } from '../../video/useYouTubePopup';
import { titleOf, type ListItem } from './list';

/**
 * The same for each card, so that the list can render whichever one cardFor returns.
 */
interface CardProps {
  post: ListItem;
  mapData: MapData;
  handlePress: (post: ListItem) => void;
}

/** `play` tells whether it has taken the card's link. */
function open({ post, mapData, handlePress }: CardProps, play?: (link: string) => boolean) {
  // The optional chaining matters: a post without verdino_fields gives no link and goes to
  // handlePress.
  const link = post.verdino_fields?.deep_link_key;
  // The order counts. Restricted posts are taken out first, or one with a link would open without
  // passing handlePress. The outside browser comes next, so a video link goes there too when the
  // setting is on. Only then may `play` try the link; if it returns false, or the card passed
  // none, handlePress takes over.
  if (!link || isRestricted(post)) handlePress(post);
  else if (mapData.external_browser) openLinkUrl(link);
  else if (!play?.(link)) handlePress(post);
}

/**
 * The caller's style comes second and overrides the base: a graphics card turns size 14 and line
 * height 22 into 18 and 25. Post and video cards pass neither style nor colour.
 */
const Title = ({ post, mapData, style, color }: CardProps & Pick<VerdinoTextProps, 'style' | 'color'>) => (
  <VerdinoText
    numberOfLines={2}
    style={[styles.title, style]}
    text={titleOf(post)}
    color={color}
    fontFamily={mapData.bodyText}
  />
);

function FeaturedCardAll(props: CardProps) {
  const { post, mapData } = props;
  // May be missing or empty. The ternary below then gives null, whereas `&&` would leave an empty
  // string as a child of a View, and React Native wants text only inside Text.
  const cta = post.verdino_fields?.cta_key;
  return (
    <Touchable style={styles.card} onPress={() => open(props)}>
      <Picture uri={post.verdino_fields?.primary_graphic_key} style={styles.featuredPicture} />
      <View style={styles.texts}>
        <Title {...props} color={mapData.primaryColor} />
        {cta ? (
          <View style={[styles.pill, { backgroundColor: mapData.cta_bg || '#FFF2EC' }]}>
            <VerdinoText style={styles.cta} text={cta} color={mapData.ctaColor} fontFamily={mapData.bodyText} />
          </View>
        ) : null}
      </View>
    </Touchable>
  );
}

/**
 * Reads background_image_key, where the other three cards read primary_graphic_key.
 */
const GraphicsCardAll = (props: CardProps) => (
  <Touchable style={styles.card} onPress={() => open(props)}>
    <Picture uri={props.post.verdino_fields?.background_image_key} style={styles.graphicPicture} />
    <View style={styles.texts}>
      <Title {...props} style={styles.graphicTitle} color={props.mapData.primaryColor} />
    </View>
  </Touchable>
);

/**
 * The frame is 60 wide with a padding of 10, which leaves exactly the 40 of the picture.
 */
const PostsCardAll = (props: CardProps) => (
  <Touchable style={styles.postRow} onPress={() => open(props)}>
    <View style={styles.postFrame}>
      <Picture uri={props.post.verdino_fields?.primary_graphic_key} style={styles.postPicture} />
    </View>
    <View style={[styles.texts, styles.postTexts]}>
      <Title {...props} />
    </View>
  </Touchable>
);

/**
 * Each video card has its own popup. It stands beside the Touchable, not inside it, so a press in
 * the popup isn't also a press on the card.
 */
function VideosCardAll(props: CardProps) {
  // `play` is given to `open` as its last test, and its result says whether the popup took the
  // link.
  const { play, popup } = useYouTubePopup();
  return (
    <>
      <Touchable style={styles.videoRow} onPress={() => open(props, play)}>
        <Picture uri={props.post.verdino_fields?.primary_graphic_key} style={styles.videoPicture} />
        <View style={styles.texts}>
          <Title {...props} />
          <View style={[styles.badge, { backgroundColor: props.mapData.cta_bg || '#FF8966' }]}>
            <PlayIcon size={10} color="#fff" fill="#fff" />
          </View>
        </View>
      </Touchable>
      {popup}
    </>
  );
}

/**
 * Keep the order when adding words: an endpoint such as 'video_posts' holds both 'video' and
 * 'post', and gets the video card only because that entry comes first. The match minds case, and a
 * missing endpoint finds nothing. `as const` makes each entry a fixed pair, so the word and the
 * component keep their own types.
 */
const cards = [
  ['featured', FeaturedCardAll],
  ['video', VideosCardAll],
  ['post', PostsCardAll],
  ['graphic', GraphicsCardAll],
] as const;

/** The address of a list tells its kind. The first of these words that it holds decides. */
export const cardFor = (rest_endpoint?: string) => cards.find(([word]) => rest_endpoint?.includes(word))?.[1];

/**
 * Takes its picture from the post's featured_image, not from verdino_fields, and leaves any deep
 * link to handlePress.
 */
export function GenericBlockAll({ post, mapData, handlePress }: CardProps) {
  const { bStyles } = mapData;
  const fontFamily = bStyles?.app_heading?.family;
  // Field 1 goes with the prefix and suffix that have no number, field 2 below with those ending
  // in _2.
  const first = lineOf(mapData.meta_text_prefix, post.verdino_fields?.block_field_1, ' ', mapData.meta_text_suffix);
  const second = lineOf(
    mapData.meta_text_prefix_2,
    post.verdino_fields?.block_field_2,
    ' ',
    mapData.meta_text_suffix_2,
  );
  return (
    <Touchable style={styles.genericRow} onPress={() => handlePress(post)}>
      <Picture uri={post.featured_image} style={styles.genericPicture} />
      <View style={[styles.genericTexts, { borderColor: bStyles?.border_color || 'rgba(222, 222, 222,0.9)' }]}>
        <VerdinoText
          numberOfLines={2}
          style={dynamicStyles.post_title}
          text={titleOf(post)}
          color={bStyles?.heading_text_color || '#120D26'}
          fontFamily={fontFamily}
        />
        <VerdinoText style={styles.line} text={first} color={bStyles?.body_text_color} fontFamily={fontFamily} />
        <VerdinoText style={styles.line} text={second} color={bStyles?.meta_text_color} fontFamily={fontFamily} />
      </View>
    </Touchable>
  );
}

/**
 * Spread into each sideways card; the literal type lets it fit a style.
 */
const row = { flexDirection: 'row' } as const;

/**
 * Margins use `end`, so the gap between picture and text stays between them in right-to-left
 * layouts too. The generic texts ask for 60% but may shrink: in a list 320 wide they want 192, and
 * with the picture's 124 and its margin of 15 that makes 331, so they give up 11 and end at 181.
 */
const styles = StyleSheet.create({
  card: { ...row, ...lightShadow, marginBottom: 17, padding: 10, borderRadius: 16, backgroundColor: '#fff' },
  texts: { flex: 1, justifyContent: 'center', gap: 10 },
  title: { fontSize: 14, fontWeight: 'bold', lineHeight: 22, color: '#120D26' },

  featuredPicture: { width: 100, height: 96, marginEnd: 28, borderRadius: 12 },
  pill: { alignSelf: 'flex-start', paddingHorizontal: 14, paddingVertical: 6, borderRadius: 20 },
  cta: { fontSize: 12, fontWeight: '500', color: '#FF8142' },

  graphicPicture: { width: 89, height: 104, marginEnd: 20, borderRadius: 10 },
  graphicTitle: { fontSize: 18, fontWeight: '500', lineHeight: 25 },

  postRow: { ...row, gap: 16, marginBottom: 37 },
  postFrame: { width: 60, height: 60, padding: 10, borderRadius: 8, backgroundColor: 'rgba(219, 219, 219,0.4)' },
  postPicture: { width: 40, height: 40, borderRadius: 4 },
  postTexts: { borderBottomWidth: 1, borderColor: 'rgba(219, 219, 219,1)' },

  videoRow: { ...row, marginBottom: 17 },
  videoPicture: { width: 105, height: 101, marginEnd: 19, borderRadius: 10 },
  badge: { ...circle(20), ...leftToRight, paddingLeft: 8, paddingTop: 6.5 },

  genericRow: { ...row, marginBottom: 20 },
  genericPicture: { width: 124, height: 113, marginEnd: 15, borderRadius: 15, backgroundColor: '#D9D9D9' },
  genericTexts: { width: '60%', flexShrink: 1, justifyContent: 'center', gap: 5, borderBottomWidth: 1 },
  line: { fontSize: 13, color: '#FF8142' },
});
