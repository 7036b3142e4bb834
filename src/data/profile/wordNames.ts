/**
 * Names of children and pets that are everyday words, too, as `fold` writes them: "Will need dialysis" is about nobody
 * called Will.
 */
export const WORD_NAMES: ReadonlySet<string> = new Set(
  `
  abril alma amber amparo angel angeles angustias april august autumn azucar azul bear bella bill blanca blue buddy
  canela caramelo celeste chance chase chocolate christian cocoa coco consuelo cookie cruz crystal daisy dawn dolores
  domingo estrella faith fresa galleta ginger grace grant hazel heather holly honey hope hunter iris ivy jasmine joy julio
  kiwi leon lily lucky luz mango mar mark max may mercedes miel milagros negra negro nieves nube nuez olive oreo
  patch paz peanut penny pepper perla pilar poppy prince princess ray remedios reyes rob rocio rosa rose ruby salud
  sandy scarlet segundo shadow sky socorro sol soledad star storm sugar summer sunny tiger tigre trinidad violet violeta
  victoria vida will
  `
    .trim()
    .split(/\s+/),
);

/** Of these even a capital doesn't tell: "Stroke 3 May", "Toujeo Max". */
export const DATES_AND_SIZES: ReadonlySet<string> = new Set(
  'abril april august domingo julio max may sol'.split(' '),
);
