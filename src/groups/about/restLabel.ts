/** How many members there are beside those whose faces show, short enough for a small circle. */
export const restLabel = (rest: number) => {
  if (rest > 99_999) return '+999k';
  return rest < 1000 ? `+${rest}` : `+${Math.round(rest / 1000)}K`;
};
