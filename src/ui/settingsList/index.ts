export { SettingsList, type SettingsListProps } from './SettingsList';
export type { HeaderProps, ItemProps } from './markers';
