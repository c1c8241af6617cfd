/** All that the registry loads on demand. It is one file so that what the views share stays out of the start bundle. */
export { BlogCardsBlock } from './renderers/blog/BlogCardsBlock';
export { DynamicBlock } from './renderers/dynamic/DynamicBlock';
export { FeaturedCardsBlock } from './renderers/featured/FeaturedCardsBlock';
export { GraphicCardsBlock } from './renderers/graphic/GraphicCardsBlock';
export { PostCardsBlock } from './renderers/post/PostCardsBlock';
export { AllPosts } from './screens/allPosts/AllPosts';
export { VideoCardsBlock } from './video/cards/VideoCardsBlock';
export { AchievementDetails } from './achievements/AchievementDetails';
export { AchievementsCardBlock } from './achievements/AchievementsCardBlock';
export { AllAchievements } from './achievements/AllAchievements';
export { ProfileCardBlock } from './profile/ProfileCardBlock';
export { StoriesBlock } from './stories/StoriesBlock';
export { StreamerCollectionsBlock, StreamerVideosBlock } from './streamer/blocks';
export { Streamer } from './streamer/Streamer';
export { StreamerAll } from './streamer/StreamerAll';
export { StreamerPlayer } from './streamer/StreamerPlayer';
export { VideoDetails } from './streamer/VideoDetails';
