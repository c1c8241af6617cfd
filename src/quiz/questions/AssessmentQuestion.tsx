/*
 * Renders the parts of an assessment in their order: HTML labels as text, and each rating scale as
 * a list of radio buttons. The choices are kept through useAnswer in one selectedItems object,
 * with an entry for each scale under its number among the scales.
 */
import type { ViewStyle } from 'react-native';
import { deadLinks } from '@/content/html/fallbackLinks';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { RadioList } from '@/content/html/RadioList';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useTheme, type GlobalStyles } from '@/ui/theme';
import { useChoiceLook } from './choiceLook';
import type { QuestionProps } from './types';
import { useAnswer } from './useAnswer';

interface LabelProps {
  item: { value?: string };
  styles: { containerStyle: ViewStyle };
  global: GlobalStyles;
  tagsStyles: Record<string, object>;
}

const Label = ({ item, styles, global, tagsStyles }: LabelProps) => (
  <HtmlRenderer
    source={{ html: item.value }}
    allowedAllTags
    baseStyle={global.content}
    tagsStyles={tagsStyles}
    renderersProps={deadLinks}
    containerStyle={styles.containerStyle}
  />
);

/**
 * Kept outside the component, so these objects stay the same from one render to the next.
 */
const labelLook = { styles: { containerStyle: { width: '100%' } }, tagsStyles: { p: { marginVertical: 20 } } } as const;

/** Rating scales with labels between them. */
export function AssessmentQuestion(props: QuestionProps) {
  const { global } = useTheme();
  const look = useChoiceLook();
  const [answer, changeAnswer] = useAnswer(props);
  const items = props.object.assessmentItems;
  // The filter keeps the very same objects, which the indexOf below relies on.
  const scales = items.filter(({ type }) => type === 'radio');

  // Parts of another type and empty labels draw nothing but still count in the index, so the keys
  // of the rest stay as they are.
  return items.map((item, index) => {
    if (item.type !== 'radio') {
      if (item.type !== 'html' || typeof item.value !== 'string' || !item.value) return null;
      const Custom = getExternalCodeSetup().quizAnswersApi.QuestionAssessmentHTML;
      return <HookComponent key={index} Default={Label} {...labelLook} {...{ Custom, item, index, global }} />;
    }
    // Labels don't count: in label, scale, label, scale, the last part has index 3 but its choice
    // is stored under 1.
    const scale = scales.indexOf(item);
    // A scale whose value isn't a list is drawn without choices.
    const labels = Array.isArray(item.value) ? item.value.map(String) : [];
    // Choosing copies the latest choices and replaces just this scale's, so the others are kept.
    // The extra margin is for a scale that directly follows another, with no label to part them;
    // before the first part there is nothing, and so no margin.
    return (
      <RadioList
        key={index}
        {...look}
        radios={labels.map((label) => ({ title: label, value: label }))}
        selected={answer.selectedItems?.[scale]}
        callback={(chosen) => changeAnswer((now) => ({ selectedItems: { ...now.selectedItems, [scale]: chosen } }))}
        hookApi="quizAnswersApi"
        style={items[index - 1]?.type === 'radio' && { marginTop: 24 }}
      />
    );
  });
}
