import { fold } from '#/core/text';
import { SALARY_WORDS } from '#/data/money/merchants';
import { A_WEEKDAY } from '#/rules/agenda/dayReading';
import { phrase } from '#/rules/agenda/phrases';

/** But not "no me dio cambio". */
const ME = '(?<!(?<![a-z])no )(?:me|nos)';
/** A number, as in "got £40 back". */
const SOME = '\\S*\\d\\S*(?: (?:€|quid|bucks|euros|dollars|pounds))?';
/** The day of a shift. */
const DAY = `(?:(?:d?el )?${A_WEEKDAY}(?: night)?|last night|yesterday|today|tonight|ayer|hoy|anoche)`;

/** What somebody's pay is called. */
export const PAY = phrase(
  [
    ...SALARY_WORDS,
    'quincena|aguinaldo|paga extra|bonus|finiquito|beca|paycheck|wages',
    'payday(?! [a-z])|(?:shift|overtime|sick|maternity) pay',
  ].join('|'),
);

/** Money that comes in is no expense. */
const INCOME = phrase(
  [
    PAY.source,
    'reembolso|devolucion|ingresos?(?= \\d)',
    // "Tips $34 tonight", "fri tips 98", "$34 tips", but not "tips for the waiter $10"
    `(?<=^\\s*)(?:(?:(?:${DAY}|cash) )*(?:tips|propinas)(?= (?:(?:were|fueron|${DAY}) )?\\S*\\d)|${SOME} (?:de )?(?:tips|propinas))(?!.* (?:for|to|para|al?) )`,
    '(?:borrowed|(?:pedi|he pedido) prestad[oa]s?)(?= \\S*\\d)',
    'income|(?:loan|grant|money|payment|pay|deposit|rent) came (?:in|through)|in tips|cashback|(?<!(?<![a-z])(?:get|ask for|claim) (?:a )?)refund(?:ed)?',
    '(?:bizum|transferencia|transfer|zelle|venmo|nequi|yape) (?:de|from)(?! [\\d€$£])',
    // What others have done.
    `(?:paid|gave|sent|lent|transferred|(?:venmo|zelle|paypal)['’]?e?d) (?:me|us)`,
    `${ME} (?:ha|han) (?:pagado|devuelto|dado|ingresado|depositado|enviado|mandado|transferido|regalado|prestado|reembolsado)`,
    `${ME} (?:pag|devolvi|di|ingres|deposit|envi|mand|transfiri|regal|prest|reembols)(?:o|eron|ieron|aron)`,
    `${ME} (?:mandan?|devuelven?|prestan?|envian?|pagan?|ingresan?|depositan?|transfieren?|dan?)(?=\\s\\S*\\d)|que ${ME} (?:mand|devuelv|prest|envi|pag|pas|ingres|deposit|transfier|d)(?:a|e|an|en)`,
    // What goes back to the shop.
    'devolv(?:i|io|imos) (?:el|la|los|las|un|una|unos|unas|mis?)(?= )|(?:he|hemos) devuelto (?:el|la|los|las|un|una|unos|unas|mis?)(?= )|returned (?:the|my|an?|some)(?= )',
    // "Recibí 600", "me cayó el pago", but not "me llegó el recibo"
    `(?:recib(?:i|ido|imos)|${ME} (?:(?:ha|han) (?:entrado|llegado|pasado|caido)|(?:entr|lleg|pas|cay)(?:o|aron|eron)))(?= (?:\\S*\\d|(?:(?:el|la|una?) )?(?:pago|anticipo|deposito|transferencia|pension)))`,
    '(?:got|received) (?:the |my )?(?:child support|alimony)',
    // Whoever knows an invoice by its number has mostly sent it: "invoice 1042 paid 880".
    '(?<=^\\s*)(?:invoice|inv|factura) #?\\d+ (?:paid|pagada|cobrada)(?= .*\\d)',
    // Whoever is paid by these has worked for them.
    '(?:mr|mrs|ms|miss|client|customer|tenant|lodger|clienta?|cliente|inquilin[oa]|alumn[oa])\\.? (?:[^\\s\\d]+ )?(?:paid|pago|ha pagado)',
    '(?:from|del?) (?:(?:the|my|la) )?(?:client|customer|tenant|lodger|cliente|inquilin[oa])',
    // What one has done for it.
    '(?:han? )?ingresado|ingresaron|cobr(?:ar|e|o|amos|ado)|vend(?:i|io|imos|ido)|gan(?:e|amos|ado)',
    // "Trabajo de 9 a 14 a 50 euros", "worked 9 to 2 for 50 quid"
    '(?<!(?:el|mi|del|al|at|from|for|to|my|the) )(?:trabaj(?:o|ado|e|amos)|turno|guardia|work(?:ed)?|shift)(?: [a-z]+){0,4} \\d{1,2}(?::\\d\\d)?h? ?(?:a|to|till?|until|hasta|-|–) ?(?:las )?\\d{1,2}(?::\\d\\d)?h?,?(?: (?:a|por|at|for))? \\S*\\d\\S*',
    "sold|earned|made(?= [€$£]\\d)|won(?!['’])|(?:been|got|get) paid",
    `got (?:my |the )?${SOME} (?:for|from|back)|got (?:\\S+ )?back from`,
  ].join('|'),
);
/** "Pensión 450 € a Marta", "pensión de alimentos": this one is paid. */
const PENSION_PAID =
  /\bpension (?:de alimentos|alimenticia|compensatoria|para (?:el|la|los|las) (?:nin|hij|peque)\w+)|\bpension(?: de \w+)?(?: [^a-z]*(?:euros?|pesos?)?)? a (?:la )?(?!mi cuenta)[a-z]+/;
/** "Me han cobrado 35 €" is the reverse. */
const CHARGED = phrase(
  `${ME} (?:(?:ha|han) cobrado|cobr(?:o|aron|an))|(?:was|were|got|been) charged|charged (?:me|us)`,
);

/** Whether a sentence tells of money that came in: "me pagaron 1200", "sold the sofa for 80". */
export function isMoneyIn(sentence: string): boolean {
  const words = fold(sentence);
  return INCOME.test(words.replace(PENSION_PAID, ' ')) && !CHARGED.test(words);
}
