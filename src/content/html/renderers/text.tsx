import { StyleSheet, Text, TextInput, View, type StyleProp, type TextProps, type ViewStyle } from 'react-native';
import { isColorDark } from '@/lib/colors';
import { GradientView } from '@/ui/widgets/GradientView';
import type { ElementProps, ElementRenderer } from '../types';

export const childrenOf = ({ tnode, TNodeChildrenRenderer }: ElementProps) => <TNodeChildrenRenderer tnode={tnode} />;

const usualLook = (element: ElementProps) => <element.InternalRenderer {...element} />;

const hasClass = ({ tnode }: ElementProps, name: string) => tnode.attributes.class?.includes(name) ?? false;

const anchorRenderer: ElementRenderer = (element) => {
  // A post's photos are shown in a grid of their own.
  if (hasClass(element, 'tessarine-media-photo-wrap')) return null;
  return hasClass(element, 'bp-suggestions-mention') ? <Text>{usualLook(element)}</Text> : usualLook(element);
};

export const aTagRenderer = (_unread?: unknown): ElementRenderer => anchorRenderer;

/** For the line that says who did what: its time is shown elsewhere. */
export const dateRenderer: ElementRenderer = (element) =>
  hasClass(element, 'activity-time-since') ? <Text /> : usualLook(element);

export const spanRenderer: ElementRenderer = (element) => <Text style={element.style}> {childrenOf(element)} </Text>;

export const italicRenderer: ElementRenderer = (element) => (
  <Text style={[element.style, styles.italic]}> {childrenOf(element)} </Text>
);

/** A paragraph as one text, so that it can be cut after some lines. */
export const paragraphRenderer =
  ({ style, ...text }: TextProps): ElementRenderer =>
  (element) => (
    <Text ellipsizeMode="tail" {...text} style={[element.tnode.styles.nativeTextFlow, element.style, style]}>
      {childrenOf(element)}
    </Text>
  );

export const preTagRenderer: ElementRenderer = (element) => {
  // The light text of a dark site couldn't be read in the light box.
  const { color = '#000000' } = element.tnode.styles.nativeTextFlow;
  return (
    <View style={[styles.pre, !isColorDark(String(color)) && styles.darkPre]}>
      {usualLook({ ...element, style: { ...element.style, marginTop: 0, marginBottom: 0 } })}
    </View>
  );
};

/** Players draw only their children, so that their sources reach the source renderer. */
export const videoRenderer: ElementRenderer = childrenOf;
export const audioRenderer: ElementRenderer = childrenOf;

/** Custom code knows it by this spelling. */
export const figurePullQuouteRenderer =
  (extraStyle?: StyleProp<ViewStyle>, gradient?: string): ElementRenderer =>
  (element) => (
    <GradientView showGradient={Boolean(gradient)} gradientString={gradient} style={[element.style, extraStyle]}>
      {childrenOf(element)}
    </GradientView>
  );

export const inputRenderer =
  (onChange: (name: string, value: string) => unknown): ElementRenderer =>
  ({ tnode: { attributes } }) => (
    <TextInput
      autoCorrect={false}
      autoCapitalize="none"
      defaultValue={attributes.value}
      onChangeText={(text) => onChange(attributes.name ?? '', text)}
      style={styles.input}
    />
  );

const styles = StyleSheet.create({
  italic: { fontStyle: 'italic' },
  pre: { marginTop: 6, padding: 10, backgroundColor: '#eee', borderWidth: 1, borderColor: '#ddd', borderRadius: 5 },
  darkPre: { backgroundColor: '#2b2b2b', borderColor: '#444' },
  input: {
    width: '100%',
    minHeight: 40,
    paddingHorizontal: 10,
    color: '#000000',
    backgroundColor: '#ffffff',
    borderRadius: 10,
    borderWidth: 0,
  },
});
