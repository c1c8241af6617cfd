export { HtmlRenderer } from './html/HtmlRenderer';
export { RichHtmlText } from './html/RichHtmlText';
export { contentReducers } from './reducers';
