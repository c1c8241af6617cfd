import { memo } from 'react';
import { View } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useTheme } from '../theme';
import type { HeaderBlockInputs } from './ListHeaderBlock';

type FilterRowProps = Pick<
  HeaderBlockInputs,
  'filter' | 'activeSubFilters' | 'disableSubFilters' | 'details' | 'filterLoading' | 'filterStyles' | 'renderFilter'
> & { count?: number };

const DefaultFilterRow = ({ renderFilter, count }: FilterRowProps) => renderFilter?.(count);

/** Redrawn only when a filter, a choice or the count is another one. */
const FilterRow = memo(
  (inputs: FilterRowProps) => {
    const { colors } = useTheme();
    return (
      <View style={[{ backgroundColor: colors.bodyFrontBg }, inputs.filterStyles]}>
        <HookComponent
          {...inputs}
          Default={DefaultFilterRow}
          Custom={getExternalCodeSetup().filterScreenApiHooks.FilterComponent}
        />
      </View>
    );
  },
  (before, after) => filterRowInputs.every((name) => before[name] === after[name]),
);

const filterRowInputs = [
  'filter',
  'activeSubFilters',
  'disableSubFilters',
  'details',
  'count',
  'filterLoading',
  'renderFilter',
] as const;

interface Props {
  /** Everything that the screen was given; the replaceable parts receive it too. */
  inputs: HeaderBlockInputs;
  count?: number;
  hasFilterRow: boolean;
}

/** The filter row of a list's header, and what custom code puts around it. */
export const FilterArea = ({ inputs, count, hasFilterRow }: Props) => {
  const { BeforeFilterComponent, AfterFilterComponent } = getExternalCodeSetup().filterScreenApiHooks;
  return (
    <>
      <HookComponent {...inputs} Custom={BeforeFilterComponent} />
      {hasFilterRow && <FilterRow {...inputs} count={count} />}
      <HookComponent {...inputs} Custom={AfterFilterComponent} />
    </>
  );
};
