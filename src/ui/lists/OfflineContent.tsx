import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { EmptyListView } from './EmptyListView';

/** In the place of a page that only the site can show, while there is no network. */
export const OfflineContent = ({ style }: { style?: StyleProp<ViewStyle> }) => {
  const { t } = useTranslation();
  const icon = { fontIconName: 'wifi-slash', weight: 400 } as const;
  return <EmptyListView style={style} emptyText={{ title: t('common:contentOfflineMessage'), icon }} />;
};
