import type { ComponentType, ReactElement, ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import type { AppSettings } from '@/api/records';
import type { Translate } from '@/i18n';
import type { AppConfig } from '@/store/config';
import type { RootState } from '@/store/state';
import type { GlobalStyles, ThemeColors } from './theme';

interface GuestGate {
  /** What someone who isn't logged in gets in the children's place. */
  actionOnGuestLogin?: 'showAuthScreen' | 'showUserIconPressAuthScreen' | 'hide' | 'unhide' | 'handled' | 'showAlways';
  handledOnPressHandler?: () => unknown;
  children?: ReactNode;
}
export type GuestAuthWrapperProps = Omit<GuestGate, 'children'>;

/** What the site says of a member's access to one of its pages. */
interface AccessRecord {
  can_access?: boolean;
  [field: string]: unknown;
}

interface AccessGate {
  screenTitle?: string;
  pageType: string;
  accessObject?: AccessRecord;
  contentInset?: number;
}

/** The query parameters of an advanced search, and what its form was filled in with. */
export interface AdvancedSearch {
  advancedSearchParams?: object;
  advancedSearchValues?: object;
}

interface AdvancedSearchProps extends Pick<AdvancedSearch, 'advancedSearchValues'> {
  t: Translate;
  config: AppConfig;
  global: GlobalStyles;
  colors: ThemeColors;
  details?: unknown;
  searchTerm: string;
  setAdvancedSearchParams: (search: AdvancedSearch) => void;
  lightStyle: boolean;
  [input: string]: unknown;
}

interface RichText {
  richText?: string;
  numberOfLines?: number;
  style?: StyleProp<TextStyle>;
  colors?: ThemeColors;
}

interface ImageCollectionModal {
  setImageCollectionModalProps: (props: object) => void;
  open: () => void;
  close: () => void;
}

interface WebPageProps {
  source: { uri: string; headers?: Record<string, string> };
  autoHeight?: boolean;
  defaultHeight?: number;
  scrollEnabled?: boolean;
  nestedScrollEnabled?: boolean;
  fixAndroid?: boolean;
  /** Somebody pressed something to see it. */
  isOpenedByPress?: boolean;
  /** Shown while the page loads. */
  renderLoading?: () => ReactElement;
}

/** Parts that features own and shared screens show. */
export interface FeatureParts {
  GuestAuthWrapper: ComponentType<GuestGate>;
  AccessWrapper: ComponentType<AccessGate>;
  getAccess: (record: AccessRecord | undefined, settings: AppSettings, pageType: string) => AccessRecord;
  AdvancedSearchModal: ComponentType<AdvancedSearchProps>;
  MiniController: ComponentType;
  /** The login, in the app's own sheet. */
  AuthModal: ComponentType<{ modal: object; [input: string]: unknown }>;
  /** The viewer of photos and films that lies over the app. */
  useImageCollectionModal: () => ImageCollectionModal;
  /** A web page as high as its content, or as it is told. */
  ResizingWebView: ComponentType<WebPageProps>;
  /** The address on this phone of a copy that was downloaded for use without a network. */
  findLocalAsset: (url: string) => Promise<string | undefined>;
  getUserOnlineStatus: (state: RootState, userId: string | number) => boolean;
  /** A short text that may hold HTML. */
  RichHtmlText: ComponentType<RichText>;
  /** What is sold to new members, to choose from in the sign-up form. */
  SignupProductsPicker: ComponentType<{ setProductsCount: (count: number) => void; listProps?: object }>;
  /** What the site calls its courses, lessons and quizzes. */
  getLearndashLabels: (state: RootState) => Record<string, string>;
}

let installed: FeatureParts | undefined;

/** src/ui may not import features, so src/app passes their parts in before the first screen. */
export const installFeatureParts = (parts: FeatureParts) => {
  installed = parts;
};

export function getFeatureParts(): Readonly<FeatureParts> {
  if (!installed) throw new Error('A shared screen was drawn before src/app/featureParts had run.');
  return installed;
}

export function GuestAuthWrapper(props: GuestGate) {
  const parts = getFeatureParts();
  return <parts.GuestAuthWrapper {...props} />;
}
