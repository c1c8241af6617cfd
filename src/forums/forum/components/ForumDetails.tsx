/*
 * Lays out the title, the short description and the closed label at the bottom of a forum's cover.
 * The description is pressable through a wrapper component that the parent passes in, so this
 * component knows nothing of the sheet's buttons. The text sizes are capped, because the cover has
 * a height of its own and does not grow with them.
 */
import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { ClosedLabel } from '@/ui/labels/ClosedLabel';
import { useLook } from '@/ui/theme/look';
import { DEVICE_HEIGHT, MAX_SCALE_ON_PICTURES } from '@/ui/theme';
import type { ForumViewModel } from '../viewModel';

interface Props {
  forum: ForumViewModel;
  /**
   * Already shortened by the caller. An empty string leaves out the text together with its sheet.
   */
  forumShortContent: string;
  /**
   * Set by custom code, and wins over any description that there is.
   */
  hideShortContent: boolean;
  /** Opens the forum's sheet on a press. */
  ForumBottomSheetWrapper: ComponentType<{ children: ReactNode }>;
  /**
   * Comes last in the style arrays, so it overrides the theme's colors on both texts.
   */
  textStyle?: StyleProp<TextStyle>;
}

/**
 * Worked out once, when the module loads: a screen 667 high gets one line, and one of exactly 700
 * gets two.
 */
const shownLines = DEVICE_HEIGHT < 700 ? 1 : 2;

/** The forum's name and description, on its cover image. */
export const ForumDetails = (props: Props) => {
  const { forum, forumShortContent, hideShortContent, ForumBottomSheetWrapper, textStyle } = props;
  const look = useLook();
  const { global } = look;
  return (
    <View style={styles.details}>
      <Text
        role="heading"
        numberOfLines={2}
        maxFontSizeMultiplier={MAX_SCALE_ON_PICTURES}
        style={[global.textHeaderTitle, styles.text, textStyle]}
      >
        {forum.title}
      </Text>
      {!hideShortContent && forumShortContent !== '' && (
        <ForumBottomSheetWrapper>
          <Text
            numberOfLines={shownLines}
            maxFontSizeMultiplier={MAX_SCALE_ON_PICTURES}
            style={[global.textHeaderShortContent, styles.text, textStyle]}
          >
            {forumShortContent}
          </Text>
        </ForumBottomSheetWrapper>
      )}
      {forum.is_closed && <ClosedLabel {...look} containerStyle={styles.closed} />}
    </View>
  );
};

const styles = StyleSheet.create({
  details: { flex: 1, justifyContent: 'flex-end', gap: 6 },
  text: { textAlign: 'center' },
  closed: { marginTop: 6 },
});
