import { AuthModal } from '@/auth/guest/AuthModal';
import { GuestAuthWrapper } from '@/auth/guest/GuestAuthWrapper';
import { MiniController } from '@/content/audio/MiniController';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { ResizingWebView } from '@/content/webView/ResizingWebView';
import { getLearndashLabels } from '@/learn/labels';
import { findLocalAsset } from '@/learn/offline/downloads/localAssets';
import { useImageCollectionModal } from '@/media/viewer/context';
import AdvancedSearchModal from '@/members/search/AdvancedSearchModal';
import { AccessWrapper, getAccess } from '@/navigation';
import { SignupProductsPicker } from '@/purchases/registration/SignupProductsPicker';
import { getUserOnlineStatus } from '@/messages/presence/selectors';
import { installFeatureParts } from '@/ui/featureParts';

/** What features own and shared screens show. */
installFeatureParts({
  AccessWrapper,
  AdvancedSearchModal,
  AuthModal,
  findLocalAsset,
  getAccess,
  getUserOnlineStatus,
  getLearndashLabels,
  GuestAuthWrapper,
  MiniController,
  ResizingWebView,
  RichHtmlText,
  SignupProductsPicker,
  useImageCollectionModal,
});
