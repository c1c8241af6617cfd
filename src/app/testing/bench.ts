export { tell } from '../../../scripts/measures';

const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]!;

/** Measures two ways of doing the same in turn, so that a busy machine slows both. */
export const ratio = (run: () => void, base: () => void, rounds = 41) => {
  const time = (work: () => void) => {
    // Under jest, performance.now() counts whole milliseconds.
    const begun = process.hrtime.bigint();
    work();
    return Number(process.hrtime.bigint() - begun);
  };
  const pairs = Array.from({ length: rounds }, () => [time(base), time(run)] as const);
  return median(pairs.map(([, ran]) => ran)) / median(pairs.map(([based]) => based));
};
