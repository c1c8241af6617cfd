import { NavigationContext } from '@react-navigation/native';
import { Suspense, use, useMemo } from 'react';
import type { ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';
import { NamedPlace, useGoToPlace } from '@/content/html/places';
import type { AppPageBlock } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { useTranslation } from '@/i18n';
import { useDeeplinkClickHandler, useToUserBasedOnSettings, type Navigation } from '@/navigation';
import type { Dispatch } from '@/store/effects';
import { reportError } from '@/platform/crash';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BlockTypes } from '@/store/records/contentBlocks';
import { DEVICE_WIDTH, useTheme, type GlobalStyles } from '@/ui/theme';
import { UnlessBroken } from '@/ui/widgets/UnlessBroken';
import { ColumnsBlock } from '../layout/ColumnsBlock';
import { inInk, inkOnCover, inkOnGround } from '../layout/ink';
import { pathOf } from '../widgets/loading/sources';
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
const ERROR_TYPE = 'block_rendering';
const usualWrap: ViewStyle = { marginVertical: 15 };
const nothing = {};

const withFontSize = (global: GlobalStyles, fontSize?: number): GlobalStyles =>
  fontSize
    ? { ...global, content: { ...global.content, fontSize }, linkContent: { ...global.linkContent, fontSize } }
    : global;

const wholeAddress = (link: string, siteUrl: string) =>
  /^[/.?]/.test(link) && URL.canParse(link, siteUrl) ? new URL(link, siteUrl).href : link;

/** The name that the editor lets an author give to a block, for links like "#plan". */
const anchorOf = ({ render }: AppPageBlock) => /^\s*<\w[^>]*\sid="([^"]+)"/.exec(render ?? '')?.[1];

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
  const openAddress = attemptDeepLink(false);
  const goToPlace = useGoToPlace();
  const siteUrl = useAppSelector(({ config }) => config.server_url);
  // Texts have whole addresses. Buttons, pictures and quick links have them as their author wrote them.
  const openLink = (event: unknown, link: string) => goToPlace(link) || openAddress(event, wholeAddress(link, siteUrl));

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

  /** Texts without a colour of their own take the ink, if there is one. */
  const rendererIn = (inherited?: string): RenderBlock => {
    const draw: RenderBlock = (block, position, viewWidth = USUAL_WIDTH, wrap = usualWrap, ...place) => {
      const [plexarnWrapStyle, lastItem, parentStyle, isNested] = place;
      const wrapStyle = { ...wrap, marginTop: position === 0 && !isNested ? 20 : 0 };
      const own = { block, id: block.generatedId, viewWidth, wrapStyle, plexarnWrapStyle, lastItem, parentStyle };
      // The site's widgets and a customer's blocks choose their colours themselves, unless they stand in a dark group.
      const isInked = Boolean(inherited) || block.type.startsWith('core/');
      const ground = isInked && (block.style?.gradient || block.style?.backgroundColor);
      const ink = ground ? inkOnGround(ground, shared.colors, inherited) : inherited;
      const props: BlockRenderProps = { ...shared, ...own };
      const renderBlock = rendererIn(block.type === BlockTypes.PLEXARN_COVER ? inkOnCover(block, shared.colors) : ink);

      const { customBlockRenders, blockProps } = getExternalCodeSetup().blocksApi;
      const Custom = customBlockRenders[block.type];
      if (Custom) {
        return (
          <Suspense>
            <Custom {...props} />
          </Suspense>
        );
      }
      // What a member wrote asks the site for nothing on behalf of its readers.
      if (shared.isByMember && pathOf(block)) return null;
      if (block.type === BlockTypes.PLEXARN_COLUMNS) {
        return <ColumnsBlock block={block} position={position} viewWidth={viewWidth} renderBlock={renderBlock} />;
      }

      const inked = { ...props, ...inInk(shared, ink) };
      const filtered: BlockRenderProps = blockProps[block.type]?.(inked) ?? inked;
      const { Block, extra } = rendererOf(filtered.block);
      const ofContainers = { renderBlock, blocksLoading: settings.blocksLoading };
      return Block && <Block {...filtered} {...ofContainers} {...extra} />;
    };

    return (block, ...place) => {
      try {
        const drawn = draw(block, ...place);
        const name = anchorOf(block);
        return (
          drawn && (
            <UnlessBroken content={block} type={ERROR_TYPE}>
              {name ? <NamedPlace name={name}>{drawn}</NamedPlace> : drawn}
            </UnlessBroken>
          )
        );
      } catch (error) {
        reportError(error, { error_type: ERROR_TYPE });
        return null;
      }
    };
  };
  return rendererIn();
};
