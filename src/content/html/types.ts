import type { CustomRendererProps, MixedStyleDeclaration, RenderHTMLProps, TNode } from '@native-html/render';
import type { ReactNode } from 'react';
import type { GestureResponderEvent, StyleProp, TextStyle, ViewStyle } from 'react-native';

export interface RenderersProps {
  a?: { onPress?: (event: GestureResponderEvent, url: string) => unknown };
  blockquote?: { html?: string; color?: string };
  [tag: string]: object | undefined;
}

/** What a renderer gets: the element as `tnode`, its computed `style`, and `InternalRenderer` for its usual look. */
export type ElementProps = CustomRendererProps<TNode> & {
  renderersProps: RenderersProps;
  contentWidth: number;
  baseUrl: string;
};

/**
 * Draws the elements of one tag. It may be made anew on each render: what it has drawn stays mounted. For that it is
 * called as a function, so its state belongs in the components that it returns.
 */
export type ElementRenderer = (props: ElementProps) => ReactNode;
export type Renderers = Record<string, ElementRenderer>;

type HtmlStyle = MixedStyleDeclaration | TextStyle;
type Own = 'source' | 'renderers' | 'renderersProps' | 'baseStyle' | 'tagsStyles' | 'classesStyles';

export interface HtmlRendererProps extends Omit<RenderHTMLProps, Own | 'customHTMLElementModels'> {
  source: { html?: string | null };
  /** Without it only text and links are kept. */
  allowedAllTags?: boolean;
  renderers?: Renderers;
  renderersProps?: RenderersProps;
  baseStyle?: HtmlStyle;
  tagsStyles?: Record<string, object>;
  classesStyles?: Record<string, object>;
  containerStyle?: StyleProp<ViewStyle>;
}
