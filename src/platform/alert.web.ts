export type * from './alert';
export { askAlert as alert, askPrompt as prompt, askSheet as actionSheet } from './standIns/dialogs';
