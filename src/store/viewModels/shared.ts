import type { AvatarUrls, Count, FeaturedMedia, MemberRecord, Rendered } from '@/api/records';
import { titleTrim } from '@/lib/text';

/** Opens a member's profile, on the named tab if there is one. */
export type OpenProfile = (
  tab: string | undefined,
  member: Partial<MemberRecord> | undefined,
  params?: object,
  skipCache?: boolean,
) => unknown;

export interface Icon {
  fontIconName: 'article';
  weight: number;
}

/** The site sends some counts as strings, and omits others. */
export const integer = (count: Count | null | undefined): number => Number.parseInt(String(count), 10) || 0;

export const titleOf = (title: Rendered | string | undefined): string =>
  titleTrim(typeof title === 'string' ? title : title?.rendered);

const workedOut = ['content', 'contentNative', 'hash', 'preview'];

/** Lets a filter of custom code write the fields that are only worked out when somebody reads them. */
export const writable = <ViewModel extends object>(viewModel: ViewModel): ViewModel => {
  for (const field of workedOut) {
    const usual = Object.getOwnPropertyDescriptor(viewModel, field);
    if (!usual?.get) continue;
    const written = { configurable: true, enumerable: true, writable: true };
    const set = (value: unknown) => void Object.defineProperty(viewModel, field, { ...written, value });
    Object.defineProperty(viewModel, field, { ...usual, set });
  }
  return viewModel;
};

interface Post {
  author_name?: string;
  featured_media?: unknown;
  _embedded?: {
    author?: (Partial<MemberRecord> & { avatar?: AvatarUrls })[];
    'wp:featuredmedia'?: FeaturedMedia[];
  };
}

/** The author's community name, or else the WordPress user's name. */
export const authorNameOf = ({ _embedded, author_name }: Post): string => {
  const author = _embedded?.author?.[0];
  const { fullname, display_name } = author?.member_rest ?? {};
  return titleTrim(fullname || display_name || author?.name || author_name);
};

export const authorAvatarOf = ({ _embedded }: Post): string | undefined => {
  const author = _embedded?.author?.[0];
  return author?.member_rest?.avatar_urls?.['96'] || author?.avatar?.full;
};

/** A picture that the current member may not see comes as an error record, without an address. */
export const pictureOf = ({ featured_media, _embedded }: Post): { uri: string } | undefined => {
  const uri = _embedded?.['wp:featuredmedia']?.[0]?.source_url;
  return featured_media && uri ? { uri } : undefined;
};

export const articleIcon: Icon = { fontIconName: 'article', weight: 300 };
