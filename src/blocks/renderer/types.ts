import type { ReactNode } from 'react';
import type { TextStyle, ViewStyle } from 'react-native';
import type { AppPageBlock, BlockStyle } from '@/api/records';
import type { Translate } from '@/i18n';
import type { Navigation, useDeeplinkClickHandler, useToUserBasedOnSettings } from '@/navigation';
import type { Dispatch } from '@/store/effects';
import type { RootState } from '@/store/state';
import type { ThemeRecord } from '@/ui/theme';

export type LinkHandling = ReturnType<typeof useDeeplinkClickHandler>;

type LinkHandler = (event: unknown, url: string) => unknown;

/** What every block's renderer receives, those of custom code too. */
export interface BlockRenderProps extends Pick<ThemeRecord, 'global' | 'colors' | 'calcFontSize'> {
  block: AppPageBlock;
  /** The block's `generatedId`. */
  id?: string;
  lastItem?: boolean;
  viewWidth: number;
  /** The margins around a core block, and those around a widget. */
  wrapStyle: ViewStyle;
  plexarnWrapStyle?: ViewStyle;
  /** The style of the block that holds this one. */
  parentStyle?: BlockStyle;
  fontFamilyStyle: TextStyle;
  /** The editor's colours by name. */
  colorClasses: Record<string, string>;

  t: Translate;
  dispatch: Dispatch;
  auth: RootState['auth'];
  navigation: Navigation;
  isNavActive?: boolean;
  /** Its HTML runs apart from the site, and gets nothing of whoever reads it. */
  isByMember?: boolean;
  toUserBasedOnSettings: ReturnType<typeof useToUserBasedOnSettings>;
  /** One handler under two names. */
  htmlHandleClicks: LinkHandler;
  handleLinkClicks: LinkHandler;
  onShouldStartLoadWithRequest: LinkHandling['onShouldStartLoadWithRequest'];
}

export type RenderBlock = (
  block: AppPageBlock,
  position: number,
  viewWidth?: number,
  wrapStyle?: ViewStyle,
  plexarnWrapStyle?: ViewStyle,
  lastItem?: boolean,
  parentStyle?: BlockStyle,
  isNested?: boolean,
) => ReactNode;

/** Of a block that holds blocks. */
export interface ContainerBlockProps extends BlockRenderProps {
  renderBlock: RenderBlock;
}
