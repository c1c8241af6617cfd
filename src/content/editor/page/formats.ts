/*
 * Tells which formats hold at the selection and changes them, for the app's commands and for the
 * keys alike. The commands follow ProseMirror's custom: they return false when they don't apply,
 * which lets the next one in a chain try, and without `dispatch` they merely say whether they
 * would work.
 */
import { baseKeymap, chainCommands, toggleMark, wrapIn } from 'prosemirror-commands';
import { redo, undo } from 'prosemirror-history';
import type { MarkType, Node, NodeType } from 'prosemirror-model';
import { liftListItem, splitListItem, wrapInList } from 'prosemirror-schema-list';
import { TextSelection, type Command, type EditorState } from 'prosemirror-state';
import { liftTarget } from 'prosemirror-transform';
import type { Format } from '../protocol';
import { selectedRange, toPosition } from './positions';
import { schema } from './schema';

const { nodes, marks } = schema;

/** The innermost block of these types around the selection's start. */
function around({ selection: { $from } }: EditorState, ...types: NodeType[]) {
  for (let depth = $from.depth; depth > 0; depth -= 1) {
    if (types.includes($from.node(depth).type)) return { node: $from.node(depth), position: $from.before(depth) };
  }
  return undefined;
}

function hasMark({ selection, storedMarks, doc }: EditorState, type: MarkType) {
  if (!selection.empty) return doc.rangeHasMark(selection.from, selection.to, type);
  // Stored marks are meant for the next letter typed and come first. An empty set counts too: bold
  // just switched off behind a bold word is off.
  return Boolean(type.isInSet(storedMarks ?? selection.$from.marks()));
}

export function activeFormats(state: EditorState): Format[] {
  // The innermost list decides, so a bullet list inside an ordered one reports `bullet` alone.
  const list = around(state, nodes.ordered, nodes.bullet)?.node.type;
  const all: [Format, unknown][] = [
    ['bold', hasMark(state, marks.bold)],
    ['italic', hasMark(state, marks.italic)],
    ['ordered', list === nodes.ordered],
    ['bullet', list === nodes.bullet],
    ['blockquote', around(state, nodes.blockquote)],
    ['link', hasMark(state, marks.link)],
    ['code-block', around(state, nodes.codeBlock)],
  ];
  return all.filter(([, isActive]) => isActive).map(([format]) => format);
}

const toggleList =
  (type: NodeType): Command =>
  (state, dispatch) => {
    // Outside a list the blocks are wrapped; in a list of the same type the item is lifted out; in
    // one of the other type the innermost list changes its type and keeps its items.
    const list = around(state, nodes.ordered, nodes.bullet);
    if (!list) return wrapInList(type)(state, dispatch);
    if (list.node.type === type) return liftListItem(nodes.item)(state, dispatch);
    dispatch?.(state.tr.setNodeMarkup(list.position, type));
    return true;
  };

const toggleQuote: Command = (state, dispatch) => {
  const { $from, $to } = state.selection;
  const quoted = $from.blockRange($to, (node) => node.type === nodes.blockquote);
  const target = quoted && liftTarget(quoted);
  // A target of 0 is valid, meaning the top level, hence the comparison with null. A quote that
  // can't be lifted is wrapped once more.
  if (!quoted || target === null) return wrapIn(nodes.blockquote)(state, dispatch);
  dispatch?.(state.tr.lift(quoted, target));
  return true;
};

const blockOf = (type: NodeType, text: string): Node => type.create(null, text ? schema.text(text) : null);

/** The selected lines become one block of code, in which mentions are plain text; or its lines become paragraphs. */
const toggleCode: Command = (state, dispatch) => {
  const { $from, $to } = state.selection;
  // Passes over lists as parents, so a selection across two items widens to the whole list.
  const lines = $from.blockRange($to, (node) => node.type !== nodes.ordered && node.type !== nodes.bullet);
  if (!lines) return false;
  const text = state.doc.textBetween(lines.start, lines.end, '\n');
  const blocks = around(state, nodes.codeBlock)
    ? text.split('\n').map((line) => blockOf(nodes.paragraph, line))
    : blockOf(nodes.codeBlock, text);
  const change = state.tr.replaceWith(lines.start, lines.end, blocks);
  // The old positions may not fit the new blocks, so the selection's end travels as a text index
  // and is converted in the changed document.
  const { index, length } = selectedRange(state);
  dispatch?.(change.setSelection(TextSelection.create(change.doc, toPosition(change.doc, index + length))));
  return true;
};

export const toggles = {
  bold: toggleMark(marks.bold),
  italic: toggleMark(marks.italic),
  ordered: toggleList(nodes.ordered),
  bullet: toggleList(nodes.bullet),
  blockquote: toggleQuote,
  'code-block': toggleCode,
};

/** Phones have no key to leave a block of code by, so Enter on its empty last line does. */
const leaveCode: Command = (state, dispatch) => {
  const { $from, empty } = state.selection;
  const isAtEnd = empty && $from.parentOffset === $from.parent.content.size;
  if ($from.parent.type !== nodes.codeBlock || !isAtEnd || !$from.parent.textContent.endsWith('\n')) return false;
  const change = state.tr.insert($from.after(), nodes.paragraph.create());
  // Take `ab` and an empty last line in a block at 0: the cursor is at 4, the new paragraph at 5
  // and its inside at 6. Deleting the line break from 3 to 4 then moves the cursor along to 5.
  change.setSelection(TextSelection.create(change.doc, $from.after() + 1)).delete($from.pos - 1, $from.pos);
  dispatch?.(change.scrollIntoView());
  return true;
};

const nextItem: Command = (state, dispatch) =>
  !around(state, nodes.codeBlock) && splitListItem(nodes.item)(state, dispatch);

/**
 * `leaveCode` must come first, since the basic Enter would add another line to the code.
 */
const enter = chainCommands(leaveCode, nextItem, baseKeymap.Enter!);

export const keys = {
  ...baseKeymap,
  Enter: enter,
  'Shift-Enter': enter,
  'Mod-b': toggles.bold,
  'Mod-i': toggles.italic,
  'Mod-z': undo,
  'Shift-Mod-z': redo,
};
