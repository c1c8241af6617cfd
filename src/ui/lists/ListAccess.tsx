import { StyleSheet, View } from 'react-native';
import type { AppSettings } from '@/api/records';
import type { WithSettings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getFeatureParts } from '../featureParts';

/** How the site calls the lists among its pages, where it restricts access to them. */
const PAGE_TYPE = 'app_pages';

export interface ListAccessProps {
  /** Looked at first, where it has rules of access. */
  settings?: AppSettings;
  settingsForAccessControl?: AppSettings;
}

interface Props extends ListAccessProps {
  screenTitle?: string;
  route: { params?: object };
}

type Params = { item?: { tq_access?: { can_access?: boolean } } } | undefined;

/** Covers a list that the site keeps from this member, and says how to get in. */
export const ListAccess = ({ screenTitle, route, settings, settingsForAccessControl }: Props) => {
  const siteSettings = useAppSelector((state: WithSettings) => state.settings.settings);
  const { AccessWrapper, getAccess } = getFeatureParts();
  const rules = settings?.access_controls ? settings : (settingsForAccessControl ?? siteSettings);
  const access = getAccess((route.params as Params)?.item?.tq_access, rules, PAGE_TYPE);
  return (
    <View pointerEvents="box-none" style={styles.layer}>
      <AccessWrapper screenTitle={screenTitle} pageType={PAGE_TYPE} contentInset={0} accessObject={access} />
    </View>
  );
};

// Over the list, but under the navigation bar: the way back stays in reach.
const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, zIndex: 1 } });
