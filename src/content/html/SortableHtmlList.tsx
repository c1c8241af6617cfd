import { getExternalCodeSetup } from '@/hooks';
import { SortableList, type SortableListProps } from '@/ui/widgets/SortableList';
import { SortItemRow, type RowLook, type SortItem } from './SortItemRow';

type Own = 'renderRow' | 'onActivateRow' | 'onReleaseRow' | 'onChangeOrder' | 'sortingEnabled' | 'keyExtractor';

interface Props<Item> extends Omit<SortableListProps<Item>, Own>, RowLook {
  /** Told the order when it has changed, also if the row was then put back: so the learner confirms one that is right. */
  callback?: (order: number[]) => unknown;
  renderRow?: SortableListProps<Item>['renderRow'];
  onActivateRow?: () => unknown;
  onReleaseRow?: () => unknown;
}

const nothing = () => {};

/** Titles in HTML that are dragged into order; with `disableSort`, an order that is marked right and wrong. */
export function SortableHtmlList<Item extends SortItem>(props: Props<Item>) {
  const {
    data,
    order = [...data.keys()],
    callback,
    disableSort = false,
    hookApi,
    rightColor,
    wrongColor,
    itemStyle,
  } = props;
  const { onActivateRow = nothing, onRowMove = nothing, onReleaseRow = nothing, navigation } = props;
  const look = { disableSort, hookApi, rightColor, wrongColor, itemStyle, navigation };
  const { renderRow = (row) => <SortItemRow {...look} data={row.data} active={row.active} /> } = props;
  const slots = hookApi === 'quizAnswersApi' ? getExternalCodeSetup().quizAnswersApi : undefined;
  return (
    <SortableList
      {...props}
      renderRow={renderRow}
      sortingEnabled={!disableSort}
      // The usual row lifts itself.
      activeScale={props.renderRow ? undefined : 1}
      onChangeOrder={callback}
      onActivateRow={(index) =>
        slots?.sortItemOnDragStartCallback
          ? slots.sortItemOnDragStartCallback({ dragStart: onActivateRow, index, data, order })
          : onActivateRow()
      }
      onRowMove={(move) =>
        slots?.sortItemOnDraggingCallback
          ? slots.sortItemOnDraggingCallback({ dragging: () => onRowMove(move), data, order })
          : onRowMove(move)
      }
      onReleaseRow={(index) =>
        slots?.sortItemOnDragEndCallback
          ? slots.sortItemOnDragEndCallback({ dragEnd: onReleaseRow, index, data, order })
          : onReleaseRow()
      }
    />
  );
}
