import { getExternalCodeSetup } from '@/hooks';
import { useScreenProps } from '@/navigation';

/** Whether texts and fields are drawn in white, for a site whose login stands on something dark. */
export const useIsWhite = () => {
  const { config } = useScreenProps(['config']);
  return (getExternalCodeSetup().cssApi.auth.style ?? config.styles.auth.style) !== 'light-content';
};
