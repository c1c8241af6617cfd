/*
 * Renders the HTML of learning materials, with list items drawn as rows of its own. MaterialsHtml
 * passes the text to HtmlRenderer with renderers for images, sources and both kinds of list. A
 * list renderer wraps each child in RenderListPrefix, which puts a number or bullet before it and
 * makes the row pressable if it begins with a link. Links in the text and such rows share one
 * onLinkPress.
 */
import type { TNode } from '@native-html/render';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, useWindowDimensions, View, type GestureResponderEvent } from 'react-native';
import { isFallbackLink } from '@/content/html/fallbackLinks';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { imgRenderer, sourceRenderer } from '@/content/html/renderers';
import type { FocusSource } from '@/content/html/renderers/source';
import type { ElementRenderer } from '@/content/html/types';
import { encodeEnt } from '@/lib/text';
import { isRefused } from '@/navigation';
import { Icon } from '@/ui/icons';
import { passedByReaders } from '@/ui/react/passedByReaders';
import type { ThemeRecord } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';

type OnLinkPress = (event: GestureResponderEvent, url: string) => unknown;

/**
 * Both the line height of the text and the height of the prefix, so that a bullet or number is
 * centred on the item's first line.
 */
const LINE = 22;

/**
 * Looks at the inline style only, with or without a space after the colon. A missing node or style
 * does not match.
 */
const hasNoMarker = (node?: TNode) => /list-style-type:\s*none/.test(node?.attributes.style ?? '');

/** The address of the link with which an item begins. */
const leadingLink = (node?: TNode): string | undefined =>
  node && (node.tagName === 'a' ? node.attributes.href : leadingLink(node.children[0]));

interface ItemProps {
  parent: 'ul' | 'ol';
  tnode: TNode;
  /**
   * Counts from zero; an ordered list prints index + 1, so index 0 reads "1. ".
   */
  index: number;
  onLinkPress: OnLinkPress;
  children: ReactNode;
}

function RenderListPrefix({ parent, tnode, index, onLinkPress, children }: ItemProps) {
  const { global, colors } = useLook();
  if (hasNoMarker(tnode) || hasNoMarker(tnode.children[0])) return null;
  // Only first children are followed: an item that holds a paragraph starting with a link yields
  // its address, one that starts with words yields undefined. Without a link the row is disabled
  // and has no icon, and a refused link does nothing when the row is pressed.
  const link = leadingLink(tnode);
  return (
    <Pressable
      {...passedByReaders}
      disabled={!link}
      onPress={(event) => link && !isRefused(link) && onLinkPress(event, link)}
      style={styles.item}
    >
      <View style={styles.prefix}>
        {parent === 'ol' ? (
          <Text style={global.text}>{`${index + 1}. `}</Text>
        ) : (
          <View style={[styles.bullet, { backgroundColor: colors.textColor }]} />
        )}
        {link ? <Icon fontIconName="external-link" weight={400} size={15} tintColor={colors.linkColor} /> : null}
      </View>
      <View style={styles.content}>{children}</View>
    </Pressable>
  );
}

/**
 * Takes the kind of list and the press handler first, and returns the renderer. The list's own
 * style comes last and clears the left padding and vertical margins, leaving the spacing to the
 * rows.
 */
const listRenderer =
  (parent: ItemProps['parent'], onLinkPress: OnLinkPress): ElementRenderer =>
  ({ tnode, style, TNodeChildrenRenderer }) => (
    <View style={[style, styles.list]}>
      <TNodeChildrenRenderer
        tnode={tnode}
        renderChild={({ key, childTnode, childElement, index }) => (
          <RenderListPrefix key={key} tnode={childTnode} {...{ parent, index, onLinkPress }}>
            {childElement}
          </RenderListPrefix>
        )}
      />
    </View>
  );

interface Props extends Look, Pick<ThemeRecord, 'baseFontStyle'> {
  /**
   * Unknown because nothing is drawn unless it is a string.
   */
  materials: unknown;
  tagsStyles: Record<string, object>;
  /**
   * Laid over tagsStyles tag by tag: an entry here replaces the whole style of that tag, and the
   * two are not merged.
   */
  materialsStyles: Record<string, object>;
  navigation?: FocusSource;
  onLinkPress: OnLinkPress;
}

export function MaterialsHtml({ materials, navigation, onLinkPress, ...props }: Props) {
  const { colors } = useLook(props);
  // The content is 32 narrower than the window: 390 gives 358.
  const { width } = useWindowDimensions();
  // Stays below the hooks, which must run in the same order at each render even if the materials
  // come later.
  if (typeof materials !== 'string') return null;
  return (
    <HtmlRenderer
      source={{ html: encodeEnt(materials) }}
      tagsStyles={{ ...props.tagsStyles, ...props.materialsStyles }}
      baseStyle={{ ...props.baseFontStyle(16), lineHeight: LINE }}
      allowedAllTags
      contentWidth={width - 32}
      ignoreDomNode={isFallbackLink}
      renderersProps={{ a: { onPress: onLinkPress } }}
      renderers={{
        img: imgRenderer({ height: 100 }),
        source: sourceRenderer(navigation, colors, { width: '70%', height: 190, backgroundColor: 'transparent' }),
        ul: listRenderer('ul', onLinkPress),
        ol: listRenderer('ol', onLinkPress),
      }}
    />
  );
}

const styles = StyleSheet.create({
  list: { paddingLeft: 0, marginTop: 0, marginBottom: 0 },
  item: { flexDirection: 'row', paddingVertical: 6 },
  prefix: { height: LINE, flexDirection: 'row', alignItems: 'center', gap: 8, marginEnd: 8 },
  bullet: { width: 5, height: 5, borderRadius: 2.5 },
  content: { flex: 1 },
});
