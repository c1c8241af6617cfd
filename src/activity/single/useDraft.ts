import { use, useEffect, useEffectEvent } from 'react';
import { getInitialGif } from '@/content/composer/attachments/stored';
import type { AttachmentsApi, ComposerProps } from '@/content/composer/types';
import { RichTextContext } from '@/content/editor/context';
import type { Id } from '@/lib/id';
import type { ReplyTarget } from '../comments/context';

/** A comment that was begun and not sent. */
export interface CommentDraft extends Pick<
  ComposerProps,
  'initialMediaState' | 'initialVideosState' | 'initialFilesState' | 'initialGifValue'
> {
  text: string;
  replyTo?: ReplyTarget['item'];
}

/** By the post. */
export type CommentDrafts = Map<Id, CommentDraft>;

/** Keeps what stands in the comment bar when that closes. */
export function useKeptDraft(
  keep: ((draft?: CommentDraft) => void) | undefined,
  { tqMedia, tqVideos, tqFiles, gifParam }: AttachmentsApi,
  { replyingItem, createLoading }: { replyingItem?: ReplyTarget; createLoading: boolean },
) {
  const richText = use(RichTextContext);
  const close = useEffectEvent(() => {
    // What is on its way is not offered once more.
    if (createLoading) return keep?.();
    keep?.({
      text: richText.get().text,
      replyTo: replyingItem?.item,
      initialMediaState: tqMedia,
      initialVideosState: tqVideos,
      initialFilesState: tqFiles,
      initialGifValue: getInitialGif(gifParam && { preview_url: gifParam.url, video_url: gifParam.mp4 }),
    });
  });
  useEffect(() => () => close(), []);
}
