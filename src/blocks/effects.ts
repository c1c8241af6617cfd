import { awaited } from '@/store/effects';

export const effects = {
  ...awaited(`
    blockDataRequest loadBlockContent surveyEntriesRequest surveyFormDataRequest surveyResultsRequest
  `),
};
