/*
 * Shows a block's posts as a strip of video cards, limited by per_page. A press tries to play the
 * post's link in a popup and otherwise goes to the handler passed down by the block.
 */
import { isRestricted } from '../../kit/restrictedAccess';
import { Strip } from '../../kit/Strip';
import { firstItems } from '../../kit/utils';
import { PodcastCard } from '../../video/cards/PodcastCard';
import { useYouTubePopup } from '../../video/useYouTubePopup';
import { labelOf } from './items';
import type { DynamicBlockItem, StyleProps } from './types';

function DynamicVideoCard({ post, data, handlePress }: Omit<StyleProps, 'posts'> & { post: DynamicBlockItem }) {
  // The hook is called per card, so the popup must be rendered beside that same card.
  const { play, popup } = useYouTubePopup();
  const { styles } = data;
  const accent = styles?.accent_color || 'black';
  const onPress = () => {
    // The order matters: a restricted post never reaches play and goes straight to handlePress,
    // which also takes over when play returns false.
    if (isRestricted(post) || !play(post.permalink)) handlePress(post);
  };
  return (
    <>
      <PodcastCard
        image={post.featured_image}
        title={post.title}
        duration={post.block_field_2}
        subtitle={labelOf(post, data)}
        fontFamily={styles?.body_text?.family}
        markColor={accent}
        markSize={25}
        pillColor={accent}
        pillTextColor="white"
        titleColor={styles?.heading_text_color || 'black'}
        subtitleColor={styles?.meta_text_color || 'grey'}
        onPress={onPress}
      />
      {popup}
    </>
  );
}

export const DynamicVideoList = ({ posts, ...props }: StyleProps) => (
  <Strip gap={6} inset={16}>
    {firstItems(posts, props.data.per_page).map((post, at) => (
      <DynamicVideoCard key={at} {...props} post={post} />
    ))}
  </Strip>
);
