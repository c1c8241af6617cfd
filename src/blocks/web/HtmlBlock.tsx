import { buildConfig } from '@/store/config';
import type { BlockRenderProps } from '../renderer/types';
import { BlockPage, htmlStyleWrapper } from './BlockPage';

/** An author's own HTML, scripts included. */
export function HtmlBlock(props: BlockRenderProps) {
  const html = htmlStyleWrapper(props.block.render ?? '', props.colors, props.fontFamilyStyle.fontFamily);
  return <BlockPage of={props} source={{ html, baseUrl: buildConfig.server_url }} />;
}
