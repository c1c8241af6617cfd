/** The community's address in its records; replies carry the address that the site was reached at in its place. */
export const address = 'https://community.orvane.example';
