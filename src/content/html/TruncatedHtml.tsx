import { useEffect, useMemo, useState, type ComponentType, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { stripHTMLTags } from '@/lib/text';
import { ActionBottomSheet } from '@/ui/actionSheet';
import { defaultLayoutAnimation } from '@/ui/device/layoutAnimation';
import { AppActivityIndicator } from '@/ui/loaders';
import { useLook, type Look } from '@/ui/theme/look';
import { firstElements } from './parsing';
import { ReadMore } from './ReadMore';
import { truncateHtml } from './sanitize';

export interface TruncatedHtmlProps extends Look {
  content?: string | null;
  /** In characters of visible text. */
  size: number;
  children: (html: string, inSheet?: boolean) => ReactNode;
  renderFullContent?: boolean;
  /** "Read More" opens a sheet instead of expanding in place. */
  showModalOnMore?: boolean;
  showMoreButton?: boolean;
  /** Renders at once, not after the first frame. */
  skipLoading?: boolean;
  shouldShowLoadingIndicator?: boolean;
  WrapperComponent?: ComponentType<{ style?: StyleProp<ViewStyle>; onPress?: () => void; children?: ReactNode }>;
  onPress?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  /** Of the switch. */
  style?: StyleProp<TextStyle>;
}

const END_TAG = '</div>';
const noButtons: [] = [];
/** Lists show many texts at a time. */
const MOST_ELEMENTS_IN_LIST = 250;

/** A link preview isn't cut, so content that holds one may be as long as it takes to reach the end of its excerpt. */
function isLong(content: string, size: number): boolean {
  const excerpt = content.indexOf('activity-link-preview-excerpt');
  const limit = excerpt < 0 ? size : excerpt + content.slice(excerpt).indexOf(END_TAG) + END_TAG.length;
  return (content.length > limit ? stripHTMLTags(content) : content).length >= limit;
}

/** Lets a screen appear before its HTML is laid out. */
function useFirstFrame(skip: boolean): boolean {
  const [isWaiting, setWaiting] = useState(!skip);
  useEffect(() => {
    if (!isWaiting) return undefined;
    const frame = requestAnimationFrame(() => setWaiting(false));
    return () => cancelAnimationFrame(frame);
  }, [isWaiting]);
  return isWaiting;
}

/** Long HTML cut to its beginning, with a way to read all of it. */
export function TruncatedHtml(props: TruncatedHtmlProps) {
  const { size, children, renderFullContent, showModalOnMore, showMoreButton = true, onPress } = props;
  const { WrapperComponent = View, shouldShowLoadingIndicator = true } = props;
  const content = props.content ?? '';
  const look = useLook(props);
  const isWaiting = useFirstFrame(props.skipLoading ?? false);
  // Lists hand a row's components on to the next row, whose content starts collapsed.
  const [expandedContent, setExpandedContent] = useState<string>();
  const isExpanded = expandedContent === content;
  const shortened = useMemo(() => {
    if (renderFullContent) return undefined;
    const beginning = firstElements(content, MOST_ELEMENTS_IN_LIST);
    if (isLong(content, size)) return truncateHtml(beginning, size);
    return beginning.length < content.length ? beginning : undefined;
  }, [content, size, renderFullContent]);

  const show = (html: string) =>
    isWaiting ? shouldShowLoadingIndicator && <AppActivityIndicator colors={look.colors} /> : children(html);
  const container = { style: props.containerStyle, ...(onPress && { onPress }) };
  if (renderFullContent) return <WrapperComponent {...container}>{show(content)}</WrapperComponent>;
  if (!content) return null;
  if (shortened === undefined) return show(content);

  const toggle = () => {
    defaultLayoutAnimation();
    setExpandedContent(isExpanded ? undefined : content);
  };
  return (
    <WrapperComponent {...container}>
      {show(isExpanded ? content : shortened)}
      {showModalOnMore && (
        <ActionBottomSheet
          actionButtons={noButtons}
          object={content}
          touchableStyle={styles.opener}
          renderInnerContent={() => children(content, true)}
        >
          <ReadMore {...look} style={props.style} />
        </ActionBottomSheet>
      )}
      {!showModalOnMore && showMoreButton && (
        <ReadMore {...look} isExpanded={isExpanded} onPress={toggle} style={props.style} />
      )}
    </WrapperComponent>
  );
}

const styles = StyleSheet.create({ opener: { width: 100, zIndex: 10 } });
