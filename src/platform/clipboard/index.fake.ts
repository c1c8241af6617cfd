let copiedText = '';

export const copyText = async (text: string) => {
  copiedText = text;
};
export const readCopiedText = async () => copiedText;
