let nextIsRtl = false;
let nowIsRtl = false;

export const isRtl = () => nowIsRtl;
export const allowRtl = (allow: boolean) => allow !== nowIsRtl;
export const forceRtl = (force: boolean) => {
  nextIsRtl = force;
};

export const playDirection = (rtl = nextIsRtl) => {
  nowIsRtl = nextIsRtl = rtl;
};
