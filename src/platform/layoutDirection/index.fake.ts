/**
 * Keeps the direction forced for the next start apart from the present one, until playDirection
 * makes both the same.
 */
let nextIsRtl = false;
let nowIsRtl = false;

export const isRtl = () => nowIsRtl;
export const allowRtl = (allow: boolean) => allow !== nowIsRtl;
export const forceRtl = (force: boolean) => {
  nextIsRtl = force;
};

export const leftToRight = { direction: 'ltr' } as const;

export const playDirection = (rtl = nextIsRtl) => {
  nowIsRtl = nextIsRtl = rtl;
};
