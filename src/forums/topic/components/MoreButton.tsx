/*
 * Draws a round button in the caller's colours, wrapped in the guest check.
 */
import { Pressable, StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Icon } from '@/ui/icons';

interface Props {
  headerColor: string;
  /**
   * When false, the disc keeps its size and only loses its background.
   */
  withUnderlay: boolean;
  underlayColor: string;
  onPress: () => void;
}

/** The three dots at the top of a topic. They ask guests to log in. */
export function MoreButton({ headerColor, withUnderlay, underlayColor, onPress }: Props) {
  const { t } = useTranslation();
  return (
    <GuestAuthWrapper>
      <Pressable
        role="button"
        aria-label={t('common:more')}
        hitSlop={8}
        onPress={onPress}
        style={[styles.disc, withUnderlay && { backgroundColor: underlayColor }]}
      >
        <Icon fontIconName="ellipsis-h" weight={400} size={20} tintColor={headerColor} />
      </Pressable>
    </GuestAuthWrapper>
  );
}

/**
 * A radius of half the side makes a circle. With a `hitSlop` of 8 on each side, the 32-point disc
 * answers touches over 48 by 48.
 */
const styles = StyleSheet.create({
  disc: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
});
