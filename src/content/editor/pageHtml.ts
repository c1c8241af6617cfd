import { script } from 'editor-page';

/** What the editor needs to work at all. The app's own style sheets come after it. */
const css = `
html { overflow-y: auto; scrollbar-width: none; -webkit-text-size-adjust: 100%; -webkit-tap-highlight-color: transparent; }
html::-webkit-scrollbar { display: none; }
html body { margin: 0; }
.editor { position: relative; outline: none; line-height: 1.375; white-space: pre-wrap; white-space: break-spaces;
  overflow-wrap: break-word; font-variant-ligatures: none; }
.editor.blank::before { content: attr(data-placeholder); position: absolute; z-index: 1; pointer-events: none;
  white-space: nowrap; overflow: hidden; text-overflow: ellipsis; }
.editor p { margin: 0; }
.editor p br { line-height: inherit; }
.editor li p { overflow: visible; }
.editor ol, .editor ul { margin: 0; padding: 0; padding-inline-start: 1.6em; }
body .editor blockquote { margin: 4px 0; padding: 0; padding-inline-start: 12px; border-inline-start: 3px solid #8886; }
body .editor blockquote::before { content: none; }
body .editor pre { margin: 4px 0; padding: 6px 10px; border-radius: 6px; background: #8882; white-space: pre-wrap;
  font: 0.875em/1.5 Menlo, monospace !important; }
.editor .box { max-height: 4.2em; margin: 4px 0; padding: 6px 10px; border: 1px solid #8886; border-radius: 6px; background: #8882;
  white-space: normal; overflow: hidden; }
.editor img { max-width: 100%; }
img.ProseMirror-separator { display: inline !important; border: none !important; margin: 0 !important; }
.ProseMirror-hideselection { caret-color: transparent; }`;

/** One page serves every editor: text and styles are sent to it afterwards, so nothing from outside stands in it. */
export const pageHtml = `<!doctype html><html><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<style>${css}</style></head><body><script>${script}</script></body></html>`;
