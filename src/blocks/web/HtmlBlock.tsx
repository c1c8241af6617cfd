/*
 * Wraps an author's HTML in the site's colours and font and shows it under the site's address, or
 * kept apart if a member wrote it.
 */
import { keepApart } from '@/content/webView/pages';
import { buildConfig } from '@/store/config';
import type { BlockRenderProps } from '../renderer/types';
import { BlockPage, htmlStyleWrapper } from './BlockPage';

/** An author's own HTML, scripts included. */
export function HtmlBlock(props: BlockRenderProps) {
  const html = htmlStyleWrapper(props.block.render ?? '', props.colors, props.fontFamilyStyle.fontFamily);
  const site = buildConfig.server_url;
  return <BlockPage of={props} source={props.isByMember ? keepApart(html, site) : { html, baseUrl: site }} />;
}
