/*
 * Picks a way of drawing one profile answer from its field type: plain text, HTML, or a link.
 * Small helpers built inside the component close over the same text, styles and press handlers,
 * and the switch at the end chooses among them. Web addresses and links inside HTML go through
 * attemptDeepLink, while phone numbers and mail addresses are handed to the system by scheme.
 */
import { Text } from 'react-native';
import type { ProfileField } from '@/api/records';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { blockquoteTagRenderer, imgRenderer } from '@/content/html/renderers';
import { isEmailValid } from '@/lib/patterns';
import { encodeEnt } from '@/lib/text';
import type { useDeeplinkClickHandler } from '@/navigation';
import { alert } from '@/platform/alert';
import { canOpenUrl, openUrl } from '@/platform/links';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { useLook, type Look } from '@/ui/theme/look';
import { asText, optionsOf } from '../records';

export type AttemptDeepLink = ReturnType<typeof useDeeplinkClickHandler>['attemptDeepLink'];

interface Props extends Look, Pick<ProfileField, 'data' | 'type' | 'options'> {
  attemptDeepLink: AttemptDeepLink;
}

/**
 * Clears the paragraph spacing, so that a one-line HTML answer takes no more height than a plain
 * one.
 */
const tight = { p: { marginTop: 0, marginBottom: 0, paddingTop: 0, paddingBottom: 0 } };

/** A member's answer, drawn as its field's type asks. */
export function ProfileItemValue(props: Props) {
  const { data, type, attemptDeepLink } = props;
  const { t, global, colors } = useLook(props);
  const { raw, unserialized } = data?.value ?? {};
  const rendered = asText(data?.value?.rendered);
  const text = asText(raw);
  // attemptDeepLink takes its flag first and returns the press handler, so the call here opens
  // nothing yet.
  const renderersProps = { a: { onPress: attemptDeepLink(false) }, blockquote: { color: colors.textColor } };

  const plain = (words = '') => <Text style={global.xProfileItemValue}>{encodeEnt(words)}</Text>;
  const html = (source?: string) => (
    <HtmlRenderer
      source={{ html: source }}
      baseStyle={global.xProfileItemValue}
      tagsStyles={{ ...tight, a: global.xProfileItemLink }}
      renderersProps={renderersProps}
    />
  );
  const link = (onPress: () => unknown) => (
    <DebouncedTouchable accessibilityRole="link" hitSlop={12} onPress={onPress}>
      <Text style={global.xProfileItemLink}>{text}</Text>
    </DebouncedTouchable>
  );
  const systemLink = (scheme: string) =>
    link(() =>
      openUrl(scheme + text).catch(async () => {
        // A tablet may have nothing to phone with. An iPhone also fails where somebody cancels its own question.
        if (!(await canOpenUrl(scheme + text).catch(() => false))) alert(t('profile:invalidLink'));
      }),
    );

  switch (type) {
    case 'checkbox':
    case 'radio':
    case 'multiselectbox':
      // ['Vegetables', 'Herbs'] becomes "Vegetables, Herbs". An empty list, or a value that is no
      // list, falls back to the raw text.
      return plain(Array.isArray(unserialized) && unserialized.length ? unserialized.join(', ') : text);
    case 'gender':
      // The stored value is matched strictly against the options to find its name. Without a match
      // the name is undefined, and plain() then draws an empty text.
      return plain(optionsOf(props).find(({ value }) => value === raw)?.name);
    case 'datebox':
      return raw ? html(rendered) : null;
    case 'url':
      return link(() => attemptDeepLink(false)(undefined, text));
    case 'telephone':
      return systemLink('tel:');
    case 'textarea':
      return typeof raw === 'string' ? (
        <HtmlRenderer
          allowedAllTags
          source={{ html: rendered }}
          baseStyle={global.xProfileItemTextArea}
          tagsStyles={{ p: { marginTop: 0, marginBottom: 8 }, a: global.xProfileItemLink }}
          renderers={{ blockquote: blockquoteTagRenderer, img: imgRenderer() }}
          renderersProps={renderersProps}
        />
      ) : null;
    default:
      // Only a textbox is tested for a mail address. Other answers prefer the rendered HTML and
      // fall back to the raw text where that is empty.
      return type === 'textbox' && isEmailValid(text.trim()) ? systemLink('mailto:') : html(rendered || text);
  }
}
