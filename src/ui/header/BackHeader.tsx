import type { ReactNode } from 'react';
import { PixelRatio, StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { backButton, type BackButtonProps } from '@/ui/buttons/backButton';
import { FakeHeader } from '@/ui/header/FakeHeader';
import { DEVICE_WIDTH, GUTTER, MAX_SCALE_IN_BARS, useTheme } from '@/ui/theme';

/** Enough for the arrow and "Back". */
const SIDE_WIDTH = 88;
/** `SIDE_WIDTH`, widened where the system's text size makes "Back" wider. */
const BACK_WIDTH = SIDE_WIDTH + 48 * (Math.min(MAX_SCALE_IN_BARS, Math.max(1, PixelRatio.getFontScale())) - 1);

interface Props {
  navigation: BackButtonProps['navigation'];
  /** Without one, the text beside the arrow names the screen and has the title's room. */
  title?: string;
  backText?: string;
  /** Takes the place of the back button. */
  headerLeft?: ReactNode;
  /** Guests don't see it. */
  headerRight?: ReactNode;
  hasBorder?: boolean;
}

/** The header of a screen that draws its own: the way back, and where one is. */
export const BackHeader = ({ title, navigation, backText, headerLeft, headerRight, hasBorder = true }: Props) => {
  const { t } = useTranslation();
  const { colors, global } = useTheme();
  const hasTitle = title !== undefined;
  const asTitle = { textStyle: [global.headerTitle, styles.name], textMaxWidth: 0.7 * DEVICE_WIDTH };
  const besideTitle = {
    textStyle: [global.headerText, styles.label],
    ...(backText && { shortText: t('common:back'), textMaxWidth: DEVICE_WIDTH / 2 }),
  };
  const back = { navigation, colors, headerColor: colors.headerIconColor, text: backText ?? t('common:back') };
  return (
    <FakeHeader
      headerBgColor={colors.headerBg}
      style={hasBorder && global.bottomBorder}
      headerLeft={
        headerLeft === undefined ? backButton({ ...back, ...(hasTitle ? besideTitle : asTitle) }) : headerLeft
      }
      headerRight={headerRight}
      headerLeftStyle={styles.left}
      headerRightStyle={hasTitle ? styles.right : styles.narrow}
      titleStyle={[styles.title, !headerRight && styles.wideTitle]}
      headerTitle={
        // An empty heading would be where a screen reader begins.
        Boolean(title) && (
          <Text role="heading" numberOfLines={1} style={global.appHeaderTitle}>
            {title}
          </Text>
        )
      }
    />
  );
};

const styles = StyleSheet.create({
  // The sides grow from one width, else phones would set the title beside the middle.
  left: { flexBasis: BACK_WIDTH, flexShrink: 0 },
  right: { flexBasis: BACK_WIDTH, flexShrink: 1 },
  title: { maxWidth: DEVICE_WIDTH - 2 * SIDE_WIDTH, paddingHorizontal: 4 },
  // With nothing after it, a long title leaves the middle before it is cut.
  wideTitle: { maxWidth: DEVICE_WIDTH - BACK_WIDTH - GUTTER },
  // A long text beside the arrow ends where the title begins.
  label: { flexShrink: 1 },
  name: { textAlign: 'auto' },
  // Phones take "auto" for 0 while there is a `flex` above 0.
  narrow: { flex: 0, flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
});
