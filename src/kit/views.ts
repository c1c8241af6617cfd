/** The larger views that the app lends. Import them only from files that load when they are first shown. */
export { HtmlRenderer } from '@/content/html/HtmlRenderer';
export { youtubePage } from '@/content/players/pages/youtube';
export { usePlaysAlone } from '@/content/players/useActivePlayer';
export { Video, type VideoHandle } from '@/platform/video';
export { WebView, type WebViewProps } from '@/platform/webView';
export { Portal } from '@/ui/modals/portal';
export { FadingLayer } from '@/ui/overlays/FadingLayer';
export { ProgressRing } from '@/ui/playback/ProgressRing';
