import { lazy, Suspense } from 'react';
import { Text, View, type TextStyle } from 'react-native';
import { shortContent } from '@/lib/text';
import type { HtmlRendererProps } from './types';

export const loadHtmlRenderer = () => import('./NativeHtml');
const NativeHtml = lazy(loadHtmlRenderer);

const Words = ({ source, baseStyle }: HtmlRendererProps) => (
  <Text style={baseStyle as TextStyle}>{shortContent(source.html)}</Text>
);

/**
 * Draws the site's HTML with the phone's own texts and pictures. The words are there at once, their look follows.
 * Its props may be written inline: the HTML is parsed again only when their values change.
 */
export const HtmlRenderer = ({ containerStyle, ...props }: HtmlRendererProps) => (
  <View style={containerStyle}>
    <Suspense fallback={<Words {...props} />}>
      <NativeHtml {...props} />
    </Suspense>
  </View>
);
