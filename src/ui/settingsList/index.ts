export { SettingsList, type SettingsListProps } from './SettingsList';
export type { ItemProps } from './markers';
