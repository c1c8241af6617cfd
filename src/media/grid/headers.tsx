/*
 * Supplies the parts of the bar above a media grid: the buttons on the right, the title that
 * counts what is selected, and the bar that holds them. Nothing here keeps state. The screen
 * decides which buttons to show and passes in the handlers, typically those that the grid gives to
 * its header.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { TextKey, Translate } from '@/i18n';
import { FakeHeader } from '@/ui/header/FakeHeader';
import { HeaderTextButton } from '@/ui/header/HeaderTextButton';
import { IconButton } from '@/ui/icons';
import { DEVICE_WIDTH } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

/**
 * The three flags are independent, so several buttons can show at once, in the order select,
 * delete, create. With none set an empty row remains.
 */
interface RightProps {
  showSelectButton?: boolean;
  showDeleteButton?: boolean;
  showCreationButton?: boolean;
  toggleEditMode?: () => void;
  onDeletePress?: () => void;
  onCreatePress?: () => void;
}

export const PhotosGridHeaderRight = memo(function PhotosGridHeaderRight(props: RightProps) {
  const { t, colors } = useLook();
  // Shared by both icons. They are drawn at 22, but the touchable around them is at least 32 by
  // 44, and `hitSlop` adds 8 on each side.
  const look = { size: 22, tintColor: colors.headerIconColor, hitSlop: 8, touchableStyle: styles.icon };
  return (
    <View style={styles.row}>
      {props.showSelectButton && <HeaderTextButton label={t('photos:select')} onPress={props.toggleEditMode} />}
      {props.showDeleteButton && (
        <IconButton
          {...look}
          aria-label={t('photos:delete')}
          icon={{ fontIconName: 'trash', weight: 400 }}
          pressHandler={props.onDeletePress}
        />
      )}
      {props.showCreationButton && (
        <IconButton
          {...look}
          aria-label={t('album:uploadMediaTitle')}
          icon={{ fontIconName: 'plus', weight: 200 }}
          pressHandler={props.onCreatePress}
        />
      )}
    </View>
  );
});

/**
 * The keys a title may count with. The count is passed to the translation, which can then choose
 * between singular and plural.
 */
type CountKey = 'photos:photoCount' | 'photos:itemsCount' | 'videos:videoCount';

/** "3 Photos Selected", or the invitation to select while nothing is. */
export const selectionTitle = (
  t: Translate,
  count: number,
  countKey: CountKey,
  invitation: TextKey = 'photos:editModeHeader',
) => (count > 0 ? `${t(countKey, { count })} ${t('photos:editModeHeaderSelected')}` : t(invitation));

/**
 * Every part is optional. Without a title, or with an empty one, no heading is rendered, so a
 * screen reader doesn't meet a blank one.
 */
interface BarProps {
  left?: ReactNode;
  title?: string;
  right?: ReactNode;
  hasBorder?: boolean;
}

/** The navigation bar that a grid's screen draws for itself. */
export function GridBar({ left, title, right, hasBorder }: BarProps) {
  const { global, colors } = useLook();
  return (
    <FakeHeader
      headerBgColor={colors.headerBg}
      style={hasBorder && global.headerBorder}
      titleStyle={styles.title}
      headerLeft={left}
      headerTitle={
        title ? (
          <Text role="heading" numberOfLines={1} style={global.appHeaderTitle}>
            {title}
          </Text>
        ) : null
      }
      headerRight={right}
    />
  );
}

/**
 * The title is held to just under half the width, 187.2 on a device 390 wide, and is cut to one
 * line. Without that limit a long title could run into the buttons beside it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 6 },
  icon: { minWidth: 32, minHeight: 44, padding: 0, alignItems: 'flex-end', justifyContent: 'center' },
  title: { maxWidth: 0.48 * DEVICE_WIDTH },
});
