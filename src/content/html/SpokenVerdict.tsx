import { useTranslation } from '@/i18n';
import { SpokenLabel } from '@/ui/labels/SpokenLabel';

/** Says of a marked answer what others see by its colour. */
export const SpokenVerdict = ({ isRight, isWrong }: { isRight?: boolean; isWrong?: boolean }) => {
  const { t } = useTranslation();
  return isRight || isWrong ? (
    <SpokenLabel>{t(isRight ? 'quiz:correctLabel' : 'quiz:incorrectLabel')}</SpokenLabel>
  ) : null;
};
