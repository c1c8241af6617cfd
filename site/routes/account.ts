/*
 * Answers the requests that open, switch and end a login, and those that create an account.
 * Handlers find a member by login, check what the request brings, and pass the record to one
 * function that opens a session and builds the reply. Two codes live on the member record itself:
 * one set at sign-up, which blocks password logins until it is confirmed, and one set for a
 * forgotten password, which is removed once a new password is stored.
 */
import type { Db, Member } from '../data/index.ts';
import { now } from '../data/time.ts';
import { isEmail } from '../server/text.ts';
import { fullName } from './members.ts';
import { find, nextId, Refusal, type Call, type Routes } from '../server/route.ts';
import { isAdministrator } from './rights.ts';

/**
 * Only the typed login is trimmed and lower-cased: " Ada " finds "ada", but a username or email
 * stored with capitals is not found. Whoever creates a member must store both in lower case.
 */
const byLogin = (db: Db, login: unknown) =>
  db.members.find(({ username, email }) => [username, email].includes(String(login).trim().toLowerCase()));

/** What a login answers: the tokens and who they are for. */
const loginOf = (member: Member, { sessions }: Pick<Call, 'sessions'>) => {
  const tokens = sessions.open(member.id);
  return {
    token: tokens.access_token,
    ...tokens,
    user_id: member.id,
    user_email: member.email,
    user_nicename: member.username,
    user_display_name: fullName(member),
  };
};

/**
 * Returns never, so it can stand after ?? in an expression. The constant has no type annotation of
 * its own, so TypeScript does not narrow after a bare call; callers write "return refuse" where a
 * value must be known to exist afterwards.
 */
const refuse = (...reason: ConstructorParameters<typeof Refusal>): never => {
  throw new Refusal(...reason);
};

function checkPassword({ db, body }: Call): Member {
  if (!body.username) refuse(400, 'rest_tqapp_jwt_username_req', 'Valid username is required');
  if (!body.password) refuse(400, 'rest_tqapp_jwt_password_req', 'Valid password is required');
  const member = byLogin(db, body.username);
  if (!member) return refuse(403, 'invalid_username', 'Unknown username. Check again or try your email address.');
  if (member.password !== body.password) {
    refuse(403, 'incorrect_password', `The password you entered for the username ${member.username} is incorrect.`);
  }
  // Checked after the password, so a caller with a wrong password is told that and not that the
  // account awaits activation.
  if (member.activationCode) {
    refuse(403, 'tqapp_auth_require_activation', 'Your account has not been activated. Check your email for the code.');
  }
  return member;
}

const newMember = (db: Db, fields: Partial<Member>): Member => ({
  id: nextId(db.members),
  username: String(fields.email).split('@')[0]!,
  email: '',
  password: '',
  first: '',
  last: '',
  look: '',
  avatar: null,
  role: 'subscriber',
  type: 'gardener',
  city: '',
  bio: '',
  joined: now(),
  lastActive: now(),
  following: [],
  friends: [],
  blocked: [],
  points: 0,
  ...fields,
});

/** Messages by field, as the sign-up form shows them. */
function signupErrors({ db, body }: Call) {
  const errors: Record<string, string> = {};
  for (const { id, label, required, member_type: types } of db.signupFields) {
    // A field with an empty type list concerns everybody. Otherwise it is required only if the
    // type chosen in field_10 is listed, and a missing choice is looked up as the text 'null'.
    const isAsked = !types.length || types.includes(body.field_10 ?? 'null');
    if (required && isAsked && !body[id]) errors[id] = `${label} is a required field.`;
  }
  const email = String(body.signup_email ?? '');
  if (email && !isEmail(email)) errors.signup_email = 'Please enter a valid email address.';
  if (byLogin(db, email)) errors.signup_email = 'Sorry, that email address is already used!';
  if (body.signup_password && body.signup_password.length < 8) {
    errors.signup_password = 'Your password must have at least 8 characters.';
  }
  return errors;
}

const sixDigits = () => String(Math.floor(100_000 + Math.random() * 900_000));

