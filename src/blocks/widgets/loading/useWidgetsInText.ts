import { useEffect, useEffectEvent } from 'react';
import { useDispatch } from 'react-redux';
import type { AppPageBlock } from '@/api/records';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { nestedBlocksOf } from '@/store/records/contentBlocks';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { groupBlockContent } from '../../actions';
import { hasFailedWidget } from './reducers';
import { pathOf } from './sources';

const needsRecords = (block: AppPageBlock): boolean =>
  Boolean(pathOf(block)) || nestedBlocksOf(block).some(needsRecords);

/** Asks for the records of the widgets in a lesson or an article. An app page's screen does so for its own, row by row. */
export function useWidgetsInText(blocks: readonly AppPageBlock[], isText: boolean) {
  const dispatch = useDispatch();
  const ask = () => {
    if (isText && blocks.some(needsRecords)) {
      dispatch(groupBlockContent.request([...blocks], { isPullToRefresh: true }));
    }
  };
  const askNow = useEffectEvent(ask);
  const ids = blocks.map(({ generatedId }) => generatedId).join();
  useEffect(() => askNow(), [ids]);
  const hasFailed = useAppSelector((state) => blocks.some((block) => hasFailedWidget(state, block)));
  useWhenSet(useOnline(), () => hasFailed && ask());
}
