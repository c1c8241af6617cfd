import type { ComponentType, ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { builtKey } from '@/i18n';
import type { WithConfig } from '@/store/config';
import type { ActiveSubFilters } from '@/store/lists';
import { isColorDark } from '@/lib/colors';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getFeatureParts, type AdvancedSearch } from '../featureParts';
import { LargeTitleHeader, ListHeader, type AnimatedNumber, type HeaderProps } from '../header';
import { useLook } from '../theme/look';
import { FontManager } from '../theme';
import { FilterArea } from './FilterArea';

/** What a screen puts into its list's header. */
export interface HeaderBlockInputs {
  /** A translation key. */
  screenTitle?: string;
  /** Stands above the title. */
  screenSubtitle?: string;
  hideTitle?: boolean;
  isProfileList?: boolean;
  /** Stands at the end of the title's row. */
  renderHeaderAction?: () => ReactNode;
  headerProps?: HeaderProps;
  /** First and last in the header. */
  Before?: ComponentType;
  After?: ComponentType;

  showSearch?: boolean;
  showAdvancedSearch?: boolean;
  /** Further inputs of the advanced search. */
  advancedSearchState?: object;
  searchOpenedCallback?: () => unknown;
  searchClosedCallback?: () => unknown;

  filter?: string;
  activeSubFilters?: ActiveSubFilters;
  disableSubFilters?: boolean;
  /** Of the list's owner, for filters and advanced search. */
  details?: unknown;
  filterLoading?: boolean;
  filterStyles?: StyleProp<ViewStyle>;
  /** Draws the filter row, given how much the list holds. */
  renderFilter?: (count?: number) => ReactNode;
}

/** All search inputs that the frame holds. */
export interface Search {
  searchTerm: string;
  setSearchTerm: (term: string) => void;
  searchToggled: boolean;
  setSearchToggled: () => void;
  transitionVal: AnimatedNumber;
  advancedSearchValues?: object;
  setAdvancedSearchParams: (search: AdvancedSearch) => void;
}

interface Props {
  /** Everything that the screen was given; the replaceable parts receive it too. */
  inputs: HeaderBlockInputs;
  search: Search;
  count?: number;
  hasFilterRow: boolean;
  /** Without one there is no line below it either. */
  headerHeight: number;
  scrollY: AnimatedNumber;
}

/** Title, search and filters of a list screen. */
export const ListHeaderBlock = ({ inputs, search, count, hasFilterRow, headerHeight, scrollY }: Props) => {
  const { global, colors, t } = useLook({});
  const config = useAppSelector((state: WithConfig) => state.config);
  const { indexScreenApiHooks } = getExternalCodeSetup();
  const { Before, After, screenTitle, screenSubtitle, isProfileList, details } = inputs;
  const lightStyle = isColorDark(colors.headerBg);

  const titleHeight = () => {
    if (indexScreenApiHooks.listSearchHeaderHeight) return indexScreenApiHooks.listSearchHeaderHeight;
    return isProfileList ? 0 : FontManager.applyFontHeightAdjustment(screenSubtitle ? 61 : 51);
  };

  const renderAdvancedSearch = () => {
    const { AdvancedSearchModal } = getFeatureParts();
    const { searchTerm, advancedSearchValues, setAdvancedSearchParams } = search;
    const values = { searchTerm, advancedSearchValues, setAdvancedSearchParams };
    const look = { t, config, global, colors, lightStyle };
    return <AdvancedSearchModal {...look} {...values} details={details} {...inputs.advancedSearchState} />;
  };

  return (
    <>
      {Before && <Before />}
      <View
        style={[
          !inputs.headerProps?.noFilterHeader && global.iosFilterHeader,
          headerHeight !== 0 && global.bottomBorder,
        ]}
      >
        <ListHeader
          {...search}
          showSearch={inputs.showSearch}
          showAdvancedSearch={inputs.showAdvancedSearch}
          renderAdvancedSearch={renderAdvancedSearch}
          searchOpenedCallback={inputs.searchOpenedCallback}
          searchClosedCallback={inputs.searchClosedCallback}
          lightStyle={lightStyle}
          headerDefaultHeight={titleHeight()}
          Title={
            isProfileList || inputs.hideTitle ? null : (
              <LargeTitleHeader
                title={screenTitle && t(builtKey(screenTitle))}
                subTitle={screenSubtitle}
                renderAction={inputs.renderHeaderAction}
                scrollY={scrollY}
                style={{ paddingBottom: screenSubtitle ? 1 : 10 }}
              />
            )
          }
        />
      </View>
      <FilterArea inputs={inputs} count={count} hasFilterRow={hasFilterRow} />
      {After && <After />}
    </>
  );
};
