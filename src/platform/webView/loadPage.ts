/** What a frame shows: a page's HTML under its address, or the address itself. */
export type Page = { url: string; html?: string; status?: number; isDownload?: boolean };

const isHtml = (response: Response) => response.headers.get('content-type')?.includes('html') ?? false;

const isDownload = ({ headers }: Response) =>
  (headers.get('content-disposition') ?? '').startsWith('attachment') ||
  !/^(text|image|audio|video)\/|pdf|json|xml|^$/.test(headers.get('content-type') ?? '');

/**
 * Fetches a page for the app, which can then put its scripts in, as phones do. A site that doesn't let other sites
 * read it shows its page all the same, without them. Fails when the site can't be reached.
 */
export async function loadPage(url: string, headers?: Record<string, string>): Promise<Page> {
  try {
    const response = await fetch(url, { headers });
    const { status } = response;
    if (isDownload(response)) return { url: response.url, status, isDownload: true };
    return isHtml(response) ? { url: response.url, status, html: await response.text() } : { url, status };
  } catch {
    await fetch(url, { mode: 'no-cors' });
    return { url };
  }
}
