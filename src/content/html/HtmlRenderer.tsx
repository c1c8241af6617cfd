import { lazy, Suspense } from 'react';
import { View } from 'react-native';
import type { HtmlRendererProps } from './types';
import { Words } from './Words';

export const loadHtmlRenderer = () => import('./NativeHtml');
const NativeHtml = lazy(loadHtmlRenderer);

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
