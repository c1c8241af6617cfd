/** A font file as the site lists it: its name and the address of its data in Base64. */
export interface FontFile {
  name: string;
  base64: string;
  ext?: string;
  [field: string]: unknown;
}
const weightNames: [RegExp, number][] = [
  [/thin|hairline/i, 100],
  [/(extra|ultra)-?light/i, 200],
  [/light/i, 300],
  [/medium/i, 500],
  [/(semi|demi)-?bold/i, 600],
  [/(extra|ultra)-?bold|heavy/i, 800],
  [/bold/i, 700],
  [/black/i, 900],
];

/** Font files carry their weight at the end of their name: "Lato-Bold", "Inter_600SemiBold". */
const weightOf = ({ name }: FontFile): number => {
  const face = /[-_ ](.*)$/.exec(name)?.[1] ?? '';
  const number = /[1-9]00/.exec(face)?.[0];
  return number ? Number(number) : (weightNames.find(([pattern]) => pattern.test(face))?.[1] ?? 400);
};

/** The file that draws a family in a weight: upright faces come first, then the one nearest to the weight. */
export const chooseFace = (files: FontFile[], weight: number): FontFile => {
  const distance = (file: FontFile) =>
    Math.abs(weightOf(file) - weight) + (/italic|oblique/i.test(file.name) ? 1000 : 0);
  return files.reduce((best, file) => (distance(file) < distance(best) ? file : best));
};
