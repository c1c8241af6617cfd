/** The HTML view would read a spacing in "rem" far too wide. The block's own style carries it instead. */
export const withoutLetterSpacing = (html: string) => html.replace(/letter-spacing:\s*[-+\d.]+rem;?/g, '');
