/*
 * Draws the card of a link below the text: a shimmer while the site is asked, then either a
 * summary of the page or the embed that came with the record. `renderPreview` is the way in; it
 * lets `contentOf` choose the content and puts `Card` around it, which adds the close button.
 * Nothing is kept here: the address, the record and the removal come from the caller.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import type { LinkPreview } from '@/api/records';
import { elementDomTempering } from '@/lib/html';
import { titleTrim } from '@/lib/text';
import { AppImage } from '@/ui/images';
import { Placeholder, PlaceholderContainer } from '@/ui/loaders/ContentPlaceholder';
import { DEVICE_WIDTH, GUTTER, LIGHT_GREY_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { HtmlRenderer } from '../../html/HtmlRenderer';
import { iframeRender } from '../../html/renderers';
import { CloseMark } from '../attachments/tiles';
import { hostOf } from './findLink';

const EMBED_WIDTH = DEVICE_WIDTH - 40;
const SHIMMER_CYCLE = 3000;

/**
 * The frame for each kind of content. The close button comes after the children and is positioned
 * absolutely, so it lies on top of an image or an embed.
 */
function Card({ onRemove, children }: { onRemove: () => void; children: ReactNode }) {
  const { t, colors } = useLook();
  return (
    <View style={[styles.card, { borderColor: colors.borderColor }]}>
      {children}
      <Pressable
        role="button"
        aria-label={t('editor:removePreview')}
        hitSlop={20}
        onPress={onRemove}
        style={styles.close}
      >
        <CloseMark size={24} />
      </Pressable>
    </View>
  );
}

export function LinkPreviewLoadingCard() {
  const { t, global, colors } = useLook();
  // One grey bar. The first one below takes the font size of a title as its height, so that it
  // resembles the text to come.
  const line = (width: `${number}%`, height?: number) => (
    <Placeholder duration={SHIMMER_CYCLE} style={[styles.line, { width, height }]} />
  );
  return (
    <>
      <View style={styles.waiting}>
        <ActivityIndicator color={colors.textIconColor} />
        <Text style={global.textAlt}>{t('common:loadingPreview')}</Text>
      </View>
      <PlaceholderContainer base={colors.bodyFrontBg} style={styles.texts}>
        {line('40%', global.blogItemTitle.fontSize)}
        {line('60%', 10)}
      </PlaceholderContainer>
    </>
  );
}

function PageSummary({ url, record }: { url: string; record: LinkPreview }) {
  const { global } = useLook();
  // Records may lack images, and then the texts move to the top of the card. `besideClose` widens
  // their end padding from 14 to 44 to keep them clear of the close button.
  const image = record.images?.[0];
  return (
    <>
      {image ? <AppImage source={{ uri: image }} resizeMode="cover" style={styles.cover} /> : null}
      <View style={[styles.texts, !image && styles.besideClose]}>
        <Text numberOfLines={1} style={[global.textAlt, styles.small]}>
          {hostOf(url).replace('www.', '').toUpperCase()}
        </Text>
        <Text numberOfLines={2} style={global.itemTitle}>
          {titleTrim(record.title)}
        </Text>
        <Text numberOfLines={3} style={[global.textAlt, styles.small]}>
          {titleTrim(record.description)}
        </Text>
      </View>
    </>
  );
}

/**
 * Given to links within an embed, so that a tap on one does nothing.
 */
const ignore = () => {};

interface Preview {
  previewUrl?: string;
  previewRecord?: LinkPreview;
  isLoading: boolean;
  /** For frames in an embed. */
  referer?: string;
  remove: () => void;
}

function contentOf({ previewUrl: url = '', previewRecord: record, isLoading, referer }: Preview) {
  // Comes first, so a card that loads again shows the shimmer even if an older record is still
  // there.
  if (isLoading) return <LinkPreviewLoadingCard />;
  // Without a record, as after a refusal, this gives undefined and no card is drawn.
  if (!record?.wp_embed) return record && <PageSummary url={url} record={record} />;
  return (
    <HtmlRenderer
      source={{ html: record.description }}
      allowedAllTags
      contentWidth={EMBED_WIDTH}
      renderersProps={{ a: { onPress: ignore } }}
      domVisitors={{ onElement: elementDomTempering(EMBED_WIDTH) }}
      renderers={{ iframe: iframeRender(referer, true, true, true) }}
    />
  );
}

/** The card of a link. One that is still loading can be closed too, since it holds the post back. */
export function renderPreview(preview: Preview) {
  // Called as a function, not rendered as a component: an element is truthy even when it draws
  // nothing, and an empty card would remain.
  const content = preview.previewUrl && contentOf(preview);
  return content ? <Card onRemove={preview.remove}>{content}</Card> : null;
}

const styles = StyleSheet.create({
  // An embed may draw nothing, and its close mark must still be reached.
  card: {
    minHeight: 46,
    marginHorizontal: GUTTER + 2,
    marginVertical: 10,
    borderWidth: 1,
    borderRadius: 12,
    overflow: 'hidden',
  },
  close: { position: 'absolute', top: 10, end: 10 },
  cover: { width: '100%', height: 210, backgroundColor: LIGHT_GREY_COLOR },
  waiting: { height: 150, alignItems: 'center', justifyContent: 'center', gap: 10, backgroundColor: LIGHT_GREY_COLOR },
  texts: { padding: 14, gap: 6 },
  besideClose: { paddingEnd: 44 },
  line: { borderRadius: 5, backgroundColor: LIGHT_GREY_COLOR },
  small: { fontSize: 12, lineHeight: 16 },
});
