import { mimeType } from '@/api';

/** The site sends a list with gaps as a record. Extensions without a known type are skipped. */
export const getFilesMimeTypes = (
  extensions: readonly string[] | Record<string, string> | null | undefined,
): string[] => Object.values(extensions ?? {}).flatMap((extension) => mimeType(extension) || []);

export const convertBytesToMB = (bytes: number, precision = 4) =>
  Number((bytes / 1024 ** 2).toFixed(Math.max(0, precision)));
