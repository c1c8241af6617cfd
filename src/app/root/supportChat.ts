import { reportError } from '@/platform/crash';
import { identifyChatUser, logOutOfChat, updateChatUser } from '@/platform/supportChat';
import { isIntercomEnabled, type BuildConfig } from '@/store/config';
import type { RootState } from '@/store/state';

let known: RootState['user']['userObject'];

const tellChat = async (member: typeof known) => {
  if (!member) return logOutOfChat();
  await identifyChatUser({ userId: String(member.id) });
  await updateChatUser({ name: member.name, email: member.member_rest?.user_email });
};

/** Tells the support chat who is writing: an administrator also while they see the app as somebody else. */
export const IntercomProvider = (buildConfig: BuildConfig, { user }: Pick<RootState, 'user'>) => {
  const writer = user.restoreUser ?? user.userObject;
  if (!isIntercomEnabled(buildConfig) || Boolean(known) === Boolean(writer)) return;
  known = writer;
  tellChat(writer).catch(reportError);
};
