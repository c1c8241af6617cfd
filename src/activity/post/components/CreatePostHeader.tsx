/*
 * Puts the composer's header together for new posts, replies and edits. Two small functions choose
 * the title and the label of the send button from the same props, and the component translates
 * both.
 */
import { Header, type HeaderProps } from '@/content/composer/Header';
import { useTranslation, type TextKey } from '@/i18n';

interface Props extends HeaderProps {
  isComment?: boolean;
  editingActivity?: object;
  isSchedulePost?: boolean;
}

/**
 * `isComment` is tested first, so it wins when `isEditComment` is set as well.
 */
function titleOf({ isComment, isEditComment, editingActivity }: Props): TextKey {
  if (isComment) return 'activities:addReplyHeaderTitle';
  if (isEditComment) return 'activities:editCommentHeaderTitle';
  return editingActivity ? 'activities:editPostHeaderTitle' : 'activities:createPostHeaderTitle';
}

/**
 * An edited comment keeps its own label even if a schedule is set; `isComment` plays no part here.
 */
function postLabelOf({ isEditComment, isSchedulePost }: Props): TextKey {
  if (isEditComment) return 'activities:editCommentHeaderRight';
  return isSchedulePost ? 'activities:createEditSchedulePostHeaderRight' : 'activities:createPostHeaderRight';
}

export function CreatePostHeader(props: Props) {
  const { t } = useTranslation();
  return (
    <Header
      {...props}
      // The calendar and its longer label would reach into the title on a narrow phone.
      hasWideButtons={props.isSchedulePost}
      title={t(titleOf(props))}
      cancelLabel={t('activities:createPostHeaderLeft')}
      postLabel={t(postLabelOf(props))}
    />
  );
}
