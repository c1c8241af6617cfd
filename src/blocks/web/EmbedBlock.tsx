/*
 * Shows an embed in a web page, either from the embed code in the block or, without any, from its
 * address. Code by a member is kept apart under the embed's address; other code runs under the
 * app's own.
 */
import { View } from 'react-native';
import { APP_ADDRESS } from '@/content/players/pages/page';
import { keepApart } from '@/content/webView/pages';
import { getBaseUrl } from '@/lib/urls';
import { buildConfig } from '@/store/config';
import type { BlockRenderProps } from '../renderer/types';
import { BlockPage, htmlStyleWrapper } from './BlockPage';

function sourceOf({ block, colors, fontFamilyStyle, isByMember }: BlockRenderProps, uri: string) {
  if (!block.render) return { uri };
  const html = htmlStyleWrapper(block.render, colors, fontFamilyStyle.fontFamily);
  const address = uri ? getBaseUrl(uri) : undefined;
  return isByMember ? keepApart(html, address ?? buildConfig.server_url) : { html, baseUrl: APP_ADDRESS };
}

/** A post or a widget of another service. */
export function EmbedBlock(props: BlockRenderProps) {
  const { block, wrapStyle } = props;
  const uri = String(block.data?.src ?? '');
  // `sourceOf` relies on this check, since without embed code it passes the address on unchanged.
  if (!block.render && !/^https?:/i.test(uri)) return null;

  return (
    <View style={wrapStyle}>
      <BlockPage of={props} source={sourceOf(props, uri)} />
    </View>
  );
}
