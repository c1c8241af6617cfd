import type { Node } from 'prosemirror-model';
import type { EditorState } from 'prosemirror-state';
import type { Range } from '../protocol';

// The app counts characters and line ends. The editor's own positions also count the edges of every block.

function linesOf(doc: Node) {
  const lines: { index: number; start: number; size: number }[] = [];
  let index = 0;
  doc.descendants((node, position) => {
    if (!node.isTextblock) return true;
    lines.push({ index, start: position + 1, size: node.content.size });
    index += node.content.size + 1;
    return false;
  });
  return lines.reverse();
}

/** An index beyond the text means its end. */
export function toPosition(doc: Node, index: number): number {
  const wanted = Math.max(0, index);
  const line = linesOf(doc).find((one) => one.index <= wanted);
  return line ? line.start + Math.min(wanted - line.index, line.size) : 0;
}

function toIndex(doc: Node, position: number): number {
  const line = linesOf(doc).find((one) => one.start <= position);
  return line ? line.index + Math.min(position - line.start, line.size) : 0;
}

export const toPositions = (doc: Node, index: number, length: number) =>
  [toPosition(doc, index), toPosition(doc, index + length)] as const;

export function selectedRange({ doc, selection }: EditorState): Range {
  const index = toIndex(doc, selection.from);
  return { index, length: toIndex(doc, selection.to) - index };
}
