import { lazy, Suspense } from 'react';
import { View } from 'react-native';
import { UnlessBroken } from '@/ui/widgets/UnlessBroken';
import type { HtmlRendererProps } from './types';
import { Words } from './Words';

export const loadHtmlRenderer = () => import('./NativeHtml');
const NativeHtml = lazy(loadHtmlRenderer);

/**
 * Draws the site's HTML with the phone's own texts and pictures. The words are there at once, their look follows. Where
 * that fails, the words stay.
 * Its props may be written inline: the HTML is parsed again only when their values change.
 */
export const HtmlRenderer = ({ containerStyle, ...props }: HtmlRendererProps) => (
  <View style={containerStyle}>
    <UnlessBroken content={props.source.html} type="html_rendering" fallback={<Words {...props} />}>
      <Suspense fallback={<Words {...props} />}>
        <NativeHtml {...props} />
      </Suspense>
    </UnlessBroken>
  </View>
);
