interface Touch {
  nativeEvent: { pageX: number; pageY: number };
}

/** How long a page may take to act on a press, as in browsers. */
const REACTION_TIME = 5000;
/** Android may tell of the finger only after the page has acted on it. */
const DELAY = 200;
/** A finger that moves further scrolls. */
const STILL = 10;

/** Knows whether somebody has just pressed something in a page, which no script can pretend to it. */
export function watchPresses(onPress?: () => void) {
  let start: Touch['nativeEvent'] | undefined;
  let pressedAt = -Infinity;
  let waiting: { act: () => unknown; since: number } | undefined;

  const isFresh = () => Date.now() - pressedAt < REACTION_TIME;
  const note = () => {
    pressedAt = Date.now();
    onPress?.();
    const last = waiting;
    waiting = undefined;
    if (last && pressedAt - last.since < DELAY) last.act();
  };
  return {
    isFresh,
    note,
    onTouchStart: ({ nativeEvent }: Touch) => {
      start = nativeEvent;
    },
    onTouchEnd: ({ nativeEvent: { pageX, pageY } }: Touch) => {
      if (start && Math.hypot(pageX - start.pageX, pageY - start.pageY) < STILL) note();
      start = undefined;
    },
    onTouchCancel: () => {
      start = undefined;
    },
    /** Does what a page asks for if that follows from a press. */
    follow(act: () => unknown) {
      if (isFresh()) act();
      else waiting = { act, since: Date.now() };
    },
  };
}
