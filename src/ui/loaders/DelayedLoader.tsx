import { useEffect, useState, type ReactNode } from 'react';
import { View } from 'react-native';
import { SpinnerRow } from './AppActivityIndicator';

interface Props {
  /** In milliseconds; without one the content shows at once. */
  loaderDelay?: number;
  /** Shows a spinner until then. */
  showLoader?: boolean;
  renderChildrenDirectly?: boolean;
  children?: ReactNode;
}

const isAtOnce = (delay?: number) => {
  if (delay && delay < 0) throw new Error('loaderDelay should not be negative');
  return !delay;
};

/** Holds its content back for a moment, as for a screen that is still sliding in. */
export const DelayedLoader = ({ loaderDelay, showLoader = false, renderChildrenDirectly = false, children }: Props) => {
  const [delay] = useState(loaderDelay);
  const [isShown, setIsShown] = useState(() => isAtOnce(loaderDelay));
  if (!loaderDelay && !isShown) setIsShown(true);

  useEffect(() => {
    if (isShown) return undefined;
    const timer = setTimeout(() => setIsShown(true), delay);
    return () => clearTimeout(timer);
  }, [isShown, delay]);

  if (!isShown) return showLoader ? <SpinnerRow /> : null;
  return renderChildrenDirectly ? children : <View style={{ flex: 1 }}>{children}</View>;
};
