import { ActionTypes } from '@/store/actionTypes';
import { slice } from '@/store/slice';

/** One field of the sign-up form, as the site sends it. */
export interface SignupField {
  id: string | number;
  /** Names the field in the form in place of its id. */
  code?: string;
  type?: string;
  label?: string;
  name?: string;
  value?: string;
  description?: string;
  required?: boolean;
  options?: string | object;
  /** The member types that are asked for it; none means all. */
  member_type?: string[];
  display?: string;
  group?: string | number;
}

interface SignupFieldsState {
  data: SignupField[];
  loaded: boolean;
  loading: boolean;
  error: string | null;
}

const field = (id: string, label: string, type = 'textbox', description = label): SignupField => ({
  id,
  label,
  description,
  type,
  required: true,
  options: '',
  member_type: [],
});

/** What is asked for until the site has said what it wants. */
const defaultFields = [
  field('signup_email', 'Email', 'email', ''),
  field('signup_password', 'Password', 'password', ''),
  field('field_1', 'First Name'),
  field('field_2', 'Last Name'),
  field('field_3', 'Nickname'),
];

export const signupFields = slice<SignupFieldsState>(
  { data: defaultFields, loaded: false, loading: false, error: null },
  {
    [ActionTypes.SIGNUP_FIELDS_FETCH_LOADING]: (state) => ({ ...state, loading: true }),
    [ActionTypes.SIGNUP_FIELDS_FETCH_SUCCESS]: (_, { response }) => ({
      data: response,
      loaded: true,
      loading: false,
      error: null,
    }),
    [ActionTypes.SIGNUP_FIELDS_FETCH_FAILURE]: (state, { errorMessage }) => ({
      ...state,
      loading: false,
      error: errorMessage,
    }),
  },
);
