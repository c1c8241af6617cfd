import { useMemo } from 'react';
import { useDispatch } from 'react-redux';
import type { NativeBlock } from '@/api/records';
import { useOnline } from '@/store/react/useOnline';
import { concatNativeContent } from '@/store/records/contentBlocks';
import { useWhen } from '@/ui/react/useWhen';
import { bulkRecourcesByUrlRequest } from './urls';

interface Shown {
  contentNative: readonly NativeBlock[];
  content?: string;
}

/** Looks up the links in what a screen shows, so that the first tap on one opens it at once. */
export function useLookAhead(viewModel: Shown) {
  const dispatch = useDispatch();
  const online = useOnline();
  const text = useMemo(() => concatNativeContent(viewModel.contentNative).trim() || viewModel.content, [viewModel]);
  useWhen(online && text, () => text && dispatch(bulkRecourcesByUrlRequest(text)));
}
