import { useEffect, useEffectEvent, useRef, useState } from 'react';

export interface SelectionProps {
  radios: readonly { selected?: boolean }[];
  /** The indexes that are selected at first. */
  selected?: unknown;
  multiselect?: boolean;
  /** Only shows each option's own `selected`. */
  answerMode?: boolean;
  callback?: (selected: number[], pressed: number) => unknown;
}

/** Decides in a press's place. `setRadioState` does what the press would have done. */
export type PressInterceptor = (press: { setRadioState: () => void; selected: number[]; index: number }) => unknown;

/** What is chosen in a list of options. Those that come as `selected` are pressed at the start, so the owner hears of them. */
export function useSelection(props: SelectionProps, intercept?: PressInterceptor) {
  const { radios, multiselect, answerMode, callback } = props;
  const [selected, setSelected] = useState<number[]>(Array.isArray(props.selected) ? props.selected : []);
  // Several presses may come before the next render.
  const newest = useRef(selected);

  const change = (index: number, mayDeselect: boolean) => {
    const before = newest.current;
    if (!before.includes(index)) newest.current = multiselect ? [index, ...before] : [index];
    else if (multiselect && mayDeselect) newest.current = before.filter((one) => one !== index);
    setSelected(newest.current);
    callback?.(newest.current, index);
  };
  const press = (index: number, mayDeselect = true) => {
    const setRadioState = () => change(index, mayDeselect);
    if (intercept) intercept({ setRadioState, selected: newest.current, index });
    else setRadioState();
  };

  const start = useEffectEvent(() => {
    if (!answerMode) radios.forEach((radio, index) => radio.selected && press(index, false));
  });
  useEffect(() => start(), []);

  return {
    isSelected: (index: number) => (answerMode ? Boolean(radios[index]?.selected) : selected.includes(index)),
    press: (index: number) => press(index),
  };
}
