import type { ForumReply, ForumTopic, MediaRecord } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { openScreen, type Target } from '@/navigation';
import type { TopicViewModel } from '@/store/viewModels';

export interface MediaContext {
  navigation: Target;
  /** The site's switch for photos and videos in forums. */
  showsMedia: boolean;
}

/** The fields that a topic and a reply have alike on the topic's screen. */
export const attachmentsOf = (post: ForumTopic | ForumReply, { navigation, showsMedia }: MediaContext) => ({
  media: showsMedia ? post.bbp_media : null,
  videos: showsMedia ? post.bbp_videos : null,
  documents: post.bbp_documents,
  onMediaClick: (_item: MediaRecord, currentIndex = 0) => {
    const tqMedia = (post.bbp_media ?? []).map((photo) => {
      const { full, thumb } = { ...photo.attachment_data, ...photo };
      return { ...photo, url: full || thumb };
    });
    openScreen(navigation, 'TQMediaFullView', { tqMedia, currentIndex });
  },
});

interface TopicContext extends MediaContext {
  newReply: () => void;
  favourite: () => void;
}

export function extendTopicViewModel(
  base: TopicViewModel,
  topic: ForumTopic,
  { newReply, favourite, ...media }: TopicContext,
) {
  const model = { ...base, ...attachmentsOf(topic, media), newReply, favourite };
  const filtered: typeof model = getExternalCodeSetup().topicsApi.topicToViewModelFilter(model, topic);
  return filtered;
}

export type SingleTopicViewModel = ReturnType<typeof extendTopicViewModel>;
