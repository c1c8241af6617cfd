/*
 * Lists each criterion of a matching question beside the value the member placed on it. matrixRows
 * pairs the two and decides the marks, and this component turns them into colours for the text and
 * for the border of the chip. A criterion without a known value keeps its row but has no chip.
 */
import { StyleSheet, View } from 'react-native';
import { LightHtml } from '@/content/html/LightHtml';
import { imgRendererSvg } from '@/content/html/renderers';
import { SpokenVerdict } from '@/content/html/SpokenVerdict';
import { DARK_BLUE_COLOR, FontWeights, WHITE_COLOR } from '@/ui/theme';
import { matrixRows } from './marks';
import { ReviewHtml } from './ReviewHtml';
import type { ReviewProps } from './types';

const medium = { fontWeight: FontWeights.medium };
/**
 * Made once, outside the component, so that every row and render shares one renderer.
 */
const smallPictures = { img: imgRendererSvg({ maxWidth: 60 }) };

/**
 * Settings by tag name for the HTML inside a chip, with pictures kept whole at a fixed size.
 */
const extraProps = {
  input: { autoCorrect: false, spellCheck: false, disableFullscreenUI: true },
  img: { fixedSize: true, resizeMode: 'contain' },
} as const;

export function MatrixSortAnswerReview(props: ReviewProps) {
  const { global, colors } = props;
  return (
    <View style={styles.rows}>
      {matrixRows(props).map(({ criterion, placed, isRight, isWrong }, place) => {
        // With marks off both flags are false, which leaves the dark blue. It is spread last into
        // the text styles below, so it wins over the theme's own colour.
        const color = isRight ? colors.successColor : isWrong ? colors.warningColor : DARK_BLUE_COLOR;
        // Being accessible, the row is read out as one element: criterion, placed value and
        // verdict together.
        return (
          <View key={place} accessible style={styles.row}>
            <ReviewHtml
              html={criterion.title}
              baseStyle={{ ...global.text, ...medium, color }}
              renderers={smallPictures}
              containerStyle={styles.half}
            />
            <View style={[styles.half, styles.end]}>
              {placed && (
                <View style={[styles.chip, { borderColor: color }]}>
                  <LightHtml
                    html={placed.title}
                    styles={{
                      p: { ...global.textAlt, ...medium, color },
                      input: global.quizInput,
                      img: styles.picture,
                    }}
                    extraProps={extraProps}
                  />
                </View>
              )}
            </View>
            <SpokenVerdict isRight={isRight} isWrong={isWrong} />
          </View>
        );
      })}
    </View>
  );
}

/**
 * The row is white in every theme, so text on it can't take its colour from the theme.
 */
const styles = StyleSheet.create({
  rows: { gap: 10 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 54,
    paddingHorizontal: 15,
    paddingVertical: 8,
    borderRadius: 10,
    backgroundColor: WHITE_COLOR,
  },
  half: { flex: 1 },
  end: { alignItems: 'flex-end' },
  chip: { maxWidth: '100%', paddingHorizontal: 14, paddingVertical: 6, borderWidth: 1.5, borderRadius: 20 },
  picture: { width: 45, height: 45 },
});
