import type { Upload } from './index';

/** As browsers do it: a quote would end the name. */
const inQuotes = (name: string) => name.replace(/["\r\n]/g, encodeURIComponent);

/**
 * React Native would percent-encode the file's name, which sites don't decode: "Prüfung 1.pdf" would arrive as
 * "Pr%C3%BCfung%201.pdf". So the name goes in behind the field's, which is sent as it is.
 */
export async function appendFile(form: FormData, field: string, { uri, name, type }: Upload): Promise<void> {
  form.append(`${field}"; filename="${inQuotes(name)}`, { uri, type } as unknown as Blob);
}
