import { escapeHtml } from '@/lib/escape';
import type { ThemeColors } from '@/ui/theme';

const inputFor = (blank: number, value?: string | null) =>
  `<input name="${blank}" type="text" size="22" autocomplete="off" autocorrect="off" spellcheck="false" ` +
  `oninput="sendValueToBridge(this)" value="${escapeHtml(value ?? '')}">`;

/** The text with an input for each blank. It is joined in one pass, so nothing that was typed is taken for a blank. */
export const withInputs = (pieces: string[], inputs: (string | null)[] = []) =>
  pieces.map((piece, at) => (at === 0 ? piece : inputFor(at - 1, inputs[at - 1]) + piece)).join('');

export const clozeRules = ({ bodyFrontBg, textColor, borderColor }: ThemeColors) => `
body { margin: 0; overflow: hidden; background-color: ${bodyFrontBg}; color: ${textColor}; }
p { margin-bottom: 12px; color: ${textColor}; }
input[type="text"] {
  display: inline-block; -webkit-appearance: none; appearance: none; max-width: 100%; height: 24px; padding: 0 10px;
  font-size: 17px; font-weight: 500; color: black; background-color: white; vertical-align: bottom;
  border: 1px solid ${borderColor}; border-radius: 5px; box-shadow: none; outline: none;
}`;
