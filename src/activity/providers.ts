/*
 * Lists the activity feature's providers, for reactions and for reports.
 */
import { ReactionsProvider } from './reactions/picker/ReactionsProvider';
import { ReportProvider } from './reports/components/ReportProvider';

export const providers = [ReactionsProvider, ReportProvider];
