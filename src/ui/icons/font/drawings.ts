/**
 * The app's icons as lines on a grid of 24 by 24, drawn with one pen. `build.mjs` makes the icon fonts of them.
 *
 * `body` holds closed shapes, which the filled variants fill; `detail` is drawn on the body and stays open in a filled
 * one; `line` is a line in every variant, and `dots` are always solid.
 */
export interface Drawing {
  /**
   * Each absolute `M` starts a shape that is filled on its own, so separate shapes have to begin
   * with a capital `M`. The lined look strokes the outline; the filled one fills and strokes it,
   * so both reach equally far out.
   */
  body?: string;
  /**
   * Stroked in the lined look, but cut out of the body in the filled one at 0.9 of the pen: 1.62
   * for a pen of 1.8. A part lying outside the body would therefore show only in the lined look.
   * Without a body it is added as a stroke.
   */
  detail?: string;
  /**
   * Joined to the filled body before `detail` and `dots` are cut, so those cut through it where
   * they cross.
   */
  line?: string;
  /**
   * Filled, not stroked. A filled drawing with a body has them cut out as holes; the lined look,
   * or a drawing without a body, adds them as solid spots.
   */
  dots?: string;
  /** A small sign at the lower right, for which the drawing makes room. */
  badge?: string;
  /** Strikes out what is off, missing or empty. */
  slash?: string;
  /** Stands for the drawing inside a box or circle, where it would bring a frame of its own. */
  bare?: Drawing;
}

/**
 * Two half arcs, since an SVG arc that ends where it starts draws nothing. ring(12, 12, 9) starts
 * at the leftmost point (3, 12), goes 18 to the right and 18 back. With its own `M` and `z` it can
 * be joined to other paths as text.
 */
