/** A page reaches only its own site's cookies, and of those not the ones that are kept from scripts. */
export async function clearCookies(): Promise<void> {
  for (const cookie of document.cookie.split('; ')) {
    const [name] = cookie.split('=');
    document.cookie = `${name}=; path=/; max-age=0`;
  }
}
