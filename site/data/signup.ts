/**
 * Builds the fields of the sign-up form, new on each call. `field` fills in the defaults and
 * `choice` turns plain names into options. The keys in the options of `field_10` are the ones that
 * `member_type` refers to, so renaming one means changing both.
 */
type Option = { id: number; key: string; name: string; value: string; is_default_option: string };

/**
 * `more` comes last and wins over the defaults. It is a bare object, so a misspelled key passes
 * the compiler. Without choices `options` is an empty string, not an empty list.
 */
const field = (id: string, type: string, label: string, more: object = {}) => ({
  id,
  type,
  label,
  description: '',
  required: false,
  options: '' as '' | Option[],
  member_type: [] as string[],
  ...more,
});

/**
 * Made for `map`, which passes the place: "Garden" at 0 gets id 1, key "garden" and the default
 * mark '1'.
 */
const choice = (name: string, at: number): Option => ({
  id: at + 1,
  key: name.toLowerCase(),
  name,
  value: name,
  is_default_option: at === 0 ? '1' : '0',
});

/** The sign-up form: some fields are asked of everyone, some only of one member type. */
export const seedSignupFields = () => [
  field('signup_email', 'email', 'Email', { required: true }),
  field('signup_password', 'password', 'Password', { required: true, description: 'At least 8 characters.' }),
  field('field_1', 'textbox', 'First Name', { required: true }),
  field('field_2', 'textbox', 'Last Name', { required: true }),
  field('field_3', 'textbox', 'Nickname', { required: true }),
  field('field_10', 'membertypes', 'Member type', {
    required: true,
    options: [
      { id: 1, key: 'gardener', name: 'Gardener', value: 'gardener', is_default_option: '0' },
      { id: 2, key: 'beekeeper', name: 'Beekeeper', value: 'beekeeper', is_default_option: '0' },
      { id: 3, key: 'cook', name: 'Kitchen gardener', value: 'cook', is_default_option: '0' },
    ],
  }),
  field('field_11', 'number', 'Number of hives', { display: 'number', member_type: ['beekeeper'], required: true }),
  field('field_12', 'selectbox', 'Where do you grow?', {
    options: ['Garden', 'Allotment', 'Balcony', 'Windowsill'].map(choice),
    member_type: ['gardener', 'cook', 'null'],
  }),
  field('field_13', 'datebox', 'Gardening since', { description: 'Roughly is fine.' }),
];
