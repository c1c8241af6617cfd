import { fireEvent, screen } from '@testing-library/react-native';
import { go, type } from '../testing/person';
import { testForms } from './testForms';

const FORM = 'tessarine-app/v1/account-settings';

const commentOn = (button: RegExp, at: number) => async () => {
  await go('LessonSingleScreen', { courseId: 3003, lessonId: 4029 });
  await screen.findByText(/first-tray/);
  await fireEvent.press((await screen.findAllByRole('button', { name: button })).at(at)!);
};

/** What the site is told: in its courses, about itself, and of whoever comes to it. */
testForms({
  'a comment on a lesson': {
    open: commentOn(/^Comments/, 0),
    field: /^Write/,
    send: 'Send',
    route: 'POST wp/v2/comments',
  },
  'a comment on an assignment': {
    open: commentOn(/^Comments/, -1),
    field: /^Write/,
    send: 'Send',
    route: 'POST tessarine-app/learndash/v1/assignments/:step/comments/:id',
  },
  'the note of a report': {
    open: async () => {
      await go('ReportFormScreen', { type: 'forum', item_type: 'forum', item_id: 201, title: 'Report Topic' });
      await fireEvent.press(await screen.findByText('Other'));
    },
    openOther: async () => {
      await go('ReportFormScreen', { type: 'forum', item_type: 'forum', item_id: 202, title: 'Report Topic' });
      await fireEvent.press((await screen.findAllByText('Other')).at(-1)!);
    },
    field: 'Write your report content',
    send: 'Submit',
    route: 'POST tessarine/v1/moderation/report',
  },
  feedback: {
    open: () => go('SendFeedbackScreen'),
    field: 'Your Feedback',
    send: 'Send',
    route: 'POST tessarine-app/core/v1/feedback',
  },
  'a report of a bug': {
    open: () => go('ReportBugScreen'),
    field: 'What Went Wrong?',
    send: 'Send',
    route: 'POST tessarine-app/core/v1/feedback',
  },
  'a survey': {
    open: () => go('SurveyScreen', { id: '1' }),
    field: 'Your plot',
    send: 'Submit',
    route: 'POST gf/v2/forms/:id/entries',
    refusal: /^There was a problem sending your answers/,
  },
  'login information': {
    forgets: 'all',
    open: () => go('LoginInfoScreen'),
    field: 'Account Email',
    isEmail: true,
    fill: () => type('Current Password', 'garden'),
    send: 'Save Changes',
    route: `POST ${FORM}/general`,
    elsewhere: {
      rewrite: ({ site }, text) => void (site.db.members[0]!.email = `${text}@example.com`),
      change: () => ({}),
    },
  },
  'a sign-up': {
    open: ({ site }) => {
      site.db.signupFields = site.db.signupFields.filter(({ type }) => type !== 'membertypes');
      return go('SignupScreen');
    },
    isForGuests: true,
    forgets: 'all',
    endsWhenLeft: true,
    field: 'Nickname',
    fill: async () => {
      await type('Email', 'rosa@garden.example');
      await type('Password', 'long enough');
      await type('First Name', 'Rosa');
      await type('Last Name', 'Marín');
      await fireEvent.press(await screen.findByRole('checkbox', { name: 'User Agreement' }));
    },
    send: 'Create Account',
    route: 'POST tessarine-app/v1/signup',
  },
  'a forgotten password': {
    open: () => go('ForgotScreen'),
    isForGuests: true,
    forgets: 'all',
    endsWhenLeft: true,
    field: 'Email Address',
    isEmail: true,
    send: 'Submit',
    route: 'POST tessarine-app/auth/v1/forgot',
  },
});
