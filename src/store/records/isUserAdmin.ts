/** A member or a group. */
interface WithRights {
  is_admin?: boolean;
  loggedin_user_permissions?: { is_admin?: boolean };
}

/** Whether a member is a site administrator or, given a group, whether the current member administers it. */
export const isUserAdmin = (record: WithRights | null | undefined): boolean =>
  record?.is_admin ?? record?.loggedin_user_permissions?.is_admin ?? false;
