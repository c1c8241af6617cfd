import { builtKey, useTranslation } from '@/i18n';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useWhenSet } from '@/ui/react/useWhenSet';

interface Failure {
  code: string;
  message?: string;
}

/** Calls when a login that was under way has failed. */
export const useAuthFailure = (onFailure: (failure: Failure) => void) => {
  const { isFetching, errorCode, errorMessage } = useAppSelector((state) => state.auth);
  useWhenSet(!isFetching, () => errorCode && onFailure({ code: errorCode, message: errorMessage }));
};

export const useFailureAlert = () => {
  const { t } = useTranslation('login');
  const alertFailure = (message?: string) =>
    alert(t('login:failModalTitle'), message, [{ text: t('login:failModalOk') }]);

  /** In the app's own words, where it has some for the code. */
  const alertByCode = ({ code, message }: Failure) => {
    const text = t(builtKey(`login:${code}`));
    alertFailure(text === code ? message || t('common:failDefaultMessage') : text);
  };
  return { alertFailure, alertByCode };
};
