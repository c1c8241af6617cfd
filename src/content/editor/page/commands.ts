/*
 * Reads and changes the page's document for the app, which counts in text indices while
 * ProseMirror counts in positions that include the borders of blocks. To make a change, a command
 * takes the view's present state, converts the indices against that document, and builds and
 * dispatches a transaction; a state kept from before a dispatch would no longer fit.
 */
import { history } from 'prosemirror-history';
import { keymap } from 'prosemirror-keymap';
import type { Mark, Node } from 'prosemirror-model';
import { AllSelection, EditorState, Selection, TextSelection } from 'prosemirror-state';
import type { EditorView } from 'prosemirror-view';
import type { Commands, Run, TextFormats } from '../protocol';
import { keys, toggles } from './formats';
import { selectedRange, toPosition, toPositions } from './positions';
import { fromHtml, schema, toHtml } from './schema';

const { nodes, marks } = schema;

/**
 * A new state brings a new history, so undo can't reach back to the text before. The cursor starts
 * behind the text.
 */
export function createState(html: string): EditorState {
  const doc = fromHtml(html);
  return EditorState.create({ doc, selection: Selection.atEnd(doc), plugins: [history(), keymap(keys)] });
}

/**
 * A format that is absent or false yields no mark, so `formatText` can't take a format off by
 * naming it false.
 */
const toMarks = ({ bold, italic, link }: TextFormats = {}): Mark[] => [
  ...(link ? [marks.link.create({ href: link })] : []),
  ...(bold ? [marks.bold.create()] : []),
  ...(italic ? [marks.italic.create()] : []),
];

const toFormats = (node: Node): TextFormats =>
  Object.fromEntries(node.marks.map(({ type, attrs }) => [type.name, attrs.href ?? true]));

/** The commands that read and change the text. */
export const textCommands = (view: EditorView) =>
  ({
    setSelection(index, length = 0) {
      const { tr, doc } = view.state;
      view.dispatch(tr.setSelection(TextSelection.create(doc, ...toPositions(doc, index, length))));
    },
    insertText(index, text, formats) {
      // ProseMirror throws on an empty text node.
      if (!text) return;
      const { tr, doc } = view.state;
      const at = toPosition(doc, index);
      const isCode = doc.resolve(at).parent.type === nodes.codeBlock;
      view.dispatch(tr.insert(at, schema.text(text, isCode ? [] : toMarks(formats))));
    },
    insertEmbed(index, type, value) {
      const { tr, doc } = view.state;
      view.dispatch(tr.insert(toPosition(doc, index), nodes[type].create(value)));
    },
    deleteText(index, length) {
      view.dispatch(view.state.tr.delete(...toPositions(view.state.doc, index, length)));
    },
    formatText(index, length, formats) {
      const { tr, doc } = view.state;
      const [from, to] = toPositions(doc, index, length);
      // Marks don't move positions, so those found in the old document hold for the whole
      // transaction.
      for (const mark of toMarks(formats)) tr.addMark(from, to, mark);
      // A mention is a link already, and links can't be nested.
      doc.nodesBetween(from, to, (node, at) => {
        if (node.type === nodes.mention) tr.removeMark(at, at + 1, marks.link);
      });
      view.dispatch(tr);
    },
    toggleFormat(format) {
      // "Select all" begins outside the first block, where no format can be found.
      const { tr, doc, selection } = view.state;
      if (selection instanceof AllSelection) {
        view.dispatch(tr.setSelection(TextSelection.between(doc.resolve(0), doc.resolve(doc.content.size))));
      }
      // Reads `view.state` again, because the dispatch above may have replaced it.
      toggles[format](view.state, view.dispatch);
    },

    getSelection: () => (view.hasFocus() ? selectedRange(view.state) : null),
    getHtml: () => toHtml(view.state.doc),
    getContents(index, length) {
      const { doc } = view.state;
      const [from, to] = toPositions(doc, index, length);
      const runs: Run[] = [];
      doc.nodesBetween(from, to, (node, at) => {
        // A block that the range enters midway adds no line break, those that start within the
        // range do.
        if (node.isTextblock && at >= from) runs.push({ insert: '\n', attributes: {} });
        if (!node.isInline) return;
        const { value, denotationChar } = node.attrs;
        const embed = node.type === nodes.mention ? { mention: { value, denotationChar } } : {};
        // Cuts the text to the range: for `hello` at 1 and a range from 3 to 5, `slice(2, 4)`
        // gives `ll`.
        runs.push({ insert: node.text?.slice(Math.max(0, from - at), to - at) ?? embed, attributes: toFormats(node) });
      });
      return runs;
    },
    getBounds(index) {
      // `coordsAtPos` counts from the visible top edge, so the scrolled distance is added below to
      // get a place on the page.
      const { top, bottom, left, right } = view.coordsAtPos(toPosition(view.state.doc, index));
      return { top: top + scrollY, bottom: bottom + scrollY, left, right };
    },
  }) satisfies Partial<Commands>;
