import { useEffect, useEffectEvent, useRef } from 'react';
import { builtKey, useTranslation } from '@/i18n';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';

interface Failure {
  code: string;
  message?: string;
}

/** Calls when a login that was under way has failed. */
export const useAuthFailure = (onFailure: (failure: Failure) => void) => {
  const { isFetching, errorCode, errorMessage } = useAppSelector((state) => state.auth);
  const wasFetching = useRef(isFetching);
  const tell = useEffectEvent(onFailure);
  useEffect(() => {
    const hasEnded = wasFetching.current && !isFetching;
    wasFetching.current = isFetching;
    if (hasEnded && errorCode) tell({ code: errorCode, message: errorMessage });
  }, [isFetching, errorCode, errorMessage]);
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
