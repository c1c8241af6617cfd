/** The community's address in its records; replies carry the address that the site was reached at in its place. */
export const address = 'https://community.orvane.example';
/** As plug-ins write it that leave the scheme to the page around it. */
export const bareAddress = address.replace('https:', '');

export const reachedAt = (host: string | undefined, json: string) =>
  json.replaceAll(address, `http://${host}`).replaceAll(bareAddress, `//${host}`);
