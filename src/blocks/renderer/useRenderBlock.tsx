import { NavigationContext } from '@react-navigation/native';
import { use, useMemo } from 'react';
import type { ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';
import { getExternalCodeSetup } from '@/hooks';
import { useTranslation } from '@/i18n';
import { useDeeplinkClickHandler, useToUserBasedOnSettings, type Navigation } from '@/navigation';
import type { Dispatch } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BlockTypes } from '@/store/records/contentBlocks';
import { DEVICE_WIDTH, useTheme, type GlobalStyles } from '@/ui/theme';
import { ColumnsBlock } from '../layout/ColumnsBlock';
import { rendererOf } from './blockTable';
import type { BlockRenderProps, LinkHandling, RenderBlock } from './types';

export interface BlockSettings extends Partial<Pick<LinkHandling, 'attemptDeepLink' | 'onShouldStartLoadWithRequest'>> {
  /** The screen's, unless another is given. */
  navigation?: Navigation;
  isNavActive?: boolean;
  blocksLoading?: boolean;
  /** A member wrote the blocks, not the site. */
  isByMember?: boolean;
  /** Texts take the theme's content font. */
  isContent?: boolean;
  /** In place of the size of the theme's content and link texts. */
  customFontSize?: number;
}

const USUAL_WIDTH = DEVICE_WIDTH - 30;
const usualWrap: ViewStyle = { marginVertical: 15 };
const nothing = {};

const withFontSize = (global: GlobalStyles, fontSize?: number): GlobalStyles =>
  fontSize
    ? { ...global, content: { ...global.content, fontSize }, linkContent: { ...global.linkContent, fontSize } }
    : global;

/** The props that are the same for all blocks of a list. */
const useSharedProps = ({ isContent, customFontSize, isNavActive, isByMember, ...given }: BlockSettings) => {
  const { t } = useTranslation('common');
  const dispatch = useDispatch<Dispatch>();
  const { global: themeStyles, colors, calcFontSize } = useTheme();
  const global = useMemo(() => withFontSize(themeStyles, customFontSize), [themeStyles, customFontSize]);
  const auth = useAppSelector((state) => state.auth);
  const colorClasses = useAppSelector(({ settings }) => settings.settings.branding?.styles?.gutenberg_classes);

  const navigation = given.navigation ?? (use(NavigationContext) as Navigation);
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  const links = useDeeplinkClickHandler(navigation);
  const { attemptDeepLink = links.attemptDeepLink, onShouldStartLoadWithRequest = links.onShouldStartLoadWithRequest } =
    given;
  const openLink = attemptDeepLink(false);

  return {
    t,
    dispatch,
    auth,
    global,
    colors,
    calcFontSize,
    fontFamilyStyle: isContent ? global.contentText : nothing,
    colorClasses: colorClasses ?? nothing,
    navigation,
    isNavActive,
    isByMember,
    toUserBasedOnSettings,
    htmlHandleClicks: openLink,
    handleLinkClicks: openLink,
    onShouldStartLoadWithRequest,
  };
};

/** The function that draws one block. Custom code has the first word, for every type and at any depth. */
export const useRenderBlock = (settings: BlockSettings): RenderBlock => {
  const shared = useSharedProps(settings);

  const renderBlock: RenderBlock = (block, position, viewWidth = USUAL_WIDTH, wrap = usualWrap, ...place) => {
    const [plexarnWrapStyle, lastItem, parentStyle, isNested] = place;
    const wrapStyle = { ...wrap, marginTop: position === 0 && !isNested ? 20 : 0 };
    const own = { block, id: block.generatedId, viewWidth, wrapStyle, plexarnWrapStyle, lastItem, parentStyle };
    const props: BlockRenderProps = { ...shared, ...own };

    const { customBlockRenders, blockProps } = getExternalCodeSetup().blocksApi;
    const Custom = customBlockRenders[block.type];
    if (Custom) return <Custom {...props} />;
    if (block.type === BlockTypes.PLEXARN_COLUMNS) {
      return <ColumnsBlock block={block} position={position} viewWidth={viewWidth} renderBlock={renderBlock} />;
    }

    const filtered: BlockRenderProps = blockProps[block.type]?.(props) ?? props;
    const { Block, extra } = rendererOf(filtered.block);
    const ofContainers = { renderBlock, blocksLoading: settings.blocksLoading };
    return Block && <Block {...filtered} {...ofContainers} {...extra} />;
  };
  return renderBlock;
};
