import { useState } from 'react';
import { getApi } from '@/api';
import type { Fields } from '@/api/types';
import type { ScreenInputs } from '@/navigation';
import { getErrorMessage } from '@/store/effects/errors';
import { useAppSelector } from '@/store/react/useAppSelector';
import { emptyAccountForm, refusalOf, type AccountFormState } from '../../accountForm';
import { AccountSettingsTabs } from '../../tabs';
import { AccountForm } from '../AccountForm';

/** Nothing else needs this form, so the screen keeps it itself. */
export default function ExportDataScreen(props: ScreenInputs) {
  const config = useAppSelector((state) => state.config);
  const [state, setState] = useState(emptyAccountForm);
  const change = (next: Partial<AccountFormState>) => setState((last) => ({ ...last, ...next }));

  const load = async () => {
    change({ loading: true });
    try {
      change({ loading: false, data: await getApi(config).getAccountSettings(AccountSettingsTabs.exportData).promise });
    } catch (error) {
      change({ loading: false, error: getErrorMessage(error) });
    }
  };
  const save = async (params: Fields) => {
    change({ updateInProgress: true });
    const { promise } = getApi(config).updateAccountSettings(AccountSettingsTabs.exportData, params);
    const reply = await promise.catch((error: unknown) => ({ error: getErrorMessage(error), data: undefined }));
    change({ updateInProgress: false, updateError: refusalOf(reply) || null, data: reply.data ?? state.data });
  };
  return <AccountForm {...props} {...{ state, load, save }} texts="exportData" successText="exportData:success" />;
}
