import { lazy, Suspense } from 'react';
import { Text } from 'react-native';
import { stripHTMLTags, titleTrim } from '@/lib/text';
import type { NativeHtmlProps } from './NativeHtml';

const NativeHtml = lazy(() => import('./NativeHtml'));

/** Draws the site's HTML with the phone's own texts and pictures. The words are there at once, their look follows. */
export const HtmlRenderer = (props: NativeHtmlProps) => (
  <Suspense fallback={<Text style={props.baseStyle as object}>{titleTrim(stripHTMLTags(props.source.html))}</Text>}>
    <NativeHtml {...props} />
  </Suspense>
);
