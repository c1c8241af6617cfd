/*
 * Shows an app page in a sheet that opens itself on mounting. `PurchaseAgreement` mounts it when
 * the link is pressed and removes it in `onClosed`, so mounting and opening go together. It is a
 * default export because `lazy` needs one.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePage } from '@/blocks/page/usePage';
import { BlocksRenderer } from '@/blocks/renderer/BlocksRenderer';
import type { Id } from '@/lib/id';
import type { Navigation } from '@/navigation';
import { AppButton } from '@/ui/buttons';
import { SpinnerRow } from '@/ui/loaders';
import { BottomSheetHeader, PortalScrollableModal, useScrollableModal } from '@/ui/modals';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

interface Props {
  pageId: Id;
  title: string;
  onClosed: () => unknown;
}

/** The site's terms of purchase, which are an app page. */
export default function TermsSheet({ pageId, title, onClosed }: Props) {
  const { t, colors } = useLook();
  const navigation = useNavigation<Navigation>();
  // Without content the sheet shows a spinner while loading and a retry button afterwards, so a
  // page that came back empty can be asked for again just like one that failed.
  const { page, isLoading, reload } = usePage(pageId, navigation);
  const { modalRef, openModal, closeModal } = useScrollableModal();
  // The sheet has to be mounted before it can be opened through its ref, hence an effect.
  useEffect(() => openModal(), [openModal]);
  // The header calls `closeModal` and not `onClosed`, which would unmount the sheet at once. The
  // blocks don't scroll, as the modal around them does.
  return (
    <PortalScrollableModal
      ref={modalRef}
      onClosed={onClosed}
      adjustToContentHeight={false}
      modalHeight={DEVICE_HEIGHT - 60}
      modalStyle={{ backgroundColor: colors.bodyFrontBg }}
      HeaderComponent={<BottomSheetHeader title={title} onClose={closeModal} />}
    >
      {page?.content ? (
        <BlocksRenderer
          blocks={page.content}
          width={DEVICE_WIDTH}
          navigation={navigation}
          scrollEnabled={false}
          isContent
        />
      ) : (
        <View style={styles.waiting}>
          {isLoading ? <SpinnerRow /> : <AppButton isSecondary label={t('inAppPurchases:retry')} onPress={reload} />}
        </View>
      )}
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({ waiting: { padding: 20 } });
