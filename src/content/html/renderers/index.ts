/** What a caller of HtmlRenderer picks from for its `renderers`. */
export { blockquoteTagRenderer } from './blockquote';
export { iframeRender } from './iframe';
export { imgRenderer, imgRendererSvg } from './image';
export { sourceRenderer } from './source';
export * from './text';