export const account: Routes = {
  'POST tessarine-app/auth/v2/jwt/login': (call) => loginOf(checkPassword(call), call),

  'POST tessarine-app/auth/v2/jwt/access-token': ({ body, sessions }) =>
    sessions.renew(body.refresh_token) ?? refuse(403, 'invalid_refresh_token', 'Your session has expired.'),

  'POST tessarine-app/auth/v2/jwt/logout': ({ db, body, headers, sessions }) => {
    const session = sessions.read(body.refresh_token, 'refresh') ?? sessions.read(headers.accesstoken, 'access');
    if (!session) return refuse(401, 'rest_not_logged_in', 'You are not currently logged in.');
    sessions.end(session.session);
    // A device is dropped only if both its uuid and its key match the request; other devices stay
    // registered.
    db.devices = db.devices.filter(({ uuid, secret_key }) => uuid !== body.uuid || secret_key !== body.secret_key);
    return { logged_out: true };
  },

  // A provider's token says who logs in: "ada@example.com" is taken at its word, anything else has no address.
  'POST tessarine-app/auth/v1/jwt/social-login': (call) => {
    const { db, body } = call;
    const email = String(body.email ?? (body.token?.includes('@') ? body.token : '')).toLowerCase();
    if (!email) refuse(400, 'no_email', 'Your account shares no email address.');
    const known = byLogin(db, email);
    if (known?.socialLogins?.includes(body.service)) return loginOf(known, call);
    if (known && !body.link_password) {
      refuse(400, 'user_already_exists_link_required', 'An account with this email already exists.');
    }
    if (known && known.password !== body.link_password) refuse(403, 'linking_auth_failed', 'Wrong password.');
    if (!known && !(body.first_name && body.last_name)) refuse(400, 'full_name_required', 'Your name is required.');
    const member = known ?? newMember(db, { email, first: body.first_name, last: body.last_name });
    if (!known) db.members.push(member);
    // The service cannot end up in the list twice, because a member who already has it was logged
    // in and returned above.
    member.socialLogins = [...(member.socialLogins ?? []), body.service];
    return loginOf(member, call);
  },

  'POST tessarine-app/auth/v1/jwt/switch': ({ db, body, headers, sessions }) => {
    // An entry in viewingAs maps a session to the member it looks through. The session stays the
    // same, so restoring only has to remove that entry and asks for no administrator right.
    const session = sessions.read(headers.accesstoken, 'access');
    if (!session) return refuse(401, 'rest_not_logged_in', 'You are not currently logged in.');
    if (body.action === 'restore') {
      // The result of delete doubles as the test: it is false when the session had no entry.
      if (!sessions.viewingAs.delete(session.session)) {
        refuse(400, 'rest_tqapp_not_switched', 'You are not viewing as another member.');
      }
      return { success: true };
    }
    if (!isAdministrator(find(db.members, session.user, 'user'))) {
      refuse(403, 'rest_forbidden', 'Sorry, you are not allowed to do that.');
    }
    // The member is looked up first, so the id stored is that of a record and not the raw value
    // from the request.
    sessions.viewingAs.set(session.session, find(db.members, body.switch_user_id, 'user').id);
    return { success: true };
  },

  'GET tessarine-app/v1/signup/form': ({ db }) => db.signupFields,
  'POST tessarine-app/v1/signup/verify': (call) => {
    const errors = signupErrors(call);
    return Object.keys(errors).length ? refuse(400, 'bp_rest_register_errors', errors) : { success: true };
  },
  'POST tessarine-app/v1/signup': (call) => {
    const { db, body } = call;
    const errors = signupErrors(call);
    if (Object.keys(errors).length) return { code: 'bp_rest_register_errors', message: errors, data: { status: 400 } };
    // The chosen name, or else the part of the address before the @, becomes lower case with
    // hyphens: "Ada Bell" is stored as "ada-bell". The lower case is what lets byLogin find it.
    const member = newMember(db, {
      username: String(body.field_3 ?? body.signup_email.split('@')[0])
        .toLowerCase()
        .replaceAll(' ', '-'),
      email: body.signup_email.toLowerCase(),
      password: body.signup_password,
      first: body.field_1,
      last: body.field_2,
      type: body.field_10,
      activationCode: sixDigits(),
    });
    db.members.push(member);
    return { success: true, data: { id: member.id, user_login: member.username, user_email: member.email } };
  },
  'POST tessarine-app/auth/v2/verify': (call) => {
    const { db, body } = call;
    const member = byLogin(db, body.email ?? body.username);
    if (!member?.activationCode || member.activationCode !== String(body.code)) {
      return refuse(400, 'invalid_activation_code', 'The code is wrong or has been used already.');
    }
    // Removing the code uses it up and also lifts the block in checkPassword.
    delete member.activationCode;
    return loginOf(member, call);
  },

  'POST tessarine-app/auth/v1/forgot': ({ db, body }) => {
    const member = byLogin(db, body.user_login);
    if (!member) return refuse(404, 'invalid_email', 'There is no account with that username or email address.');
    member.resetKey = sixDigits() + sixDigits();
    return { success: true };
  },
  'POST tessarine-app/auth/v1/reset-password': ({ db, body }) => {
    const member = byLogin(db, body.login);
    // The key must exist before it is compared; otherwise a member without one would match a
    // request without one.
    if (!member?.resetKey || member.resetKey !== body.key) {
      return refuse(400, 'invalid_password_reset_key', 'Your password reset link appears to be invalid.');
    }
    // Refusing here leaves the reset key in place, so the member can try again with a longer
    // password.
    if (String(body.password).length < 8) refuse(400, 'weak_password', 'The password must have at least 8 characters.');
    member.password = body.password;
    delete member.resetKey;
    return { success: true };
  },
};
