/*
 * Decides which component draws a block. The block's type is looked up in a fixed table, after a
 * check for one exception: an embed that is really a video goes to the video component, with
 * controls switched on. Most entries are wrapped in a memo, so that a row can redraw without its
 * block. The wrapping happens once, as the module loads; done during a render it would make a new
 * component type each time, and React would mount the block afresh.
 */
import { memo, type ComponentType } from 'react';
import type { AppPageBlock } from '@/api/records';
import { getVideoInfo } from '@/lib/videoInfo';
import { BlockTypes } from '@/store/records/contentBlocks';
import { ButtonBlock, ButtonsBlock } from '../buttons/ButtonBlock';
import { FileBlock } from '../buttons/FileBlock';
import { H5PBlock } from '../h5p/H5PBlock';
import { CoverBlock } from '../layout/CoverBlock';
import { GroupBlock } from '../layout/GroupBlock';
import { MediaTextBlock } from '../layout/MediaTextBlock';
import { SeparatorBlock } from '../layout/SeparatorBlock';
import { GalleryBlock } from '../pictures/GalleryBlock';
import { ImageBlock } from '../pictures/ImageBlock';
import { AudioBlock } from '../players/AudioBlock';
import { VideoBlock } from '../players/VideoBlock';
import { TableBlock } from '../table/TableBlock';
import { HeaderBlock } from '../text/HeaderBlock';
import { ListBlock } from '../text/ListBlock';
import { ParagraphBlock } from '../text/ParagraphBlock';
import { CodeBlock, PreformattedBlock, PullquoteBlock } from '../text/plainBlocks';
import { QuoteBlock } from '../text/QuoteBlock';
import { EmbedBlock } from '../web/EmbedBlock';
import { HtmlBlock } from '../web/HtmlBlock';
import { ActivityWidget } from '../widgets/ActivityWidget';
import { CoursesWidget } from '../widgets/CoursesWidget';
import { ForumsWidget } from '../widgets/ForumsWidget';
import { GroupsWidget } from '../widgets/GroupsWidget';
import { MembersWidget } from '../widgets/MembersWidget';
import { NotificationsWidget } from '../widgets/NotificationsWidget';
import { PostsWidget } from '../widgets/PostsWidget';
import { ProfileWidget } from '../widgets/ProfileWidget';
import { QuickLinksWidget } from '../widgets/QuickLinksWidget';
import { TopicsWidget } from '../widgets/TopicsWidget';
import type { ContainerBlockProps } from './types';

/**
 * All entries accept the same props, so whoever draws a block needs no knowledge of its type.
 */
type Renderer = ComponentType<ContainerBlockProps>;

/**
 * Compared by identity, so a record changed in place goes unnoticed: replace the block to have it
 * redrawn. Other props don't count; a new wrapStyle alone leaves the old drawing, while a
 * viewWidth going from 345 to 375 redraws it.
 */
const redrawnFor = ['block', 'viewWidth', 'lastItem', 'global'] as const;

/** A block that holds no others stays as it is until its record, its place or the theme changes. */
const steady = (Block: Renderer): Renderer =>
  memo(Block, (before, after) => redrawnFor.every((input) => before[input] === after[input]));

/**
 * An entry without `steady` redraws whenever its parent does. Blocks that hold others need this,
 * because a change meant for an inner block may not show in the four compared props. The
 * `undefined` in the type makes callers allow for a block type that has no entry.
 */
const renderers: Record<string, Renderer | undefined> = {
  [BlockTypes.PLEXARN_HEADER]: steady(HeaderBlock),
  [BlockTypes.PLEXARN_PARAGRAPH]: steady(ParagraphBlock),
  [BlockTypes.PLEXARN_LIST]: steady(ListBlock),
  [BlockTypes.CORE_CODE]: steady(CodeBlock),
  [BlockTypes.CORE_PULLQUOTE]: steady(PullquoteBlock),
  [BlockTypes.CORE_PREFORMATTED]: steady(PreformattedBlock),
  [BlockTypes.CORE_VERSE]: steady(PreformattedBlock),
  [BlockTypes.PLEXARN_TABLE]: steady(TableBlock),
  [BlockTypes.PLEXARN_IMAGE]: steady(ImageBlock),
  [BlockTypes.PLEXARN_GALLERY]: steady(GalleryBlock),
  [BlockTypes.PLEXARN_MEDIA]: steady(MediaTextBlock),
  [BlockTypes.PLEXARN_VIDEO]: steady(VideoBlock),
  [BlockTypes.PLEXARN_AUDIO]: steady(AudioBlock),
  [BlockTypes.PLEXARN_HTML]: steady(HtmlBlock),
  [BlockTypes.CORE_EMBED]: steady(EmbedBlock),
  [BlockTypes.PLEXARN_BUTTON]: steady(ButtonBlock),
  [BlockTypes.CORE_BUTTONS]: steady(ButtonsBlock),
  [BlockTypes.CORE_FILE]: steady(FileBlock),
  [BlockTypes.CORE_SPACER]: SeparatorBlock,
  [BlockTypes.CORE_SEPARATOR]: SeparatorBlock,
  [BlockTypes.PLEXARN_H5P]: H5PBlock,

  [BlockTypes.PLEXARN_ACTIVITY]: steady(ActivityWidget),
  [BlockTypes.PLEXARN_COURSES]: steady(CoursesWidget),
  [BlockTypes.PLEXARN_FORUMS]: steady(ForumsWidget),
  [BlockTypes.PLEXARN_GROUPS]: steady(GroupsWidget),
  [BlockTypes.PLEXARN_MEMBERS]: steady(MembersWidget),
  [BlockTypes.PLEXARN_NOTIFICATIONS]: steady(NotificationsWidget),
  [BlockTypes.PLEXARN_POSTS]: steady(PostsWidget),
  [BlockTypes.PLEXARN_PROFILE]: ProfileWidget,
  [BlockTypes.PLEXARN_QUICK_LINKS]: steady(QuickLinksWidget),
  [BlockTypes.PLEXARN_TOPICS]: steady(TopicsWidget),

  [BlockTypes.PLEXARN_QUOTE]: QuoteBlock,
  [BlockTypes.PLEXARN_COVER]: CoverBlock,
  [BlockTypes.CORE_GROUP]: GroupBlock,
};

/**
 * Both patterns ignore case, and `.mp4` may stand anywhere in the address, so `walk.MP4` and
 * `walk.mp4?t=5` both count as videos. An address without a known provider falls through to that
 * second test. Every other embed keeps its own web page.
 */
const isEmbeddedVideo = ({ type, data }: AppPageBlock) => {
  if (type !== BlockTypes.CORE_EMBED) return false;
  const src = String(data?.src ?? '');
  return /vimeo|youtube/i.test(getVideoInfo(src).provider ?? '') || /\.mp4/i.test(src);
};

/** What draws a block, with the props that only this one gets. Unknown types have nothing. */
export const rendererOf = (block: AppPageBlock) =>
  isEmbeddedVideo(block)
    ? { Block: renderers[BlockTypes.PLEXARN_VIDEO], extra: { controls: true } }
    : { Block: renderers[block.type] };
