/*
 * Shows the form that requests an export of the member's data through AccountForm.
 */
import type { ScreenInputs } from '@/navigation';
import { AccountForm } from '../AccountForm';

export default function ExportDataScreen(props: ScreenInputs) {
  return <AccountForm {...props} stem="EXPORT_DATA" texts="exportData" successText="exportData:success" />;
}
