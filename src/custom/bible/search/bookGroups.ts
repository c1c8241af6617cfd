/** The Bible is searched in five parts. Each has its books in the order of the results, and in that of the request. */
export const bookGroups = [
  { shown: 'GEN EXO LEV NUM DEU JOS JDG RUT', asked: 'DEU EXO GEN JDG JOS LEV NUM RUT' },
  {
    shown: '1SA 2SA 1KI 2KI 1CH 2CH EZR NEH EST JOB PSA PRO',
    asked: '1CH 1KI 1SA 2CH 2KI 2SA EZR EST JOB NEH PRO PSA',
  },
  {
    shown: 'ECC SNG ISA JER LAM EZK DAN HOS JOL AMO OBA JON MIC NAM HAB ZEP',
    asked: 'AMO DAN ECC EZK HAB HOS ISA JER JOL JON LAM MIC NAM OBA SNG ZEP',
  },
  {
    shown: 'HAG ZEC MAL MAT MRK LUK JHN ACT ROM 1CO 2CO GAL EPH PHP COL 1TH 2TH 1TI 2TI TIT',
    asked: '1CO 1TH 1TI 2CO 2TH 2TI ACT COL EPH GAL HAG JHN LUK MAL MAT MRK PHP ROM TIT ZEC',
  },
  { shown: 'PHM HEB JAS 1PE 2PE 1JN 2JN 3JN JUD REV', asked: '1JN 1PE 2JN 2PE 3JN HEB JAS JUD PHM REV' },
];
