const props: { overrideProps?: object } = {};

/** Props for a list. Phones measure it as it is laid out, also while its screen is drawn smaller. */
export const useSizeAfterScaling = () => props;

export const useScaling = (_isScaled: boolean, _duration: number) => {};
