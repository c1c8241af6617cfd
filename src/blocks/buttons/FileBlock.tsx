/*
 * Renders a file's links as HTML and decides at the press whether the downloaded copy or the
 * address is opened.
 */
import { pressedAddress } from '@/lib/urls';
import { viewFile } from '@/platform/documents';
import { useLocalAsset } from '@/ui/images';
import { BlockHtml, textStyleOf } from '../frame/BlockHtml';
import { INSET } from '../frame/layout';
import type { BlockRenderProps } from '../renderer/types';

/** The links to a file. They open its downloaded copy where there is one. */
export function FileBlock(props: BlockRenderProps) {
  const { block, global, fontFamilyStyle, wrapStyle, htmlHandleClicks } = props;
  const fileUrl: string | undefined = block.data?.file_url;
  const copy = useLocalAsset(fileUrl);

  const onPress = (event: unknown, url: string) => {
    const openOnline = () => htmlHandleClicks(event, url);
    // Only the file's own address leads to the copy, compared in the form that a press reports. If
    // the copy cannot be viewed, the link opens as usual.
    return copy && fileUrl && url === pressedAddress(fileUrl) ? viewFile(copy).catch(openOnline) : openOnline();
  };
  // Links that touch are set apart: `Plan</a><a>Download` shows as "Plan · Download". Content that
  // is not a string gives way to `render`.
  return (
    <BlockHtml
      of={props}
      html={typeof block.content === 'string' ? block.content.replaceAll('</a><a', '</a> · <a') : block.render}
      baseStyle={textStyleOf(global.content, fontFamilyStyle)}
      renderersProps={{ a: { onPress } }}
      containerStyle={[{ paddingHorizontal: INSET }, wrapStyle]}
    />
  );
}
