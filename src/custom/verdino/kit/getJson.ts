import { http } from '@/kit';

/** A plain GET, without the member's token. A body that is no JSON comes as a text, so check what it gives. */
export const getJson = async <Body = unknown>(url: string): Promise<Body> => (await http.get<Body>(url)).data;
