import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Icon } from '@/ui/icons';
import { BottomSheetWrapper, type ForumSheet } from './BottomSheetWrapper';

interface Props extends ForumSheet {
  headerColor: string;
  /** The button is drawn over the cover image. */
  withUnderlay: boolean;
  underlayColor: string;
}

/** The three dots at the top of a forum. They ask guests to log in. */
export const ForumHeaderRight = ({ forum, actionButtons, headerColor, withUnderlay, underlayColor }: Props) => {
  const { t } = useTranslation();
  return (
    <GuestAuthWrapper>
      <BottomSheetWrapper forum={forum} actionButtons={actionButtons} accessibilityLabel={t('common:more')}>
        <View style={[styles.disc, withUnderlay && { backgroundColor: underlayColor }]}>
          <Icon fontIconName="ellipsis-h" weight={300} size={15} tintColor={headerColor} />
        </View>
      </BottomSheetWrapper>
    </GuestAuthWrapper>
  );
};

const styles = StyleSheet.create({
  disc: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
});
