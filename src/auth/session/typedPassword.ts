let typed: { email: string; password: string } | undefined;

/**
 * For the login that follows when somebody has activated their account. Among a route's parameters a password would
 * get into logs and kept states.
 */
export const keepTypedPassword = (email: string, password: string) => {
  typed = { email, password };
};

export const getTypedPassword = (email: string | undefined) => (typed?.email === email ? typed?.password : undefined);

export const forgetTypedPassword = () => {
  typed = undefined;
};
