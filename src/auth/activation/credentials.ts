import type { Credentials } from '../session/login';

/** Of the account that waits to be activated. Kept here alone, since routes end up in logs and in stored states. */
let waiting: Credentials | undefined;

interface WaitingAccount {
  /** Or the user name, as it was typed. */
  email: string;
  password?: string;
  /** The account was paid for. */
  fromPurchase?: boolean;
}

/** The way to the screen that asks for the code. With the password the login is also tried by itself there. */
export const codeVerificationRoute = ({ email, password, fromPurchase = false }: WaitingAccount) => {
  waiting = password ? { username: email, password } : undefined;
  return { name: 'CodeVerificationScreen', params: { fromPurchase, code: '', email } };
};

export const getWaitingCredentials = (email: string | undefined) => (waiting?.username === email ? waiting : undefined);

export const forgetWaitingCredentials = () => {
  waiting = undefined;
};
