/** All that the registry loads on demand. It is one file so that what the views share stays out of the start bundle. */
export { BlogCardsBlock } from './renderers/blog/BlogCardsBlock';
export { DynamicBlock } from './renderers/dynamic/DynamicBlock';
export { FeaturedCardsBlock } from './renderers/featured/FeaturedCardsBlock';
export { GraphicCardsBlock } from './renderers/graphic/GraphicCardsBlock';
export { PostCardsBlock } from './renderers/post/PostCardsBlock';
export { AllPosts } from './screens/allPosts/AllPosts';
export { VideoCardsBlock } from './video/cards/VideoCardsBlock';
