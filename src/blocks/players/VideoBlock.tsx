/*
 * Draws a video block by handing its data to the shared embedded player, with a caption below. The
 * block's own props are spread last, so a prop of the same name, such as `controls`, wins over the
 * value from the data.
 */
import { View } from 'react-native';
import { EmbeddedVideoPlayer } from '@/content/players/EmbeddedVideoPlayer';
import { Caption } from '../frame/BlockHtml';
import { INSET } from '../frame/layout';
import type { BlockRenderProps } from '../renderer/types';

export function VideoBlock(props: BlockRenderProps & { controls?: boolean }) {
  const { block, global, viewWidth, wrapStyle } = props;
  const { src, autoplay, loop, muted, playsinline, controls, poster, caption, align } = block.data ?? {};
  const isFull = align === 'full';
  // A full-width video wins back the wrapper's side padding: 345 with a padding of 15 gives 375.
  const width = viewWidth + (isFull ? 2 * Number(wrapStyle.paddingHorizontal ?? 0) : 0);

  return (
    <View
      style={[{ alignItems: 'center', paddingHorizontal: isFull ? 0 : INSET }, global.videoBlockContainer, wrapStyle]}
    >
      {/* What custom code adds to the block's props reaches the player too. */}
      <EmbeddedVideoPlayer
        url={String(src ?? '')}
        autoPlay={autoplay}
        {...{ width, loop, muted, playsinline, controls, poster }}
        {...props}
      />
      <Caption of={props} html={caption} style={{ marginTop: 8 }} />
    </View>
  );
}
