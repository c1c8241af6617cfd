/** What all blocks of the Verdino plug-in are made of. */
import { address } from './address.ts';
import { block } from './blocks.ts';

/** The app's colours and fonts, as the plug-in sends them with every block. */
export const appStyles = {
  heading_text_color: '#1d2b20',
  body_text_color: '#2a352c',
  meta_text_color: '#66715f',
  accent_color: '#2f7d4f',
  border_color: '#dfe5da',
  bg_color: '#ffffff',
  alternate_bg_color: '#f3f6ef',
  description_text_color: '#55634f',
  nav_bar_bg_color: '#2f7d4f',
  nav_bar_text_color: '#ffffff',
  nav_bar_link_color: '#ffffff',
  tab_bar_bg_color: '#ffffff',
  tab_bar_icon_color: '#7a8578',
  tab_bar_icon_active_color: '#2f7d4f',
  primary_button_bg_color: '#2f7d4f',
  primary_button_text_color: '#ffffff',
  secondary_button_bg_color: '#e6efe3',
  secondary_button_text_color: '#2f7d4f',
  app_heading: { family: 'Fira Sans' },
  body_text: { family: 'Default' },
  nav_bar_title: { family: 'Fira Sans' },
};

/** A block with the settings that the editor starts with, as in `verdinoBlock('post-cards', { title, block_data })`. */
export const verdinoBlock = (name: string, data: object) =>
  block(`verdino/${name}`, { data: { per_page: '', hide_title: false, styles: appStyles, ...data } });

export const restEndpoint = (postType: string) => `${address}/wp-json/wp/v2/${postType}`;

/** The access record of an item that is for paying members. `button` says where its dialog leads. */
export const locked = (button: object = { button_action: 'iap_products' }) => ({
  can_access: false,
  restrict_message: {
    content: {
      title: 'For friends of the garden',
      content: 'This one is for those who help to pay for seeds and water.',
      button_text: 'Tell me more',
      ...button,
    },
  },
});
