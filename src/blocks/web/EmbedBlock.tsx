import { View } from 'react-native';
import { getBaseUrl } from '@/lib/urls';
import type { BlockRenderProps } from '../renderer/types';
import { BlockPage, htmlStyleWrapper } from './BlockPage';

/** A post or a widget of another service. */
export function EmbedBlock(props: BlockRenderProps) {
  const { block, colors, fontFamilyStyle, wrapStyle } = props;
  const uri = String(block.data?.src ?? '');
  if (!block.render && !/^https?:/i.test(uri)) return null;

  const source = block.render
    ? {
        html: htmlStyleWrapper(block.render, colors, fontFamilyStyle.fontFamily),
        baseUrl: uri ? getBaseUrl(uri) : undefined,
      }
    : { uri };
  return (
    <View style={wrapStyle}>
      <BlockPage of={props} source={source} />
    </View>
  );
}
