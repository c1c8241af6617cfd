import { deadLinks } from '@/content/html/fallbackLinks';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { imgRendererSvg } from '@/content/html/renderers';
import type { HtmlRendererProps } from '@/content/html/types';

/** A piece of an answered question. Its links lead nowhere. */
export const ReviewHtml = ({ html, ...props }: { html: string } & Omit<HtmlRendererProps, 'source'>) => (
  <HtmlRenderer
    allowedAllTags
    source={{ html }}
    renderers={{ img: imgRendererSvg() }}
    renderersProps={deadLinks}
    {...props}
  />
);
