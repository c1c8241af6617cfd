import { useCallback } from 'react';
import { useDispatch } from 'react-redux';
import { useAppSelector } from '@/store/react/useAppSelector';
import { ModalBgState } from '@/ui/modals';
import { blogComment, blogSingleCommentsRequested, deleteBlogComment, keepBlogDraft } from '../actions';
import { getBlogSingleComments, getBlogThread } from '../selectors';
import { CommentsSheet } from './CommentsSheet';

interface Props {
  blog: { id: number; allowComments: boolean };
  closeCommentsModal: () => void;
}

export function BlogCommentsModal({ blog: { id: post, allowComments }, closeCommentsModal }: Props) {
  const dispatch = useDispatch();
  const paging = useAppSelector(getBlogThread);
  const comments = useAppSelector(getBlogSingleComments);
  const requests = useAppSelector(({ blogSingleComments }) => blogSingleComments.requests);
  const onDelete = useCallback((id: number) => dispatch(deleteBlogComment(id)), [dispatch]);
  return (
    <CommentsSheet
      component="blog"
      hookApi="blogSingleApi"
      modalBgState={ModalBgState.open}
      {...{ paging, requests, allowComments, onDelete, closeCommentsModal }}
      // The store holds the last thread until this one is asked for.
      comments={paging.post === post ? comments : []}
      hideEditor={!allowComments}
      onLoad={(refresh) => dispatch(blogSingleCommentsRequested(refresh, { post }))}
      draft={requests.drafts[post]}
      onKeepDraft={(draft) => dispatch(keepBlogDraft(post, draft))}
      onPost={(content, parent) => dispatch(blogComment({ post, content, parent }))}
    />
  );
}
