/*
 * Prepares the member's data once for three card styles and passes it with the views to
 * `CardsBlock`. Without a member it draws nothing.
 */
import { CardsBlock } from '../kit/CardsBlock';
import { useOpenLink } from '../kit/links';
import { numberOr } from '../kit/utils';
import type { BlockProps } from '../types';
import { ProfileChecklistView } from './ProfileChecklistView';
import { ProfileCompletionView } from './ProfileCompletionView';
import { ProfileGreetingView } from './ProfileGreetingView';
import type { ProfileCardData } from './types';

const views = { style1: ProfileGreetingView, style2: ProfileCompletionView, style3: ProfileChecklistView };

const PROFILE_VIEW = '/tqapp/profile/view/';

/** Addresses the member whom the site has put into the block. */
export function ProfileCardBlock({ block: { data }, website = '' }: BlockProps<ProfileCardData>) {
  const openLink = useOpenLink();
  const member = data.block_data;
  if (!member) return null;
  const inputs = {
    member,
    data,
    completion: numberOr(member.user_profile_progress?.completion_percentage, 0),
    fullName: [member.first_name, member.last_name].filter(Boolean).join(' '),
    // Both openers put a path after `website`, which therefore must not end in a slash.
    openProfile: () => openLink(website + PROFILE_VIEW),
    // An empty `url_fragment` also leads to the profile, and one that is set must bring its own
    // leading slash.
    openFragment: () => openLink(website + (data.url_fragment || PROFILE_VIEW)),
  };
  return <CardsBlock data={data} views={views} inputs={inputs} seeAll={{ category: data.selected_category }} />;
}
