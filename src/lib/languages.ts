export const rtlLangCodes = 'ae ar arc bcc bqi ckb dv fa glk he ku mzn nqo pnb ps sd ug ur yi'.split(' ');

/** Whether a language such as "ar_SA" is written from right to left. */
export const isLanguageRTL = (language = ''): boolean => rtlLangCodes.includes(language.split('_')[0]!);
