/** The function with its results kept by input. Once there are too many it forgets them all and starts afresh. */
export const remember = <Input, Output>(work: (input: Input) => Output, limit = 500) => {
  const results = new Map<Input, Output>();
  return (input: Input): Output => {
    const known = results.get(input);
    if (known !== undefined) return known;
    const result = work(input);
    if (results.size >= limit) results.clear();
    results.set(input, result);
    return result;
  };
};

/** The function with its results kept by record. Records are never changed in place, so a result lives as long as its record. */
export const rememberRecord = <Input extends object, Output>(work: (input: Input) => Output) => {
  const results = new WeakMap<Input, { output: Output }>();
  return (input: Input): Output => {
    const known = results.get(input) ?? { output: work(input) };
    results.set(input, known);
    return known.output;
  };
};
