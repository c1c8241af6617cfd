import { StyleSheet, View } from 'react-native';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Icon } from '@/ui/icons';
import { BottomSheetWrapper, type BottomSheetWrapperProps } from './BottomSheetWrapper';

interface Props extends Omit<BottomSheetWrapperProps, 'children'> {
  headerColor: string;
  /** The button lies on the cover. */
  withUnderlay: boolean;
  underlayColor: string;
}

/** The three dots at the top of a forum. They ask guests to log in. */
export const ForumHeaderRight = ({ headerColor, withUnderlay, underlayColor, ...sheet }: Props) => (
  <GuestAuthWrapper>
    <BottomSheetWrapper {...sheet} accessibilityLabel={sheet.t('common:more')}>
      <View style={[styles.disc, withUnderlay && { backgroundColor: underlayColor }]}>
        <Icon fontIconName="ellipsis-h" weight={300} size={15} tintColor={headerColor} />
      </View>
    </BottomSheetWrapper>
  </GuestAuthWrapper>
);

const styles = StyleSheet.create({
  disc: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
});
