/*
 * Draws a text link that opens a bottom sheet explaining the site's notification channels. The
 * e-mail row is there on any site, while the web and app rows depend on the flags handed in. A row
 * needs nothing but its channel name, from which the icon and both of its texts are looked up.
 */
import { StyleSheet, Text, View } from 'react-native';
import { ActionBottomSheet, type ActionButtonSpec } from '@/ui/actionSheet';
import { Icon } from '@/ui/icons';
import { BottomSheetHeader } from '@/ui/modals';
import { useLook } from '@/ui/theme/look';
import type { Channels } from '../selectors';

/**
 * A key is also the stem of two translation keys, as `web` leads to `web` and `webDesc`, so a new
 * channel needs both texts besides its icon.
 */
const icons = { email: 'envelope', web: 'desktop', app: 'mobile' } as const;
/**
 * Made once outside the component, so that a new render passes the same array.
 */
const noButtons: ActionButtonSpec[] = [];

const Channel = ({ name }: { name: keyof typeof icons }) => {
  const { global, colors, t } = useLook({});
  return (
    <View style={styles.channel}>
      <Icon fontIconName={icons[name]} weight={400} size={26} tintColor={colors.textColor} />
      <View style={styles.texts}>
        <Text style={global.semiboldText}>{t(`notificationPreferences:${name}`)}</Text>
        <Text style={global.itemMeta}>{t(`notificationPreferences:${name}Desc`)}</Text>
      </View>
    </View>
  );
};

/** Opens a sheet that explains the site's channels. */
export const LearnMore = ({ hasWeb, hasPush }: Channels) => {
  const { global, colors, t } = useLook({});
  return (
    <ActionBottomSheet
      actionButtons={noButtons}
      object={undefined}
      touchableStyle={styles.link}
      renderSheetHeader={(close) => (
        <BottomSheetHeader title={t('notificationPreferences:information')} onClose={close} />
      )}
      renderInnerContent={() => (
        <View style={[global.roundBox, styles.box]}>
          <Channel name="email" />
          {hasWeb && <Channel name="web" />}
          {hasPush && <Channel name="app" />}
        </View>
      )}
    >
      <Text style={[global.textMetaSemiBold, { color: colors.linkColor }]}>
        {t('notificationPreferences:learnMore')}
      </Text>
    </ActionBottomSheet>
  );
};

const styles = StyleSheet.create({
  link: { alignSelf: 'flex-start', paddingVertical: 6 },
  box: { gap: 20 },
  channel: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  texts: { flex: 1, gap: 2 },
});
