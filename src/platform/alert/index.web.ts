export type * from './index';
export { askAlert as alert, askPrompt as prompt, askSheet as actionSheet } from '../standIns/dialogs';
