/** A text in the two forms that the site sends: as it was written and as it is shown. */
export const rendered = (text: string) => ({ raw: text, rendered: text });

export const plainText = (html: string) =>
  html
    .replaceAll(/<[^>]*>/g, ' ')
    .replaceAll(/\s+/g, ' ')
    .trim();

export const excerpt = (html: string, length = 140) => {
  const text = plainText(html);
  return text.length > length ? `${text.slice(0, text.lastIndexOf(' ', length))}…` : text;
};

export const isEmail = (text: unknown) => typeof text === 'string' && /^\S+@\S+\.\S+$/.test(text);