const ring = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0z`;
/**
 * The default is 2.5 across, wider than the pen of 1.8. Shrunk by 0.57 into a frame it is about
 * 1.43, close to the inner pen of 1.45.
 */
const dot = (x: number, y: number, r = 1.25) => ring(x, y, r);
/**
 * The corner at (x, y) is the top left one, and the straight runs are the sides less two radii:
 * box(4, 3, 16, 18) starts at (6, 3) and goes 12 right, 14 down, 12 left and 14 up, with arcs of 2
 * between. Neither side may be shorter than 2 * r, or a run turns negative and the outline doubles
 * back.
 */
const box = (x: number, y: number, width: number, height: number, r = 2) =>
  `M${x + r} ${y}h${width - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${height - 2 * r}a${r} ${r} 0 0 1 ${-r} ${r}` +
  `h${2 * r - width}a${r} ${r} 0 0 1 ${-r} ${-r}v${2 * r - height}a${r} ${r} 0 0 1 ${r} ${-r}z`;

/**
 * A copy, so the plain drawing stays as it is for its own entry. `activity-slash` passes the
 * opposite diagonal, because the long falling line of `pulse` leans the same way as the default.
 * The build cuts a gap of 4.68 under a slash of 1.8, which leaves 1.44 clear on either side.
 */
const off = (drawing: Drawing, slash = 'M3.5 3.5l17 17'): Drawing => ({ ...drawing, slash });
/**
 * Nothing is moved here, so the badge's path must already have its final place on the grid. The
 * build clears a gap around it and the inside of its shapes, then strokes it without filling. For
 * a solid spot, `comment-notification` puts a ring of radius 0.7 inside one of 1.7, so that their
 * strokes overlap.
 */
const withBadge = (drawing: Drawing, badge: string): Drawing => ({ ...drawing, badge });

/**
 * Absolute positions near (18, 17.5): `plus` spans 15 to 21 across and 14.5 to 20.5 down. As the
 * inside of a badge is cleared, the hands of `clock` stand on an empty face whatever lies below.
 */
const badges = {
  plus: 'M18 14.5v6M15 17.5h6',
  minus: 'M15 17.5h6',
  times: 'M15.8 15.3l4.4 4.4M20.2 15.3l-4.4 4.4',
  check: 'M14.8 17.6l2.2 2.2 4-4.4',
  right: 'M14.5 17.5h6.5M18.5 15l2.5 2.5-2.5 2.5',
  clock: `${ring(17.5, 17.2, 4.2)}M17.5 15.5v1.9l1.3.8`,
  star: 'M18 14.2l1 2.2 2.4.3-1.8 1.6.5 2.4-2.1-1.2-2.1 1.2.5-2.4-1.8-1.6 2.4-.3z',
};

const cross = 'M6 6l12 12M18 6L6 18';
/**
 * With half the pen it spans 2.1 to 21.9 on the grid. `globe` and `globe-alt` set no `bare`, so
 * they keep this disc, shrunk, even within a frame.
 */
const disc = ring(12, 12, 9);

const gear = (() => {
  const teeth = 8;
  // `turn` counts in teeth: 1 is 45 degrees, clockwise from the top. The 0.25 taken off is the
  // middle of a tooth, which makes the first one point straight up.
  const point = (radius: number, turn: number) => {
    const angle = ((turn - 0.25) / teeth) * 2 * Math.PI;
    // y grows downwards on this grid, so the cosine is subtracted to put angle 0 at the top.
    // point(9.3, 0.09) is turned by -7.2 degrees and gives `10.83 2.77`; its mirror point(9.3,
    // 0.41) gives `13.17 2.77`.
    return `${(12 + radius * Math.sin(angle)).toFixed(2)} ${(12 - radius * Math.cos(angle)).toFixed(2)}`;
  };
  // Root, tip, tip, root. A tooth takes 0.54 of its share at radius 7 and 0.32 at 9.3, so its
  // sides slope, and 0.46 is left as the gap before the next one. The offsets lie evenly about
  // 0.25; change them in pairs to keep the teeth symmetric.
  const corners = Array.from({ length: teeth }, (_, tooth) =>
    [point(7, tooth - 0.02), point(9.3, tooth + 0.09), point(9.3, tooth + 0.41), point(7, tooth + 0.52)].join('L'),
  );
  return `M${corners.join('L')}z`;
})();

/**
 * Two shapes that must not touch: with half the pen added, the head ends at 13.1 and the shoulders
 * start at 13.6, which keeps them apart in the filled look.
 */
const user: Drawing = { body: `${ring(12, 8, 4.2)}M4.5 20.5c.5-4.2 3.5-6 7.5-6s7 1.8 7.5 6z` };
/**
 * The figure of `user` two units to the left, which leaves a badge more room. The numbers are
 * written out again, so a change there has to be repeated here.
 */
const userAside: Drawing = { body: `${ring(10, 8, 4.2)}M2.5 20.5c.5-4.2 3.5-6 7.5-6s7 1.8 7.5 6z` };
/**
 * Only the person in front is a body; the one behind is a line and stays an outline in the filled
 * look.
 */
const pair: Drawing = {
  body: `${ring(8.7, 8.5, 3.7)}M2.2 20c.4-3.8 2.9-5.3 6.5-5.3s6.1 1.5 6.5 5.3z`,
  line: 'M15.5 5a3.7 3.7 0 0 1 0 7M17.8 15c2.3.6 3.7 2.2 4 5',
};
/**
 * Both persons are bodies here. The shoulders on the right have no closing `z`: filling closes
 * them by itself, while the stroke leaves out the edge that faces the other person.
 */
const friends: Drawing = {
  body:
    `${ring(7.7, 8.5, 3.4)}M1.8 19.5c.3-3.5 2.6-5 5.9-5s5.6 1.5 5.9 5z` +
    `${ring(17, 9.5, 2.7)}M16.5 19.5h5.7c-.2-3.2-1.9-4.8-5-4.8-.7 0-1.3.1-1.9.2`,
};
/**
 * The lines at the sides mirror each other about x = 12: 5.8 answers to 18.2 and 3.6 to 20.4, with
 * the arc's sweep flag turned over. As `users` this is also the source of the `ios-groups`
 * pictures.
 */
const group: Drawing = {
  body: `${ring(12, 8, 3.4)}M6 19.5c.3-3.7 2.6-5.2 6-5.2s5.7 1.5 6 5.2z`,
  line: 'M5.8 11.2a2.7 2.7 0 0 1-.2-5.2M18.2 11.2a2.7 2.7 0 0 0 .2-5.2M3.6 14.2c-1.3.7-2 1.9-2.1 3.8M20.4 14.2c1.3.7 2 1.9 2.1 3.8',
};

const bell: Drawing = {
  body: 'M6 9.5a6 6 0 0 1 12 0c0 5 2.2 7.2 2.2 7.2H3.8S6 14.5 6 9.5z',
  line: 'M9.8 20.2a2.5 2.5 0 0 0 4.4 0',
};
const book: Drawing = {
  body: 'M7.5 3H19v18H7.5A2.5 2.5 0 0 1 5 18.5v-13A2.5 2.5 0 0 1 7.5 3z',
  detail: 'M5 18.5A2.5 2.5 0 0 1 7.5 16H19',
};
const bubble: Drawing = {
  body: 'M12 4c5.2 0 9 3.3 9 7.7s-3.8 7.7-9 7.7c-1.2 0-2.3-.2-3.3-.5L4 20.5l1.3-4C3.8 15.2 3 13.6 3 11.7 3 7.3 6.8 4 12 4z',
};
/**
 * The dots of `comment-square-dots` sit at y = 10.5, halfway between the edges at 4 and 17, so
 * they depend on this height.
 */
const squareBubble: Drawing = {
  body: 'M5 4h14a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2h-6l-4.5 4v-4H5a2 2 0 0 1-2-2V6a2 2 0 0 1 2-2z',
};
const bubbles: Drawing = {
  body: 'M9.5 3c4 0 7 2.6 7 6s-3 6-7 6c-.9 0-1.8-.1-2.6-.4L3 16l1.1-3.2A5.5 5.5 0 0 1 2.5 9c0-3.4 3-6 7-6z',
  line: 'M19.5 10.2a5 5 0 0 1 .6 7l.9 3.3-3.5-1c-2.5 1-5.5.5-7.3-1.4',
};
const squareBubbles: Drawing = {
  body: 'M4.5 3h10A1.5 1.5 0 0 1 16 4.5v7a1.5 1.5 0 0 1-1.5 1.5H9l-3.5 3V13h-1A1.5 1.5 0 0 1 3 11.5v-7A1.5 1.5 0 0 1 4.5 3z',
  line: 'M19.5 8a1.5 1.5 0 0 1 1.5 1.5v7a1.5 1.5 0 0 1-1.5 1.5h-1v3L15 18h-4.5',
};
const cloud: Drawing = { body: 'M7 19a4.6 4.6 0 0 1-.7-9.1 6 6 0 0 1 11.4 1.2A4 4 0 0 1 17.5 19z' };
/**
 * As a `detail`, the mark becomes an opening in a filled cloud and has to stay within its outline.
 */
const onCloud = (detail: string): Drawing => ({ ...cloud, detail });
/**
 * As `course` this also gives the `course-categories` pictures, in the lined look at 28, 56 and 84
 * pixels.
 */
const course: Drawing = {
  body: 'M12 4.5L2 9.5l10 5 10-5z',
  line: 'M6 12v4.8c3.3 2.7 8.7 2.7 12 0V12M22 9.5v5.5',
};
const award: Drawing = {
  body: ring(12, 8.8, 5.8),
  line: 'M8.3 13.5L7 21l5-2.7 5 2.7-1.3-7.5',
};
const folder: Drawing = {
  body: 'M5 4.5h4.3l2.4 2.7H19a2 2 0 0 1 2 2v8.3a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2v-11a2 2 0 0 1 2-2z',
};
const folderAlt: Drawing = { ...folder, detail: 'M3 11h18' };
const image: Drawing = {
  body: box(3, 4, 18, 16),
  detail: 'M3.5 17.5l5-5 4 4 2.5-2.3 5.5 5.3',
  dots: dot(15.5, 8.8, 1.5),
};
const images: Drawing = {
  body: box(6.5, 3, 14.5, 13),
  detail: 'M7.2 13.2l4.3-4 5.5 5.8',
  dots: dot(16.7, 6.9, 1.2),
  line: 'M3 7v11.5A2.5 2.5 0 0 0 5.5 21H17',
};
const article: Drawing = { body: box(4, 3, 16, 18), detail: 'M8 8h8M8 12h8M8 16h4.5' };
const pulse: Drawing = { line: 'M2.5 12.5h4l3-8 5 15 3-7h4' };
const phone: Drawing = { body: box(6.5, 2.5, 11, 19, 2.5), detail: 'M11 18h2' };
/**
 * The lens starts at 15.54 although the box ends at 15.5. Its back edge runs along the side of the
 * box, and Skia can lose shapes where edges coincide, so keep the small offset when moving either.
 */
const video: Drawing = { body: `${box(2.5, 6, 13, 12)}M15.54 10.5l6-3.4v9.8l-6-3.4z` };
const wifi: Drawing = {
  line: 'M2.5 9.3a14 14 0 0 1 19 0M5.8 13a9 9 0 0 1 12.4 0M9 16.6a4.5 4.5 0 0 1 6 0',
  dots: dot(12, 19.8, 1.3),
};
const pin: Drawing = { body: 'M8.5 3.5h7l-.8 6.5 3.3 4H6l3.3-4z', line: 'M12 14v7' };
/**
 * Centred on x = 10, which leaves the right side to a badge. It is no plain shift of `pin`: the
 * head starts half a unit higher and the needle is 8 long, not 7, though both end at 21.
 */
const pinAside: Drawing = { body: 'M6.5 3h7l-.8 6 3.3 4H4l3.3-4z', line: 'M10 13v8' };
/**
 * The line of `thumbs-up` starts and ends on the straight edge at x = 8, so the two move together.
 * `thumbs-down` writes out this shape turned by half about (12, 12), (8, 11) becoming (16, 13),
 * and has to be changed by hand as well.
 */
const thumb = 'M8 11l4-8a2.5 2.5 0 0 1 2.5 2.5V9h4.3a2 2 0 0 1 2 2.3l-1.1 7a2 2 0 0 1-2 1.7H8z';
const lock: Drawing = { body: box(4.5, 10.5, 15, 10.5), line: 'M8 10.5V7.5a4 4 0 0 1 8 0v3' };
/**
 * Text and not a drawing, as `search-times` appends its cross to it. Both use it as a `line`,
 * which keeps the lens open in the filled look.
 */
const search = `${ring(10.5, 10.5, 7)}M15.7 15.7L21 21`;
/**
 * Without a body, the sign looks the same in the plain lined and filled fonts but for 0.01 of pen
 * width. In a filled frame it is cut out.
 */
const letter = (line: string): Drawing => ({ line });
/**
 * Inside a box or circle the build draws `bare` in place of all the rest, so no disc lands within
 * the frame. It is scaled by 0.57 there: the stem of `info` is 5.2 long in the disc and 10 in
 * `bare`, which comes to 5.7. A `bare` may hold path strings only, because each of its parts is
 * shrunk as a path.
 */
const inDisc = (detail: string, dots: string | undefined, bare: Drawing): Drawing => ({
  body: disc,
  detail,
  dots,
  bare,
});

/**
 * The cut corner goes from (14, 2.5) to (19.5, 8); the fold that `file` adds joins the same two
 * points, so they must match.
 */
const page = 'M7 2.5h7l5.5 5.5v11.5a2 2 0 0 1-2 2H7a2 2 0 0 1-2-2v-15a2 2 0 0 1 2-2z';
/**
 * The marks are appended to the path of the fold, so they have to start with their own `M`;
 * otherwise they would go on from its end at (19.5, 8). `file()` gives the blank page.
 */
const file = (detail = '', dots?: string): Drawing => ({ body: page, detail: `M14 2.5V8h5.5${detail}`, dots });

/**
 * Each entry becomes a glyph in all six fonts. The build sorts the names and numbers them from
 * 0xe000, so the order here is free, but a new name shifts the codes of those sorted after it:
 * `angle-down` is fourth at 0xe003, and a name between `activity-slash` and it would push it to
 * 0xe004. Fonts and `glyphs.json` therefore have to come from the same run. `users` and `course`
 * are also read by name for the pictures, so renaming either breaks the build.
 */
export const drawings: Record<string, Drawing> = {
  activities: {
    body: `${box(3, 3.5, 18, 10)}`,
    detail: 'M11.5 7h5.5M11.5 10.2h3.5',
    dots: dot(7.5, 8.5, 1.7),
    line: 'M4 17.2h16M4 20.7h10',
  },
  activity: pulse,
  'activity-slash': off(pulse, 'M20.5 3.5l-17 17'),
  'angle-down': letter('M5.5 9l6.5 6.5L18.5 9'),
  'angle-left': letter('M15 5.5L8.5 12l6.5 6.5'),
  'angle-right': letter('M9 5.5l6.5 6.5L9 18.5'),
  'arrow-right': letter('M4 12h16M13.5 5.5L20 12l-6.5 6.5'),
  arrows: letter(
    'M12 3v18M3 12h18M9.5 5.5L12 3l2.5 2.5M9.5 18.5L12 21l2.5-2.5M5.5 9.5L3 12l2.5 2.5M18.5 9.5L21 12l-2.5 2.5',
  ),
  article,
  'article-slash': off(article),
  attach: letter(
    'M20.5 11.3l-8.4 8.4a5.3 5.3 0 0 1-7.5-7.5l8.4-8.4a3.6 3.6 0 0 1 5 5l-8.4 8.4a1.8 1.8 0 0 1-2.5-2.5l7.7-7.7',
  ),
  award,
  'award-slash': off(award),
  bell,
  'bell-slash': off(bell),
  bold: letter('M7 4.5h6a3.7 3.7 0 0 1 0 7.4H7zM7 11.9h7a3.8 3.8 0 0 1 0 7.6H7z'),
  book,
  'book-open': {
    body: 'M12 6.5C10 4.8 7 4 2.5 4v14.5c4.5 0 7.5.8 9.5 2.5 2-1.7 5-2.5 9.5-2.5V4c-4.5 0-7.5.8-9.5 2.5z',
    detail: 'M12 6.5V21',
  },
  bookmark: { body: 'M8 3h8a2 2 0 0 1 2 2v16l-6-4.5L6 21V5a2 2 0 0 1 2-2z' },
  books: {
    body: `${box(3, 3.5, 5, 17, 1)}${box(8.05, 6.46, 5, 14.04, 1)}M14.3 6.3l4-1.1a.7.7 0 0 1 .9.5l3 11.8a.7.7 0 0 1-.5.9l-3.9 1a.7.7 0 0 1-.9-.5l-3-11.7a.7.7 0 0 1 .4-.9z`,
  },
  box: { body: 'M12 2.8l8.5 4.6v9.2L12 21.2l-8.5-4.6V7.4z', detail: 'M3.8 7.5l8.2 4.5 8.2-4.5M12 12v9' },
  'brand-apple': {
    body: 'M16.8 12.7c0-2.3 1.9-3.4 2-3.5-1.1-1.6-2.8-1.8-3.4-1.8-1.4-.1-2.8.9-3.5.9s-1.8-.8-3-.8c-1.5 0-3 .9-3.8 2.3-1.6 2.8-.4 7 1.2 9.3.8 1.1 1.7 2.4 2.9 2.3 1.2 0 1.6-.7 3-.7s1.8.7 3 .7 2-1.1 2.8-2.2c.9-1.3 1.2-2.5 1.3-2.6-.1 0-2.5-.9-2.5-3.9zM14.7 5.6c.6-.8 1-1.8.9-2.9-.9 0-2 .6-2.7 1.4-.6.7-1.1 1.8-1 2.8 1.1.1 2.1-.5 2.8-1.3z',
  },
  'brand-facebook': {
    body: disc,
    detail: 'M12.5 21v-9a3 3 0 0 1 3-3h.5M9.5 13.5h5.5',
    bare: letter('M10.5 21V8.5a4 4 0 0 1 4-4H16M7 12.5h8'),
  },
  'brand-google': letter('M18.5 6.3A8.5 8.5 0 1 0 20.5 12H12.5'),
  'brand-intercom': {
    body: box(3.5, 3, 17, 18, 3),
    detail: 'M7 7.5v5.5M10.3 6.5v7.5M13.7 6.5v7.5M17 7.5v5.5M7 16.5c3 2.2 7 2.2 10 0',
  },
  'brand-twitter': {
    body: 'M21.5 6c-.7.3-1.4.5-2.2.6.8-.5 1.4-1.2 1.7-2.1-.7.4-1.5.7-2.4.9a3.9 3.9 0 0 0-6.7 3.5A11 11 0 0 1 3.9 4.9a3.9 3.9 0 0 0 1.2 5.2c-.6 0-1.2-.2-1.7-.5 0 1.9 1.3 3.5 3.1 3.9-.6.1-1.2.2-1.7.1.5 1.5 1.9 2.6 3.6 2.7A7.8 7.8 0 0 1 2.5 18a11 11 0 0 0 17-9.8c.8-.6 1.5-1.3 2-2.2z',
  },
  bug: {
    body: 'M7.5 10.5h9v5a4.5 4.5 0 0 1-9 0z',
    detail: 'M12 14v6',
    line: 'M8.5 10.5V9a3.5 3.5 0 0 1 7 0v1.5M9 5.5L7.5 3.5M15 5.5l1.5-2M7.5 14H3.5M20.5 14h-4M7.5 11L4.5 8.5M16.5 11l3-2.5M8 17.5L4.8 20M16 17.5l3.2 2.5',
  },
  bullhorn: {
    body: 'M5 9h3.5L17 4v15l-8.5-5H5a2 2 0 0 1-2-2v-1a2 2 0 0 1 2-2z',
    line: 'M7 14l1.2 6h3l-1-5M20 9a3.5 3.5 0 0 1 0 5',
  },
  calendar: { body: box(3.5, 5, 17, 16), detail: 'M3.5 10.5h17', line: 'M8 2.8v4M16 2.8v4' },
  camera: {
    body: 'M5 7h2.3L9 4.5h6L16.7 7H19a2 2 0 0 1 2 2v8.5a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V9a2 2 0 0 1 2-2z',
    detail: ring(12, 13, 3.6),
  },
  cancel: { body: disc, detail: 'M5.7 5.7l12.6 12.6', bare: letter(cross) },
  cancelled: inDisc('M9 9l6 6M15 9l-6 6', undefined, letter(cross)),
  'caret-right': { body: 'M9 7v10l6-5z' },
  certificate: withBadge(
    { body: box(3, 4, 18, 13), detail: 'M7 8.3h9M7 12.5h4' },
    `${ring(17, 14.5, 2.9)}M15.2 17.3v4.5l1.8-1.1 1.8 1.1v-4.5`,
  ),
  'chart-pie': { body: 'M10.5 4.5a8.3 8.3 0 1 0 9 9h-9z', line: 'M14.5 3a7 7 0 0 1 6.5 6.5h-6.5z' },
  check: letter('M4.5 12.5l5 5 10-11'),
  checkbox: { body: box(3.5, 3.5, 17, 17, 3), detail: 'M8 12.3l2.9 2.9L16.2 9.5', bare: letter('M4.5 12.5l5 5 10-11') },
  circle: { body: disc, bare: { dots: ring(12, 12, 9) } },
  clock: inDisc('M12 7v5.3l3.5 2', undefined, letter('M12 4v9l5.5 3.5')),
  cloud,
  'cloud-check': onCloud('M9 14l2.2 2.2 4-4.4'),
  'cloud-download': onCloud('M12 10.5v5.5M9.5 13.7L12 16.2l2.5-2.5'),
  'cloud-exclamation': { ...onCloud('M12 10v3.2'), dots: dot(12, 16.2, 1) },
  'cloud-slash': off(cloud),
  'cloud-sync': onCloud('M9 13.2a3.2 3.2 0 0 1 5.8-.7M15 14.8a3.2 3.2 0 0 1-5.8.7M15 10.8v1.9h-1.9M9 17.2v-1.9h1.9'),
  'cloud-times': onCloud('M10 11.8l4 4M14 11.8l-4 4'),
  'cloud-upload': onCloud('M12 16.2v-5.5M9.5 13L12 10.5l2.5 2.5'),
  code: letter('M8 6.5L2.5 12 8 17.5M16 6.5l5.5 5.5-5.5 5.5M13.5 4.5l-3 15'),
  cog: { body: gear, detail: ring(12, 12, 3) },
  'comment-notification': withBadge(squareBubble, ring(18.8, 5.2, 1.7) + ring(18.8, 5.2, 0.7)),
  'comment-slash': off(bubble),
  'comment-square': squareBubble,
  'comment-square-dots': { ...squareBubble, dots: `${dot(8, 10.5)}${dot(12, 10.5)}${dot(16, 10.5)}` },
  'comment-square-slash': off(squareBubble),
  comments: bubbles,
  'comments-slash': off(bubbles),
  'comments-square': squareBubbles,
  'comments-square-slash': off(squareBubbles),
  copy: { body: box(8.5, 8.5, 12.5, 12.5), line: 'M15.5 5.5V5a2 2 0 0 0-2-2H5a2 2 0 0 0-2 2v8.5a2 2 0 0 0 2 2h.5' },
  'corner-left': letter('M8.5 4.5L3.5 9.5l5 5M3.5 9.5H15a5.5 5.5 0 0 1 5.5 5.5v4.5'),
  'corner-right': letter('M15.5 4.5l5 5-5 5M20.5 9.5H9A5.5 5.5 0 0 0 3.5 15v4.5'),
  course,
  'course-slash': off(course),
  crown: { body: 'M4.5 17L2.8 7l5 4L12 4l4.2 7 5-4-1.7 10z', line: 'M5 20.5h14' },
  desktop: { body: box(2.5, 3.5, 19, 13), line: 'M12 16.5v4M8 20.5h8' },
  download: letter('M12 3.5v12M7 10.7l5 5 5-5M4 16.5v2a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2v-2'),
  edit: {
    body: 'M18 3.3a2 2 0 0 1 2.8 2.8l-8.3 8.3-3.7.9.9-3.7z',
    line: 'M20 13.5v5a2 2 0 0 1-2 2H5.5a2 2 0 0 1-2-2V6a2 2 0 0 1 2-2h5',
  },
  'ellipsis-h': { dots: `${dot(5, 12, 1.8)}${dot(12, 12, 1.8)}${dot(19, 12, 1.8)}` },
  envelope: { body: box(2.5, 5, 19, 14), detail: 'M3.2 6.5L12 13l8.8-6.5' },
  'envelope-open': { body: 'M3 9.5L12 3l9 6.5V19a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2z', detail: 'M3.3 10.3L12 16l8.7-5.7' },
  exchange: letter('M4 8h16M16.5 4.5L20 8l-3.5 3.5M20 16H4M7.5 12.5L4 16l3.5 3.5'),
  exclamation: inDisc('M12 7.5v5.2', dot(12, 16.2), { line: 'M12 4v10', dots: dot(12, 19, 1.7) }),
  'exclamation-triangle': {
    body: 'M12 3.8L2.5 20h19z',
    detail: 'M12 10v4.2',
    dots: dot(12, 17, 1.1),
    bare: { line: 'M12 4v10', dots: dot(12, 19, 1.7) },
  },
  expand: letter('M14.5 4H20v5.5M20 4l-6.5 6.5M9.5 20H4v-5.5M4 20l6.5-6.5'),
  'external-link': letter('M18 13.5V18a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2V8a2 2 0 0 1 2-2h4.5M14.5 3.5h6v6M20.5 3.5L11 13'),
  eye: { body: 'M2.5 12S6 5.5 12 5.5 21.5 12 21.5 12 18 18.5 12 18.5 2.5 12 2.5 12z', detail: ring(12, 12, 2.8) },
  'eye-slash': off({
    body: 'M2.5 12S6 5.5 12 5.5 21.5 12 21.5 12 18 18.5 12 18.5 2.5 12 2.5 12z',
    detail: ring(12, 12, 2.8),
  }),
  file: file(),
  'file-archive': file('M11.5 10.5h1M11.5 13h1M11.5 15.5h1M12 18v0'),
  'file-attach': file('M15 13.5l-3 3.3a1.6 1.6 0 0 1-2.4-2.2l3.4-3.6a2.3 2.3 0 0 1 3.4 3.2'),
  'file-audio': file('M10.5 17v-5.5l5-1.2V15.5', `${dot(9.3, 17.1, 1.5)}${dot(14.2, 15.8, 1.5)}`),
  'file-bookmark': file('M9.5 11.5h5.5v6.5l-2.7-2-2.8 2z'),
  'file-code': file('M10 12l-2.3 2.5L10 17M14.5 12l2.3 2.5L14.5 17'),
  'file-contact': file(`${ring(12.25, 12.5, 1.7)}M8.7 18c.3-1.8 1.6-2.5 3.5-2.5s3.3.7 3.6 2.5`),
  'file-css': file('M11 11.5l-1 6.5M14.7 11.5l-1 6.5M9 13.4h7M8.6 16.1h7'),
  'file-doc': file('M9.5 11.5h2a3 3 0 0 1 0 6.3h-2z'),
  'file-excel': file('M9.5 11.5l5.5 6.3M15 11.5l-5.5 6.3'),
  'file-font': file('M8.8 18l3.4-7 3.4 7M10 15.7h4.5'),
  'file-gif': file('M14.8 12.6a3 3 0 1 0 .5 2.4h-2.3'),
  'file-globe': file(`${ring(12.2, 14.5, 3.6)}M8.6 14.5h7.2M12.2 11c1.7 2 1.7 5 0 7`),
  'file-image': file('M8 18l3-3.5 2 2 1.2-1.2L16.5 18', dot(10, 11.7, 1.2)),
  'file-list': file(
    'M11.5 12h4.5M11.5 15h4.5M11.5 18h4.5',
    `${dot(8.5, 12, 0.9)}${dot(8.5, 15, 0.9)}${dot(8.5, 18, 0.9)}`,
  ),
  'file-mobile': file(`${box(9.7, 10.8, 5, 7.7, 1)}`),
  'file-pdf': file('M8.7 18c2-1.2 3.7-4 3.5-7 .2 3 1.7 5 4 5.5M9.5 16.4c2-1 4.3-1.3 6.3-1'),
  'file-powerpoint': file('M10 18.2v-6.7h2.5a2 2 0 0 1 0 4H10'),
  'file-presentation': file('M8 11.5h8.5M9 11.5v4h6.5v-4M12.2 15.5v1.5M10.5 18.5l1.7-1.5 1.7 1.5'),
  'file-rss': file('M9 11a7 7 0 0 1 7 7M9 14.3a3.7 3.7 0 0 1 3.7 3.7', dot(9.4, 17.6, 1)),
  'file-spreadsheet': file('M8.5 11.5h7.5v6.5H8.5zM8.5 14.7H16M12.2 11.5V18'),
  'file-text': file('M8.7 12h7M8.7 15h7M8.7 18h4'),
  'file-upload': file('M12.2 18v-6M9.7 14l2.5-2.5 2.5 2.5'),
  'file-vector': file(
    'M9 17.5c0-3.5 1.5-5 3.2-5s3.3 1.5 3.3 5M8.5 12.5h7.5',
    `${dot(9, 17.7, 1.2)}${dot(15.5, 17.7, 1.2)}`,
  ),
  'file-video': file('M10.3 11.3v6.4l5-3.2z'),
  'file-word': file('M8.3 11.5l1.7 6.3 2.2-5 2.2 5 1.7-6.3'),
  'filter-alt': { body: 'M3.5 4.5h17L14 12.5v6l-4 2v-8z' },
  flag: { body: 'M5 4.5c4.5-2.2 8 2 14.5 0v9.5c-6.5 2-10-2.2-14.5 0z', line: 'M5 21.5v-18' },
  folder,
  'folder-alt': folderAlt,
  'folder-alt-slash': off(folderAlt),
  'folder-move': { ...folder, detail: 'M8.5 13.3h7M12.7 10.5l2.8 2.8-2.8 2.8' },
  font: letter('M4.5 19.5L12 4l7.5 15.5M7.5 14h9'),
  gen: { body: 'M7 4h10l4.5 6L12 20.5 2.5 10z', detail: 'M2.5 10h19M8.5 10l3.5 10M15.5 10L12 20' },
  gif: {
    body: box(2.5, 5, 19, 14, 3),
    detail: 'M9.5 10.3a2.2 2.2 0 1 0 .2 2.5H8.3M12.5 9.7v4.6M15.5 14.3V9.7h2.5M15.5 12h2',
  },
  globe: { body: disc, detail: 'M3 12h18M12 3c4.7 5.2 4.7 12.8 0 18M12 3c-4.7 5.2-4.7 12.8 0 18' },
  'globe-alt': {
    body: disc,
    detail: 'M4 8.5h16M4 15.5h16M12 3c4.7 5.2 4.7 12.8 0 18M12 3c-4.7 5.2-4.7 12.8 0 18',
  },
  'grid-v': {
    body: `${box(3.5, 3.5, 7, 7, 1.5)}${box(13.5, 3.5, 7, 7, 1.5)}${box(3.5, 13.5, 7, 7, 1.5)}${box(13.5, 13.5, 7, 7, 1.5)}`,
  },
  'grip-v': { dots: [5.5, 12, 18.5].map((y) => dot(9, y, 1.6) + dot(15, y, 1.6)).join('') },
  'hand-pointer': {
    body: 'M9 13V4.8a1.7 1.7 0 0 1 3.4 0V10a1.6 1.6 0 0 1 2.8.6 1.6 1.6 0 0 1 2.8.7 1.5 1.5 0 0 1 2.5 1.2V16a5.5 5.5 0 0 1-5.5 5.5h-1.7a5.5 5.5 0 0 1-4.4-2.2L5.3 14.5a1.7 1.7 0 0 1 2.6-2.2z',
  },
  heart: { body: 'M12 20.5C5.8 16.3 3 12.8 3 9.2a4.9 4.9 0 0 1 9-2.7 4.9 4.9 0 0 1 9 2.7c0 3.6-2.8 7.1-9 11.3z' },
  home: { body: 'M3.5 10.8L12 3.5l8.5 7.3V19a2 2 0 0 1-2 2h-13a2 2 0 0 1-2-2z', detail: 'M9.5 21v-6.5h5V21' },
  image,
  'image-move': withBadge(image, badges.right),
  'image-plus': withBadge(image, badges.plus),
  'image-slash': off(image),
  images,
  'images-slash': off(images),
  inbox: {
    body: 'M6.5 4.5h11L21 13v4.5a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V13z',
    detail: 'M3.1 13.1H8l1.5 2.6h5l1.5-2.6h4.9',
  },
  info: inDisc('M12 11.3v5.2', dot(12, 7.8), { line: 'M12 10v10', dots: dot(12, 5, 1.7) }),
  italic: letter('M10 4.5h8M6 19.5h8M14 4.5l-4 15'),
  link: letter(
    'M10 13.5a4.5 4.5 0 0 0 6.5.2l3-3a4.5 4.5 0 0 0-6.4-6.4l-1.6 1.6M14 10.5a4.5 4.5 0 0 0-6.5-.2l-3 3a4.5 4.5 0 0 0 6.4 6.4l1.6-1.6',
  ),
  list: { line: 'M8.5 6h12M8.5 12h12M8.5 18h12', dots: `${dot(4.2, 6, 1.4)}${dot(4.2, 12, 1.4)}${dot(4.2, 18, 1.4)}` },
  'list-number': letter(
    'M10 6h10.5M10 12h10.5M10 18h10.5M3.5 4.8L5 4v4.5M3.5 13.2a1.5 1.5 0 0 1 2.7.9c0 1.2-2.7 2.6-2.7 4.4h3',
  ),
  lock,
  'lock-alt': { ...lock, detail: 'M12 14.7v2.1' },
  'lock-open': { ...lock, line: 'M8 10.5V7.5a4 4 0 0 1 7.7-1.5' },
  merge: letter('M20 10h-6V4M14 10l6.5-6.5M4 14h6v6M10 14l-6.5 6.5'),
  mobile: phone,
  'mobile-slash': off(phone),
  newspaper: {
    body: 'M3 4.5h14.5V19a1.8 1.8 0 0 0 1.8 1.8H5A2 2 0 0 1 3 18.8z',
    detail: 'M6.5 8.3h7.5M6.5 12h7.5M6.5 15.7h4.5',
    line: 'M17.5 9H21v10a1.8 1.8 0 0 1-1.8 1.8',
  },
  'paper-plane': { body: 'M21 3L14 21l-4-8-8-4z', detail: 'M21 3L10 13' },
  pause: { body: `${box(5.5, 4, 4.5, 16, 1)}${box(14, 4, 4.5, 16, 1)}` },
  pencil: { body: 'M16.5 3.8a2.6 2.6 0 0 1 3.7 3.7L8.5 19.2l-5 1.3 1.3-5z', detail: 'M14 6.3l3.7 3.7' },
  play: { body: 'M7 4.5v15l12.5-7.5z' },
  plus: letter('M12 4.5v15M4.5 12h15'),
  'power-on': letter('M12 3v8.5M7 6.2a8.3 8.3 0 1 0 10 0'),
  question: inDisc('M9.4 9.5a2.7 2.7 0 1 1 3.9 2.5c-.9.4-1.3.9-1.3 1.8', dot(12, 16.7, 1.1), {
    line: 'M7.5 8.3a4.5 4.5 0 1 1 6.5 4.1c-1.4.7-2 1.5-2 3',
    dots: dot(12, 19.8, 1.7),
  }),
  'quote-left': {
    body: 'M10 6c-4 1.3-6 4-6 8a3.2 3.2 0 1 0 3.2-3.2c.2-1.5 1.2-2.7 2.8-3.3zM20 6c-4 1.3-6 4-6 8a3.2 3.2 0 1 0 3.2-3.2c.2-1.5 1.2-2.7 2.8-3.3z',
  },
  'quote-right': {
    body: 'M4 18c4-1.3 6-4 6-8a3.2 3.2 0 1 0-3.2 3.2C6.6 14.7 5.6 15.9 4 16.5zM14 18c4-1.3 6-4 6-8a3.2 3.2 0 1 0-3.2 3.2c-.2 1.5-1.2 2.7-2.8 3.3z',
  },
  reply: letter('M9 5L3.5 10.5 9 16M3.5 10.5H14a6.5 6.5 0 0 1 6.5 6.5v2'),
  search: letter(search),
  'search-times': letter(`${search}M8.3 8.3l4.4 4.4M12.7 8.3l-4.4 4.4`),
  share: letter('M15 5l5.5 5.5L15 16M20.5 10.5H10A6.5 6.5 0 0 0 3.5 17v2'),
  'share-square': letter(
    'M12 14.5V3M8 7l4-4 4 4M7.5 10.5H6a2 2 0 0 0-2 2V19a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2v-6.5a2 2 0 0 0-2-2h-1.5',
  ),
  'shopping-bag': {
    body: 'M5.5 7.5h13l1.2 11.3a2 2 0 0 1-2 2.2H6.3a2 2 0 0 1-2-2.2z',
    line: 'M8.5 10.5V6.8a3.5 3.5 0 0 1 7 0v3.7',
  },
  'sign-out': letter('M9.5 20.5H6a2 2 0 0 1-2-2v-13a2 2 0 0 1 2-2h3.5M9.5 12h11M16 7.5l4.5 4.5-4.5 4.5'),
  split: letter('M12 20.5V13L4.5 5.5M12 13l7.5-7.5M4.5 10.5v-5h5M14.5 5.5h5v5'),
  star: { body: 'M12 3l2.7 5.7 6.3.8-4.6 4.3 1.2 6.2L12 17l-5.6 3 1.2-6.2L3 9.5l6.3-.8z' },
  stop: { body: box(5, 5, 14, 14) },
  stopwatch: { body: ring(12, 13.5, 7.5), detail: 'M12 9.5v4l2 2', line: 'M10 2.8h4M18.5 6l1.3 1.3' },
  tag: { body: 'M12.3 3.5H20.5v8.2l-8.7 8.7a2 2 0 0 1-2.8 0l-5.4-5.4a2 2 0 0 1 0-2.8z', dots: dot(16.5, 7.5, 1.4) },
  text: letter('M4 6.5h16M4 12h16M4 17.5h10'),
  'thumbs-down': {
    body: `M16 13l-4 8a2.5 2.5 0 0 1-2.5-2.5V15H5.2a2 2 0 0 1-2-2.3l1.1-7a2 2 0 0 1 2-1.7H16z`,
    line: 'M16 4h2.5a2 2 0 0 1 2 2v5a2 2 0 0 1-2 2H16',
  },
  'thumbs-up': { body: thumb, line: 'M8 20H5.5a2 2 0 0 1-2-2v-5a2 2 0 0 1 2-2H8' },
  thumbtack: pin,
  'thumbtack-star': withBadge(pinAside, badges.star),
  'thumbtack-times': withBadge(pinAside, badges.times),
  times: letter(cross),
  tools: {
    body: 'M14.5 6.5a4.5 4.5 0 0 1 5.8-3l-2.8 2.8.6 2.1 2.1.6 1-1a4.5 4.5 0 0 1-6.2 4.4l-7.2 7.3a2.1 2.1 0 0 1-3-3l7.3-7.2a4.5 4.5 0 0 1 2.4-3z',
    line: 'M3 4l3.8 1 3.4 3.4M14.5 15l4.5 5',
  },
  trash: {
    body: 'M5.5 6.5h13L17.6 19a2 2 0 0 1-2 1.9H8.4a2 2 0 0 1-2-1.9z',
    detail: 'M10 11v5.5M14 11v5.5',
    line: 'M3.5 6.5h17M9 6.5V4.5A1.5 1.5 0 0 1 10.5 3h3A1.5 1.5 0 0 1 15 4.5v2',
  },
  trophy: {
    body: 'M7 3.5h10V10a5 5 0 0 1-10 0z',
    line: 'M7 5.5H3.5V7A4 4 0 0 0 7.3 11M17 5.5h3.5V7a4 4 0 0 1-3.8 4M12 15v5.5M8 20.5h8',
  },
  'u-turn-left': letter('M8 4L3.5 8.5 8 13M3.5 8.5h11a6 6 0 0 1 0 12H8'),
  upload: letter('M12 15.5v-12M7 8.3l5-5 5 5M4 16.5v2a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2v-2'),
  user,
  'user-avatar': {
    body: disc,
    detail: `${ring(12, 9.7, 3)}M6 18.5c1-2.7 3.2-3.8 6-3.8s5 1.1 6 3.8`,
    bare: user,
  },
  'user-card': {
    body: box(2.5, 4.5, 19, 15),
    detail: `${ring(8.5, 10.2, 2)}M5.5 16c.3-1.8 1.4-2.6 3-2.6s2.7.8 3 2.6M14.5 9.5h3.5M14.5 13.5h3.5`,
  },
  'user-check': withBadge(userAside, badges.check),
  'user-clock': withBadge(userAside, badges.clock),
  'user-friends': friends,
  'user-friends-alt': pair,
  'user-friends-alt-slash': off(pair),
  'user-friends-plus': withBadge(pair, badges.plus),
  'user-friends-slash': off(friends),
  'user-minus': withBadge(userAside, badges.minus),
  'user-plus': withBadge(userAside, badges.plus),
  'user-slash': off(user),
  'user-times': withBadge(userAside, badges.times),
  users: group,
  video,
  'video-plus': withBadge(video, badges.plus),
  'video-slash': off(video),
  'wifi-slash': off(wifi),
};
