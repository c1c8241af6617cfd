import { useState, type ComponentType } from 'react';
import { getExternalCodeSetup } from '@/hooks';
import type { AppSwitchProps } from '../root/MultiSiteRootWrapper';
import { SwitcherScreen } from './SwitcherScreen';
import { useAppSwitch } from './useAppSwitch';

type Root = ComponentType<AppSwitchProps>;

/** Shows the app of the site that was chosen, or lets the person choose. */
const Switcher = ({ Root }: { Root: Root }) => {
  const choice = useAppSwitch();
  const { appSwitchState, handleResetAppSwitch } = choice;
  return appSwitchState ? (
    <Root appSwitchState={appSwitchState} handleResetAppSwitch={handleResetAppSwitch} />
  ) : (
    <SwitcherScreen {...choice} />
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
