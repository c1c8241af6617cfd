import { useEffect, useRef, useState } from 'react';
import { type RefreshControlProps } from 'react-native';
import { RefreshControl } from '@/platform/refreshControl';

const SETTLE_DELAY = 1000;

interface RefreshSettings {
  /** The screen's own flag. */
  refreshing?: boolean;
  onRefresh?: () => unknown;
  progressViewOffset?: number;
  /** Hides the spinner after this many milliseconds, whatever the screen says. */
  forceHideRefreshControlLoaderAfterMillis?: number;
  /** Shows it for nobody's pull but the person's. */
  hideRefreshControlOnLiveEvents?: boolean;
}

type AppRefreshControlProps = RefreshSettings & Omit<RefreshControlProps, keyof RefreshSettings>;

interface Shown {
  inputs: AppRefreshControlProps;
  isShown: boolean;
  /** The screen's flag comes a moment after the pull: until then its old one is no news. */
  skipUpdate: boolean;
}

const isRefreshing = ({ refreshing }: RefreshSettings) => refreshing ?? false;

const follow = ({ skipUpdate, isShown }: Shown, inputs: AppRefreshControlProps): Shown => {
  const told = isRefreshing(inputs) && !inputs.hideRefreshControlOnLiveEvents;
  return { inputs, isShown: skipUpdate ? isShown : told, skipUpdate: false };
};

/** Pull to refresh: the spinner stays from the pull on until the screen has refreshed. */
export const AppRefreshControl = (props: AppRefreshControlProps) => {
  const [shown, setShown] = useState<Shown>({ inputs: props, isShown: isRefreshing(props), skipUpdate: false });
  // Each draw of the screen brings a new record of inputs; a draw of the control's own doesn't.
  if (shown.inputs !== props) setShown(follow(shown, props));

  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const {
    refreshing: _told,
    onRefresh,
    forceHideRefreshControlLoaderAfterMillis: hideAfter,
    hideRefreshControlOnLiveEvents: _silent,
    ...look
  } = props;

  const pull = () => {
    clearTimeout(timer.current);
    setShown((last) => ({ ...last, isShown: true, skipUpdate: true }));
    onRefresh?.();
    timer.current = setTimeout(
      () =>
        setShown((last) =>
          hideAfter === undefined
            ? { ...last, isShown: isRefreshing(last.inputs) }
            : { ...last, isShown: false, skipUpdate: false },
        ),
      hideAfter ?? SETTLE_DELAY,
    );
  };
  return <RefreshControl {...look} refreshing={shown.isShown} onRefresh={onRefresh && pull} />;
};

export interface RefreshInputs extends RefreshSettings {
  refreshColor?: string;
  refreshControlDisabled?: boolean;
}

/** Takes the settings of the refresh control out of a list's inputs, and gives the control made with them. */
export const makeScrollViewRefreshFromProps = <Inputs extends RefreshInputs>({
  refreshColor,
  refreshControlDisabled,
  refreshing,
  onRefresh,
  progressViewOffset,
  forceHideRefreshControlLoaderAfterMillis,
  hideRefreshControlOnLiveEvents,
  ...others
}: Inputs) => ({
  others,
  refreshControl: refreshControlDisabled ? undefined : (
    <AppRefreshControl
      refreshing={refreshing}
      onRefresh={onRefresh}
      progressViewOffset={progressViewOffset}
      tintColor={refreshColor}
      colors={refreshColor ? [refreshColor] : undefined}
      forceHideRefreshControlLoaderAfterMillis={forceHideRefreshControlLoaderAfterMillis}
      hideRefreshControlOnLiveEvents={hideRefreshControlOnLiveEvents}
    />
  ),
});
