/**
 * Holds the drawings for interactive content as SVG texts, looked up by the name of a library.
 * `icon` puts each together from two paths when the module loads, the first filled with the
 * accent, the second drawn over it as a black outline. The accent is also a marker: the card
 * replaces exactly this text with a colour of the theme, so a drawing that spelled it differently
 * would keep its blue.
 */
export const ICON_ACCENT = '#607DFF';

/** A drawing in black lines over one filled shape, which the app recolours. */
const icon = (accent: string, lines: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><path d="${accent}" fill="${ICON_ACCENT}"/>` +
  `<path d="${lines}" fill="none" stroke="#000" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"/></svg>`;

/**
 * Drawings used by several libraries are built once and named in the table below. Coordinates
 * count within a box of 64 by 64. Here the accent fills the lower square, from 10,38 to 22,50, and
 * the same square comes again among the lines, which gives it its outline.
 */
const question = icon('M10 38h12v12H10z', 'M10 14h12v12H10zM10 38h12v12H10zM30 20h24M30 44h24');
const slides = icon('M16 20h16v14H16z', 'M8 12h48v32H8zM38 22h10M38 32h10M32 44v8M22 54h20');
const cards = icon('M20 10h34v30H20z', 'M20 10h34v30H20zM20 24H10v30h34V40');
const hotspots = icon(
  'M32 26a8 8 0 1 0 16 0a8 8 0 1 0-16 0z',
  'M8 12h48v40H8zM32 26a8 8 0 1 0 16 0a8 8 0 1 0-16 0zM40 23v6M37 26h6M8 44l10-10 10 10 6-5 13 13',
);

/** By the name of the content's library. */
export const H5PLibraryIcons: Readonly<Record<string, string | undefined>> = {
  'H5P.Accordion': icon('M10 24h44v18H10z', 'M10 10h44v8H10zM10 24h44v18H10zM10 48h44v8H10z'),
  'H5P.AdventCalendar': icon('M25 36h14v10H25z', 'M10 14h44v40H10zM10 26h44M22 8v10M42 8v10M25 36h14v10H25z'),
  'H5P.Agamotto': icon('M10 42l14-18 10 11 7-6 13 13z', 'M10 10h44v32H10zM10 53h44M26 49v8'),
  'H5P.ArithmeticQuiz': icon(
    'M32 32h22v22H32z',
    'M10 10h44v44H10zM16 21h10M21 16v10M38 21h10M17 39l8 8M25 39l-8 8M38 40h10M38 46h10',
  ),
  'H5P.AudioRecorder': icon('M24 16a8 8 0 0 1 16 0v14a8 8 0 0 1-16 0z', 'M16 30a16 16 0 0 0 32 0M32 46v10M22 56h20'),
  'H5P.Blanks': icon('M26 26h20v12H26z', 'M10 14h44M10 32h10M26 26h20v12H26zM52 32h2M10 50h30'),
  'H5P.DragText': icon(
    'M28 36h26v14H28z',
    'M10 14h20M44 14h10M10 28h16M28 36h26v14H28zM10 43h10M37 10v18M32 23l5 5 5-5',
  ),
  'H5P.DragQuestion': icon('M8 8h22v22H8z', 'M8 8h22v22H8zM34 34h22v22H34zM19 36v10h8M23 41l5 5-5 5'),
  'H5P.ImageHotspots': hotspots,
  'H5P.ImageHotspotQuestion': hotspots,
  'H5P.ImageMultipleHotspotQuestion': hotspots,
  'H5P.InteractiveBook': icon(
    'M32 16c-6-4-14-5-22-5v38c8 0 16 1 22 5z',
    'M32 16c-6-4-14-5-22-5v38c8 0 16 1 22 5zM32 16c6-4 14-5 22-5v38c-8 0-16 1-22 5M39 25l8-2M39 35l8-2',
  ),
  'H5P.InteractiveVideo': icon('M26 22l16 10-16 10z', 'M8 14h48v36H8z'),
  'H5P.CoursePresentation': slides,
  'H5P.Dialogcards': cards,
  'H5P.Flashcards': cards,
  'H5P.MemoryGame': cards,
  'H5P.MultiChoice': question,
  'H5P.QuestionSet': question,
  'H5P.SingleChoiceSet': question,
  'H5P.TrueFalse': question,
};
