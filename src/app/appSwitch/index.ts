export { withAppSwitch } from './AppSwitcher';
