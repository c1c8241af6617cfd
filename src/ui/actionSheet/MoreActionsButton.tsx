/*
 * Puts an item's action buttons behind one pressable, three dots or whatever the caller draws. The
 * sheet itself is left to ActionBottomSheet, which gets the remaining props as they are and
 * supplies the close function that the header calls on a press.
 */
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { Icon } from '../icons';
import { DARK_BLUE_COLOR } from '../theme';
import { ActionBottomSheet, type ActionBottomSheetProps } from './ActionBottomSheet';
import { ActionSheetHeader, type ActionSheetHeaderProps } from './ActionSheetHeader';

export interface MoreActionsButtonProps<Item = any> extends Omit<ActionBottomSheetProps<Item>, 'children'> {
  /** Draws what is pressed; without it three dots. */
  renderButton?: () => ReactNode;
  color?: string;
  iconSize?: number;
  buttonStyle?: StyleProp<ViewStyle>;
  /** Of the item, shown on top of the sheet. */
  headerProps?: Omit<ActionSheetHeaderProps, 'closeBottomSheet'>;
}

/** Opens an item's further actions; without any it isn't there. */
export const MoreActionsButton = ({
  renderButton,
  color = DARK_BLUE_COLOR,
  iconSize = 20,
  buttonStyle,
  headerProps,
  ...sheet
}: MoreActionsButtonProps) => {
  const { t } = useTranslation();
  // A missing list and an empty one count alike. The check stands below the hook, since React
  // needs the same hooks called on each draw.
  if (!sheet.actionButtons?.length) return null;
  // The spread comes last, so a caller's own renderSheetHeader or accessibilityLabel beats the one
  // made here.
  return (
    <ActionBottomSheet
      renderSheetHeader={headerProps && ((close) => <ActionSheetHeader {...headerProps} closeBottomSheet={close} />)}
      accessibilityLabel={renderButton ? undefined : t('common:more')}
      {...sheet}
    >
      {renderButton?.() ?? (
        <Icon
          icon={{ fontIconName: 'ellipsis-h', weight: 300 }}
          tintColor={color}
          styles={[{ height: iconSize, margin: 5 }, buttonStyle]}
        />
      )}
    </ActionBottomSheet>
  );
};
