import { AxiosError } from 'axios';
import type { Headers, RequestDecorator, RequestRecord, SiteResponse } from './types';

/** Another object after each login, logout and switch of the member that is viewed as. */
let asker = {};
let memberId: unknown;
/** Names the member who is logged in: nobody for a guest, and between two stores. */
export const setAsker = (id: unknown) => {
  if (id !== memberId) asker = {};
  memberId = id;
};

/** To be called when something is asked. What it gives tells later whether the answer still finds the same person. */
export const rememberAsker = () => {
  const asked = asker;
  return () => asked === asker;
};

let viewedId: unknown;
/** Set while an administrator already sees the app as another member. */
export const setIsViewingUserId = (userId: unknown) => {
  if (userId !== viewedId) asker = {};
  viewedId = userId;
};
export const isViewingAs = () => Boolean(viewedId);

let customHeaders: Headers & { accessToken?: string } = {};
let sessionSite: string | undefined;
/** Lays headers over each request to a site; the session among them over those to its own site only, if it is named. */
export const setCustomHeaders = (headers: Headers, siteOfSession?: string) => {
  customHeaders = headers;
  sessionSite = siteOfSession;
};

/** For requests to this site. */
export const headersFor = (siteUrl: string): typeof customHeaders =>
  (sessionSite ?? siteUrl) === siteUrl ? customHeaders : { ...customHeaders, accessToken: undefined };

/** What tells which app asks, but not for whom. */
export const appHeaders = (): Headers => ({ ...customHeaders, accessToken: undefined });

/** The error codes by which the site says that the session is over. */
export const sessionCodes = new Set([
  'rest_not_logged_in',
  'not_logged_in',
  'tqapp_rest_authorization_required',
  'bp_rest_authorization_required',
  'tqapp_rest_user_suspended',
  'tq_rest_authorization_required',
]);

/** A member whose token has expired is answered so too, with status 200. */
export const isForGuest = ({ headers }: Pick<SiteResponse, 'headers'>) => headers['tqapp-logged-in'] === 'no';

/** With status 403, these codes say that a member may not do something. */
const isRefusedAsGuest = (error?: { code?: string; data?: { status?: number } }) =>
  sessionCodes.has(error?.code ?? '') && error?.data?.status !== 403;

interface TokenKeeper {
  hasExpired: () => boolean;
  /** Gives whether the same session has a new token in the place of this one. The wait for it has an end. */
  renew: (token: string) => Promise<boolean>;
  /** Told when a member has got what a guest gets. */
  goOn: () => void;
}
const noKeeper: TokenKeeper = { hasExpired: () => false, renew: async () => false, goOn: () => {} };
let keeper = noKeeper;
export const setTokenKeeper = (next = noKeeper) => {
  keeper = next;
};

export const hasTokenExpired = () => keeper.hasExpired();
export const renewToken = () => keeper.renew(customHeaders.accessToken ?? '');

/** As without a network: what was to be sent may be sent again. */
const unanswered = () => new AxiosError('Network Error', AxiosError.ERR_NETWORK);

/** These are posted for their length, and change nothing. */
const isQuestion = ({ method, url, data }: RequestRecord) => {
  if (method.toLowerCase() === 'get' || url.includes('/core/v1/bulk-url-details')) return true;
  const { requests } = (data ?? {}) as { requests?: { method?: string }[] };
  return url.endsWith('/tessarine-app/v1/batch') && Boolean(requests?.every((part) => part.method === 'GET'));
};

/** Whoever deletes their account is already nobody in the answer that says so. */
const isDeletionOfAccount = ({ method, url }: RequestRecord) =>
  url.includes('/core/v1/delete-account') ||
  (method.toLowerCase() === 'delete' && /\/tessarine\/v1\/members\/\d+$/.test(url));

let isTakenForGuest = false;
/** Whether the answer that has just come was made for a guest, although a member had asked. */
export const wasAnsweredAsGuest = () => isTakenForGuest;

/**
 * Nothing of a member's goes out with an expired token. Where no new one is to be had in time, a question gets what a
 * guest gets. Anything else fails, since the site would do it for nobody.
 */
export const withRenewedToken =
  (isOwn: (request: RequestRecord) => boolean, siteUrl: string): RequestDecorator =>
  (next) =>
  async (request) => {
    // The renewal and the logout take part in it themselves.
    if (!headersFor(siteUrl).accessToken || !isOwn(request) || request.url.includes('/tessarine-app/auth/'))
      return next(request);
    const isSameAsker = rememberAsker();
    if (hasTokenExpired() && !(await renewToken()) && !isQuestion(request)) throw unanswered();
    if (!isSameAsker()) throw unanswered();

    const token = headersFor(siteUrl).accessToken!;
    const reply = next(request);
    const refusal = await reply.then(
      (response) => isForGuest(response) && !isDeletionOfAccount(request) && 'answered',
      (error: Parameters<typeof isRefusedAsGuest>[0]) => isRefusedAsGuest(error) && 'refused',
    );
    const isRenewed = Boolean(refusal && (await keeper.renew(token)));
    if (refusal && !isRenewed) keeper.goOn();
    if (refusal === 'answered' && !isQuestion(request)) throw unanswered();
    // A cache may have kept what it once gave a guest, and give that again.
    const answer = await (isRenewed ? next(request) : reply);
    isTakenForGuest = isForGuest(answer);
    return answer;
  };

/**
 * For what is fetched past the client, such as a file: an expired token is renewed for it, too. It fails where the site
 * takes the member for a guest.
 */
export const fetchAsMember = async <Answer extends Pick<SiteResponse, 'headers'>>(
  token: string,
  fetch: (token: string) => Promise<Answer>,
): Promise<Answer> => {
  const isSameAsker = rememberAsker();
  if ((hasTokenExpired() && !(await renewToken())) || !isSameAsker()) throw unanswered();
  const current = customHeaders.accessToken ?? token;
  const answer = await fetch(current);
  if (!isForGuest(answer)) return answer;
  const renewed = (await keeper.renew(current)) && (await fetch(customHeaders.accessToken!));
  if (!renewed || isForGuest(renewed)) throw unanswered();
  return renewed;
};
