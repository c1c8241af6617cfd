import { Component, lazy, Suspense, useState, type ComponentType, type ReactNode } from 'react';
import { getExternalCodeSetup } from '@/hooks';
import { alert } from '@/platform/alert';
import { reportError } from '@/platform/crash';
import { getErrorMessage } from '@/store/effects/errors';
import type { AppSwitchProps } from '../root/MultiSiteRootWrapper';
import { useAppSwitch } from './useAppSwitch';

const SwitcherScreen = lazy(async () => ({ default: (await import('./SwitcherScreen')).SwitcherScreen }));

interface AttemptProps {
  onFailure: (error: unknown) => void;
  children: ReactNode;
}

/** Tells of an app that can't be drawn, instead of leaving the screen empty. */
class Attempt extends Component<AttemptProps> {
  override state = { hasFailed: false };
  static getDerivedStateFromError = () => ({ hasFailed: true });
  override componentDidCatch(error: unknown) {
    this.props.onFailure(error);
  }
  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}

type Root = ComponentType<AppSwitchProps>;

/** Shows the app of the site that was chosen, or lets the person choose. */
const Switcher = ({ Root }: { Root: Root }) => {
  const choice = useAppSwitch();
  const { appSwitchState, handleResetAppSwitch } = choice;
  const hasSwitched = appSwitchState !== undefined;
  if (!hasSwitched)
    return (
      <Suspense>
        <SwitcherScreen {...choice} />
      </Suspense>
    );

  const onFailure = (error: unknown) => {
    reportError(error);
    handleResetAppSwitch();
    alert('App Switch Failed', getErrorMessage(error));
  };
  return (
    <Attempt onFailure={onFailure}>
      <Root appSwitchState={appSwitchState} handleResetAppSwitch={handleResetAppSwitch} />
    </Attempt>
  );
};

/** Where custom code switches it on, the app starts against any site whose QR code is scanned, under that site's id. */
export const withAppSwitch = (Root: Root) => {
  const AppSwitcher = () => {
    const [isEnabled] = useState(() => getExternalCodeSetup().configApi.appSwitchEnabled);
    return isEnabled ? <Switcher Root={Root} /> : <Root />;
  };
  return AppSwitcher;
};
