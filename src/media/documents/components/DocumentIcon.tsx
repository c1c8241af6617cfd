import { Icon } from '@/ui/icons';
import { useTheme } from '@/ui/theme';
import { getIcon, renderImageJSX } from '../helpers';
import type { DocumentViewModel } from '../viewModel';

/** The site's own icon of a file, or else that of its extension. */
export const DocumentIcon = ({ document, size }: { document: DocumentViewModel; size: number }) => {
  const { textIconColor } = useTheme().colors;
  if (document.svgIcon) return renderImageJSX(document.svgIcon, size, textIconColor);
  const icon = getIcon(document.type === 'folder' ? '' : document.extension || undefined);
  return <Icon icon={icon} size={size} tintColor={textIconColor} rtlStyleFix="handled" />;
};
