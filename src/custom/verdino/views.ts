/** All that the registry loads on demand. It is one file so that what the views share stays out of the start bundle. */
export { GraphicCardsBlock } from './renderers/graphic/GraphicCardsBlock';
