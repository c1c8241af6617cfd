/** A member or a group. */
interface WithRights {
  is_admin?: boolean;
  loggedin_user_permissions?: { is_admin?: boolean };
}

/** Whether a member runs the site, or, given a group, whether the current member runs that. */
export const isUserAdmin = (record: WithRights | null | undefined): boolean =>
  record?.is_admin ?? record?.loggedin_user_permissions?.is_admin ?? false;
