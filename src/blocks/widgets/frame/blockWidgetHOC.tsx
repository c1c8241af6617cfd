/*
 * Connects a widget's view to the store. For one block it selects the records, the loading flag
 * and the error, merges them with the block's props and look into one view object, and passes that
 * to Widget beside the bare items. The whole is wrapped in withAnimatedResize, so the change from
 * placeholder to list slides instead of jumping.
 */
import { useRoute } from '@react-navigation/native';
import { useState, type ComponentType } from 'react';
import { View } from 'react-native';
import { shallowEqual } from 'react-redux';
import { useTranslation } from '@/i18n';
import { openScreen } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import type { BlockRenderProps } from '../../renderer/types';
import { createBlockDataLoadingSelector, createBlockLoadableDataError } from '../selectors';
import { withAnimatedResize } from './AnimatedResizeView';
import { kinds, type ListName } from './kinds';
import { widgetLookOf, type WidgetViewProps } from './WidgetFrame';

export interface WidgetProps<Item> {
  /** For the widget's view, built-in or custom. */
  view: Omit<BlockRenderProps, 'parentStyle'> &
    WidgetViewProps & { error: string | number | null; route: object; data: object; selectors: object };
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
  withAnimatedResize()(function BlockWidget(props: BlockRenderProps) {
    const { block, id = '', navigation, plexarnWrapStyle } = props;
    const route = useRoute();
    const { t } = useTranslation('home');
    // Made once per mount: a data selector built anew in each render would lose its memo and join
    // the records again. The id is thus read only at the first render, and another id needs
    // another mount.
    const [selectors] = useState(() => ({
      dataSelector: createDataSelector(id),
      errorSelector: createBlockLoadableDataError(id),
      isLoadingSelector: createBlockDataLoadingSelector(id),
    }));
    const { dataSelector, errorSelector, isLoadingSelector } = selectors;
    // Another widget's reply changes the cache, but not these records.
    const items = useAppSelector(dataSelector, shallowEqual);
    const isDataLoading = useAppSelector(isLoadingSelector);
    const error = useAppSelector(errorSelector);

    // Later keys win here: the look's parentStyle, with its text colour resolved, replaces the one
    // in props. The records go in twice, as items and under the list's name, so topics are also at
    // data.topics.
    return (
      <View style={plexarnWrapStyle}>
        <Widget
          view={{
            ...props,
            ...widgetLookOf(block),
            t,
            route,
            selectors,
            data: { [name]: items },
            isDataLoading,
            error,
          }}
          items={items}
          seeAll={() => openScreen(navigation, kinds[name].route)}
        />
      </View>
    );
  });
