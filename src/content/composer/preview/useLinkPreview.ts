import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { previewDataRequest, previewRemove } from '@/activity/preview/actions';
import type { LinkPreview } from '@/api/records';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useEditor } from '../../editor/inputRef';
import { storedCard, storedLink } from '../attachments/stored';
import type { ComposerProps, PreviewParams } from '../types';
import { findLink } from './findLink';

/** Links are looked for when typing has paused this long. */
const PAUSE = 1000;

function toParams(link_url?: string, record?: LinkPreview): PreviewParams {
  if (!link_url || !record) return {};
  if (record.wp_embed) return { link_url, link_embed: 1 };
  const { images, title: link_title, description: link_description } = record;
  return { link_image: images?.[0] ?? false, link_title, link_description, link_url, link_embed: 0 };
}

/** The preview of the first link in the text. It stays when the link is deleted, until its card is closed. */
export function useLinkPreview(props: ComposerProps) {
  const { previewEnabled, previewComponent = 'activity', recorded } = props;
  const dispatch = useDispatch();
  const editor = useEditor(props.textInputRef);
  const siteUrl = useAppSelector(({ config }) => config.server_url);
  const begun = storedLink(props);
  const [previewUrl, setPreviewUrl] = useState(begun);
  const [lastBegun, setLastBegun] = useState(begun);
  if (lastBegun !== begun) {
    setLastBegun(begun);
    setPreviewUrl(begun);
  }
  const stored = useAppSelector(({ preview }) => (previewUrl ? preview.previewResult.get(previewUrl) : undefined));
  // Another composer that closes above this one empties the store.
  const [taken, setTaken] = useState<{ url?: string; record?: LinkPreview }>({});
  if (stored && stored !== taken.record) setTaken({ url: previewUrl, record: stored });
  // An edit leaves the card as it is, also where its page has changed or can't be read any more.
  const card = recorded && previewUrl && previewUrl === storedLink(recorded) ? storedCard(recorded) : undefined;
  const answered = stored ?? (previewUrl === taken.url ? taken.record : undefined);
  // Only the site's answer has the film of an embed.
  const previewRecord = card?.wp_embed ? (answered ?? card) : (card ?? answered);
  const isLoading = useAppSelector(({ preview }) => previewUrl !== undefined && preview.previewLoading.has(previewUrl));

  /** What was typed since links were last looked for. */
  const typed = useRef<string>(undefined);
  const getPreviewUrl = () => (typed.current && findLink(typed.current, siteUrl)) || previewUrl;
  const detect = useEffectEvent(() => {
    setPreviewUrl(getPreviewUrl());
    typed.current = undefined;
  });
  useEffect(() => {
    if (!previewEnabled || !editor) return undefined;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stopListening = editor.on('html-change', ({ html }) => {
      typed.current = html;
      clearTimeout(timer);
      timer = setTimeout(() => detect(), PAUSE);
    });
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, [editor, previewEnabled]);

  useEffect(() => {
    if (previewUrl) dispatch(previewDataRequest(previewUrl, previewComponent));
  }, [dispatch, previewUrl, previewComponent]);

  const remove = () => {
    setPreviewUrl(undefined);
    if (previewUrl) dispatch(previewRemove(previewUrl));
  };
  const params = toParams(previewUrl, card ?? previewRecord);
  return { previewUrl, getPreviewUrl, previewRecord, isLoading, params, remove };
}
