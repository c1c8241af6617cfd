/*
 * Shows the name of a course's author, or nothing while there is no user to show. The connected
 * form takes a `userId` and looks the user up in the store, so a card needs no more than the id.
 */
import type { MemberRecord } from '@/api/records';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { titleTrim } from '@/lib/text';
import { linesOf } from '@/ui/react/useHasLargeText';
import { useLook, type Look } from '@/ui/theme/look';
import { withUserFromCache } from './fromCache';

/**
 * The first name that isn't empty is used. `||` passes over an empty profile name, which `??`
 * would keep.
 */
export const authorNameOf = (user: MemberRecord) =>
  titleTrim(user.profile_name || user.member_rest?.fullname || user.name);

interface Props extends Look {
  user?: MemberRecord;
  lightText?: boolean;
}

const gap = { marginTop: 4 };

/** The name of a course's author. */
export function WidgetItemCourseUser({ user, lightText, ...look }: Props) {
  const { global, colors } = useLook(look);
  if (!user) return null;
  return (
    <RichHtmlText
      numberOfLines={lightText ? 1 : linesOf(1)}
      richText={authorNameOf(user)}
      colors={colors}
      style={[lightText ? global.widgetItemDesc : global.widgetItemDescFat, gap]}
    />
  );
}

export const WidgetItemCourseUserConnected = withUserFromCache(WidgetItemCourseUser);
