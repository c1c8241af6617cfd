/*
 * Decides whether an item is open to the member, and shows a dialog in place of opening it if not.
 * A tap goes through `handlePress` to `handleRestrictedItem`, which either follows the item's link
 * or fills the dialog's state and makes it visible. The dialog's button then follows the link that
 * the site's message asks for and closes it. `withRestrictedAccess` wraps the hook for views that
 * take the handler as a prop.
 */
import { useState, type ComponentProps, type ComponentType } from 'react';
import { withNavigation } from '@/kit';
import { library } from '../library';
import type { AppStyleSet, Restrictable, RestrictMessage } from '../types';
import { AccessDeniedModal, type DialogContent } from './AccessDeniedModal';
import { openInApp, useLinkHandler, type LinkHandler } from './links';

/**
 * Just an explicit `false` restricts: an item without `tq_access` counts as free.
 */
export const isRestricted = (item?: Restrictable) => item?.tq_access?.can_access === false;

export const withoutRestricted = <Item extends Restrictable>(items: Item[]) =>
  items.filter((item) => !isRestricted(item));

/**
 * The page that the dialog's button leads to, such as `/tqapp/page/12` on the website for the
 * action `app_page` with id 12. An unknown or missing action gives `undefined`, and the button
 * then merely closes the dialog.
 */
function linkOf({ button_action, app_page_id, iap_product_id }: RestrictMessage, website: string) {
  if (button_action === 'app_page') return `${website}/tqapp/page/${app_page_id}`;
  if (button_action === 'iap_product') return `${website}/tqapp/products/${iap_product_id}`;
  return button_action === 'iap_products' ? `${website}/tqapp/screen/iap_products/` : undefined;
}

/** Opens a free item's `link`, and for a restricted one shows what the site has to say. */
export function handleRestrictedItem(
  item: Restrictable & { link?: string },
  website: string,
  attemptDeepLink: LinkHandler,
  showDialog: (title: string, message: string, buttons: DialogContent['buttons']) => void,
  setVisible: (isVisible: boolean) => void,
) {
  if (!isRestricted(item)) return openInApp(attemptDeepLink, item.link);
  // The message may be missing at any level, and each empty text below gets its own default.
  const content = item.tq_access?.restrict_message?.content ?? {};
  const onPress = () => {
    openInApp(attemptDeepLink, linkOf(content, website));
    setVisible(false);
  };
  showDialog(content.title || 'Access Denied', content.content || 'You do not have access to this content.', [
    { text: content.button_text || 'OK', onPress },
  ]);
}

/** The view draws `dialog` once, and hands its items' taps to one of the two functions. */
export function useRestrictedAccess(
  styles?: AppStyleSet,
  website?: string,
  look?: Pick<ComponentProps<typeof AccessDeniedModal>, 'hasNoFonts'>,
) {
  const attemptDeepLink = useLinkHandler();
  const [visible, setVisible] = useState(false);
  const [content, setContent] = useState<DialogContent>({ title: '', message: '', buttons: [] });

  // The content is set along with the visibility, so the dialog shows the words of the item tapped
  // last. Closing it leaves the content in place.
  const showDialog = (title: string, message: string, buttons: DialogContent['buttons']) => {
    setContent({ title, message, buttons });
    setVisible(true);
  };
  // `library.website` is read at the tap and not at the render, so a value set in between still
  // counts.
  const handlePress = (item: Restrictable & { link?: string }) =>
    handleRestrictedItem(item, website || library.website, attemptDeepLink, showDialog, setVisible);

  return {
    handlePress,
    /** For views that open free items themselves. */
    handleRestrictedAccess: (item: Restrictable) => {
      // A free item is ignored here, so `handlePress` never reaches its link and the view's own
      // opening isn't doubled.
      if (isRestricted(item)) handlePress(item);
    },
    dialog: (
      <AccessDeniedModal
        {...content}
        {...look}
        visible={visible}
        onClose={() => setVisible(false)}
        primaryButtonBgColor={styles?.primary_button_bg_color}
        primaryButtonTextColor={styles?.primary_button_text_color}
        headingTextColor={styles?.heading_text_color}
        bodyTextColor={styles?.body_text_color}
        accentColor={styles?.accent_color}
        titleFontFamily={styles?.app_heading?.family}
        messageFontFamily={styles?.body_text?.family}
      />
    ),
  };
}

export interface RestrictedAccessProps {
  handleRestrictedAccess: (item: Restrictable) => void;
}

/**
 * A block carries its styles in its data, and a screen gets them from the route's parameters.
 * `block` tells the two apart.
 */
interface BlockOrScreen {
  block?: { data: { styles?: AppStyleSet } };
  website?: string;
  route: { params?: { appStyle?: AppStyleSet; website?: string } };
}

/** Gives a block or a screen the dialog, `handleRestrictedAccess`, `navigation` and `route`. */
export const withRestrictedAccess = (View: ComponentType<any>) =>
  withNavigation(function WithRestrictedAccess(props: BlockOrScreen) {
    const { block, website, route } = props;
    const { dialog, handleRestrictedAccess } = useRestrictedAccess(
      block ? block.data.styles : route.params?.appStyle,
      website || route.params?.website,
    );
    // The handler comes after the spread, so it replaces a prop of the same name from outside.
    return (
      <>
        {dialog}
        <View {...props} handleRestrictedAccess={handleRestrictedAccess} />
      </>
    );
  });
