/*
 * Shows a member's certificates as one tab of the profile. useProfileTab turns the screen's inputs
 * into props that are spread into ProfileTabList, which gets renderItem for drawing the rows. Each
 * row calls usePreviewDocument for itself, and a press on its button hands the certificate's link
 * and file name to that hook's preview. While the hook reports a download, a spinner takes the
 * button's place.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { Certificate } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { ProfileTabList } from '@/members/tabs/components/ProfileTabList';
import { useProfileTab } from '@/members/tabs/useProfileTab';
import type { ScreenInputs } from '@/navigation';
import { Icon, IconButton } from '@/ui/icons';
import { useFormatDate } from '@/ui/react/useFormatDate';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { usePreviewDocument } from '../../usePreviewDocument';

const award = { fontIconName: 'award', weight: 400 } as const;

/**
 * The defaults stand in only for fields that are undefined; a null link or filename would reach
 * preview as null.
 */
function CertificateRow({
  item: { title, date, link = '', filename = '' },
  index,
}: {
  item: Certificate;
  index: number;
}) {
  const { t, global, colors } = useLook();
  const formatDate = useFormatDate();
  // The button is unmounted while downloading is true, so the same row cannot be pressed twice for
  // one download.
  const { preview, downloading } = usePreviewDocument();
  return (
    <View style={[styles.row, index === 0 && styles.first]}>
      <View style={styles.award}>
        <Icon icon={award} weight={200} size={56} tintColor={colors.primaryColor} />
      </View>
      <View style={[styles.texts, global.bottomBorder]}>
        <Text style={global.widgetItemTitle}>{titleTrim(title?.rendered)}</Text>
        <View style={styles.line}>
          <Text style={global.itemMeta}>{formatDate(date)}</Text>
          {downloading ? (
            <ActivityIndicator color={colors.primaryColor} style={styles.spinner} />
          ) : (
            <IconButton
              icon={{ fontIconName: 'cloud-download', weight: 400 }}
              size={24}
              tintColor={colors.primaryColor}
              hitSlop={10}
              accessibilityLabel={t('course:downloadCertificate')}
              pressHandler={() => preview(link, filename)}
            />
          )}
        </View>
      </View>
    </View>
  );
}

/**
 * Keyed by link: when the link changes, React mounts a new row instead of handing the old row's
 * download state to another certificate.
 */
const renderItem = (row: { item: Certificate; index: number }) => <CertificateRow key={row.item.link} {...row} />;

/** The certificates that a member has earned. */
export default function ProfileCertificates({
  screenTitle,
  ...props
}: ScreenInputs<'ProfileCertificates'> & { screenTitle?: string }) {
  const { t } = useLook();
  // The caller's screenTitle is kept out of props, then laid over the tab's own title below. The
  // ?? lets an empty title count as given.
  const tab = useProfileTab(props, 'profile:filterCertificates');
  return (
    <ProfileTabList
      {...tab}
      screenTitle={screenTitle ?? tab.screenTitle}
      tabId="certificates"
      renderItem={renderItem}
      emptyText={{ title: t('empty:certificatesTitle'), icon: award }}
    />
  );
}

/**
 * The texts stretch to the row's full height and carry the border, which therefore starts 8 + 79 =
 * 87 points in, past the award.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 93, paddingStart: 8 },
  first: { marginTop: 8 },
  award: { width: 79, height: 69, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, alignSelf: 'stretch', justifyContent: 'center', paddingVertical: 12, paddingEnd: GUTTER },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 34 },
  spinner: { width: 34 },
});
