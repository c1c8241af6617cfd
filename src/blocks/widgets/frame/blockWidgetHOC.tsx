import { useState, type ComponentType } from 'react';
import { View } from 'react-native';
import { shallowEqual } from 'react-redux';
import { openScreen } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import type { BlockRenderProps } from '../../renderer/types';
import { createBlockDataLoadingSelector, createBlockLoadableDataError } from '../selectors';
import { AnimatedResizeView } from './AnimatedResizeView';
import { kinds, type ListName } from './kinds';
import { widgetLookOf, type WidgetViewProps } from './WidgetFrame';

export interface WidgetProps<Item> {
  /** For the widget's view, built-in or custom. */
  view: Omit<BlockRenderProps, 'parentStyle'> & WidgetViewProps & { error: string | number | null };
  /** Absent until a load has succeeded. */
  items?: Item[];
  seeAll: () => void;
}

/** Makes a block's renderer of a widget: it gets the block's records, and changes its height smoothly. */
export const blockWidgetHOC = <Item,>(
  name: ListName,
  createDataSelector: (id: string) => (state: RootState) => Item[] | undefined,
  Widget: ComponentType<WidgetProps<Item>>,
) =>
  function BlockWidget(props: BlockRenderProps) {
    const { block, id = '', navigation, plexarnWrapStyle } = props;
    const [dataSelector] = useState(() => createDataSelector(id));
    // Another widget's reply changes the cache, but not these records.
    const items = useAppSelector(dataSelector, shallowEqual);
    const isDataLoading = useAppSelector(createBlockDataLoadingSelector(id));
    const error = useAppSelector(createBlockLoadableDataError(id));

    return (
      <AnimatedResizeView>
        <View style={plexarnWrapStyle}>
          <Widget
            view={{ ...props, ...widgetLookOf(block), isDataLoading, error }}
            items={items}
            seeAll={() => openScreen(navigation, kinds[name].route)}
          />
        </View>
      </AnimatedResizeView>
    );
  };
