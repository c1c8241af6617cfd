/*
 * Shows a small round button that opens a bottom sheet with the search form in it. The props of
 * the form pass through unchanged, and this component adds `hideModal`, so the form can close the
 * sheet when it is done.
 */
import { lazy, Suspense } from 'react';
import { StyleSheet, TouchableOpacity } from 'react-native';
import { Icon } from '@/ui/icons';
import { SpinnerRow } from '@/ui/loaders';
import { BottomSheetHeader, PortalScrollableModal, useScrollableModal } from '@/ui/modals';
import { BLACK_COLOR, WHITE_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { AdvancedSearchFormProps } from './AdvancedSearchForm';

/**
 * The form's code is loaded when it is first drawn, with a spinner until then. This stands outside
 * the component because a lazy component made anew at each draw would lose the form's state.
 */
export const AdvancedSearchForm = lazy(() => import('./AdvancedSearchForm'));

/**
 * `hideModal` is left out since the sheet's own `closeModal` takes its place.
 */
interface Props extends Omit<AdvancedSearchFormProps, 'hideModal'> {
  lightStyle?: boolean;
}

/** The small button in a list's search box, and the sheet with the form that it opens. */
export default function AdvancedSearchModal({ lightStyle, ...form }: Props) {
  const { t, colors } = useLook(form);
  const { modalRef, openModal, closeModal } = useScrollableModal();
  const title = t('advancedSearch:title');
  return (
    <>
      <TouchableOpacity
        accessibilityRole="button"
        accessibilityLabel={title}
        hitSlop={8}
        onPress={openModal}
        style={[styles.button, { backgroundColor: lightStyle ? colors.lightSearchColor : colors.searchColor }]}
      >
        <Icon fontIconName="angle-down" weight={300} size={22} tintColor={lightStyle ? BLACK_COLOR : WHITE_COLOR} />
      </TouchableOpacity>
      <PortalScrollableModal
        ref={modalRef}
        adjustToContentHeight={false}
        modalStyle={{ backgroundColor: colors.bodyBg }}
        // The form scrolls its fields itself, above its buttons.
        scrollViewProps={{ scrollEnabled: false, style: styles.fill, contentContainerStyle: styles.fill }}
        HeaderComponent={<BottomSheetHeader title={title} onClose={closeModal} />}
      >
        <Suspense fallback={<SpinnerRow />}>
          <AdvancedSearchForm {...form} hideModal={closeModal} />
        </Suspense>
      </PortalScrollableModal>
    </>
  );
}

/**
 * `fill` stretches the sheet's own scroll view and its content, which gives the form a full height
 * to divide between its fields and the bar of buttons.
 */
const styles = StyleSheet.create({
  button: { width: 18, height: 18, borderRadius: 9, alignItems: 'center', justifyContent: 'center' },
  fill: { flex: 1, flexGrow: 1 },
});
