// The site writes gradients as CSS, with no blanks inside a colour and one before its position.
const colorStop = /rgba?\((?:\d[\d.]*,){2,3}\d[\d.]*\)\s\d+%/gi;
const position = /(\d{1,9})%/g;

const colorsOf = (text: string): string[] => text.match(colorStop) ?? [];
const positionsOf = (text: string) => [...text.matchAll(position)].map(([, percent]) => Number(percent) / 100);

export const retrieveLinearGradientPropsFromString = (text: string) => ({
  angle: Number(/(\d{1,9})deg/i.exec(text)?.[1] ?? 0),
  colors: colorsOf(text),
  locations: positionsOf(text),
});

export const retrieveRadialGradientPropsFromString = (text: string) => ({
  colors: colorsOf(text),
  stops: positionsOf(text),
});
