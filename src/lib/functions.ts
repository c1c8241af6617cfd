/** Runs once calls have paused for the wait; with `leading` it runs at the first call instead. */
export const debounce = <Arguments extends unknown[]>(
  run: (...args: Arguments) => unknown,
  wait: number,
  leading = false,
) => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return function debounced(this: unknown, ...args: Arguments): void {
    const isFirst = timer === undefined;
    clearTimeout(timer);
    timer = setTimeout(() => {
      timer = undefined;
      if (!leading) run.apply(this, args);
    }, wait);
    if (leading && isFirst) run.apply(this, args);
  };
};

export const delayed = <Value>(ms: number, value?: Value): Promise<Value | undefined> =>
  new Promise((resolve) => {
    setTimeout(() => resolve(value), ms);
  });

/** Tries again at once after a failure. The work is told which attempt it is. */
export const retryPromise = async <Value>(work: (attempt: number) => Promise<Value>, attempts = 3): Promise<Value> => {
  for (let attempt = 1; ; attempt += 1) {
    try {
      return await work(attempt);
    } catch (error) {
      if (attempt >= attempts) throw error;
    }
  }
};

const digit = () => Math.ceil(Math.random() * 9) || 1;

/** A short name for something on the screen, from digits without a zero. */
export const uuid = (): string => Array.from({ length: 6 }, digit).join('');
