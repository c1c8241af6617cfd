import { AuthModal } from '@/auth/guest/AuthModal';
import { GuestAuthWrapper } from '@/auth/guest/GuestAuthWrapper';
import { installFeatureParts } from '@/ui/featureParts';

/** What features own and shared screens show. */
installFeatureParts({ AuthModal, GuestAuthWrapper });
