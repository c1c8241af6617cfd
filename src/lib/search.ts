/** Letters that are no other letter with an accent, but that people write without it. */
const plain: Record<string, string> = { ı: 'i', ł: 'l', ø: 'o', đ: 'd', ß: 'ss', æ: 'ae', œ: 'oe' };

/** Without accents and case, as the site's database compares texts. iPhones type ’ where most texts have '. */
const folded = (text: string) =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/[‘’]/g, "'")
    .replace(/[ıłøđßæœ]/g, (letter) => plain[letter]!);

/** Whether a text holds what somebody searches for: "Theo" finds "Théo". */
export const holdsText = (text: string | null | undefined, search: string): boolean =>
  folded(text ?? '').includes(folded(search));
