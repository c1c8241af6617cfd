import { makeAction } from '../action';
import { ActionTypes } from '../actionTypes';
import { slice, type Reducer } from '../slice';

/** What developers look up in a test build, such as the answer to the question for notifications. */
type LoggedData = Record<string, string | number>;

export const logging: Reducer<LoggedData> = slice<LoggedData>(
  {},
  {
    [ActionTypes.LOG_DATA]: (state, { data }) => ({ ...state, ...data }),
    [ActionTypes.LOGOUT]: () => ({}),
  },
);

declare module '@/store/state' {
  interface RootState {
    logging: LoggedData;
  }
}

export const logData = (data: LoggedData) => makeAction(ActionTypes.LOG_DATA, { data });

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof logData> {}
}
