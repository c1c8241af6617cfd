/** The script of this folder as one text. scripts/editorPage.js makes it whenever Metro starts. */
declare module 'editor-page' {
  export const script: string;
}
