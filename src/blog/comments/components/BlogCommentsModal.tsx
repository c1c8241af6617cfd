/*
 * Connects the shared comments sheet to the thread of one blog post. Thread, paging and request
 * states are read from the store, and the sheet's wishes to load, post or delete go back as blog
 * actions.
 */
import { useCallback } from 'react';
import { useDispatch } from 'react-redux';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { ModalBgState } from '@/ui/modals';
import { blogComment, blogSingleCommentsRequested, deleteBlogComment } from '../actions';
import { getBlogSingleComments, getBlogThread } from '../selectors';
import { CommentsSheet } from './CommentsSheet';

interface Props {
  /**
   * Without allowComments both the bar and the reply buttons are gone, but the thread is still
   * loaded and shown.
   */
  blog: { id: number; allowComments: boolean };
  closeCommentsModal: () => void;
}

const getRequests = ({ blogSingleComments }: RootState) => blogSingleComments.requests;

export function BlogCommentsModal({ blog: { id: post, allowComments }, closeCommentsModal }: Props) {
  const dispatch = useDispatch();
  const paging = useAppSelector(getBlogThread);
  const comments = useAppSelector(getBlogSingleComments);
  // Reaches every memoized CommentItem through the sheet. A new function on each render would make
  // all of them render again.
  const onDelete = useCallback((id: number) => dispatch(deleteBlogComment(id)), [dispatch]);
  return (
    <CommentsSheet
      component="blog"
      hookApi="blogSingleApi"
      modalBgState={ModalBgState.open}
      {...{ post, paging, getRequests, allowComments, onDelete, closeCommentsModal }}
      // The store holds the last thread until this one is asked for.
      comments={paging.post === post ? comments : []}
      hideEditor={!allowComments}
      onLoad={(refresh) => dispatch(blogSingleCommentsRequested(refresh, { post }))}
      onPost={(content, parent) => dispatch(blogComment({ post, content, parent }))}
    />
  );
}
