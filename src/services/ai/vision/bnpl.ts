/*
 * Turns one photo of an instalment schedule into a payment plan, or null. The prompt fixes the
 * field names and today's date, `lookAt` puts it to the model together with the photo, and the
 * parsed answer goes through the validator. The validator tolerates other field names, cleans each
 * value and leaves it to `bnplPlan` to decide whether the pieces make a plan. No state is kept
 * between calls.
 */
import { type DayKey, dayKey } from '#/core/days';
import { listOr, readList, readText, textOr } from '#/core/read';
import { pick } from '#/i18n/pick';
import { readPositive } from '#/rules/money/amount';
import { type BNPLPlan, bnplPlan, PROVIDER_LABELS, providerOf } from '#/rules/money/bills/bnpl';
import { jsonPrompt, oneOfKeys } from '../jsonPrompt';
import { writtenDay } from '../writtenDay';
import { lookAt, type Photo } from './look';

/**
 * The day is a parameter because relative dates in the image are resolved from it. The keys asked
 * for here are the ones the validator tries first, so renaming one means changing both. "otros" is
 * added to the provider keys so that the model has an answer when no known provider fits.
 */
export const BNPL_PROMPT = (today: DayKey): string =>
  jsonPrompt({
    task: pick(
      'Eres experto en leer planes de pago a plazos (Klarna, Affirm, Afterpay, Sezzle, Zip, PayPal en 4 pagos, Splitit, Perpay). Recibes UNA captura o foto del calendario de pagos de una compra.',
      'You are an expert at reading buy-now-pay-later plans (Klarna, Affirm, Afterpay, Sezzle, Zip, PayPal Pay in 4, Splitit, Perpay). You receive ONE screenshot or photo of the payment schedule of a purchase.',
    ),
    answer: {
      acreedor: pick(
        'la tienda donde se compró, 4 palabras como mucho, o null; nunca el servicio que aplaza el pago, salvo que no se vea ninguna tienda',
        'the store of the purchase, at most 4 words, or null; never the service that defers the payment unless no store can be seen',
      ),
      proveedor: oneOfKeys([...Object.keys(PROVIDER_LABELS), 'otros']),
      totalAdeudado: pick('número: el total del plan, o null', 'number: the total of the plan, or null'),
      moneda: pick(
        'el símbolo o código si se ve ("$", "USD", "€", "RD$"), o null',
        'the symbol or code when visible ("$", "USD", "€", "RD$"), or null',
      ),
      cuotas: [{ fechaISO: '"YYYY-MM-DD"', monto: pick('número: su importe', 'number: its amount') }],
    },
    rules: [
      pick(
        `HOY es ${today}. Las fechas relativas ("en dos semanas", "5 jul") se resuelven desde hoy, y una cuota pendiente nunca cae en un año pasado.`,
        `TODAY is ${today}. Relative dates ("in two weeks", "Jul 5") are resolved from today, and an instalment to come never falls in a past year.`,
      ),
      pick(
        'Cada cuota del calendario con su fecha y su importe: un plan de 4 pagos tiene 4; uno mensual, de 3 a 36.',
        'Every instalment of the schedule with its date and amount: a plan of 4 payments has 4, a monthly one from 3 to 36.',
      ),
      pick(
        'Importes con punto decimal y sin símbolo de moneda.',
        'Amounts with a decimal point and no currency symbol.',
      ),
      pick(
        'Si la imagen no es un plan de pagos o no se lee el calendario, `cuotas` va vacío y lo demás a null, con `proveedor` "otros".',
        'When the image is no payment plan or its schedule can’t be read, `cuotas` is empty and everything else null, with `proveedor` "otros".',
      ),
    ],
  });

/** The plan in an answer, whichever of the usual names its fields have. */
export function validateBNPLPlan(answer: Record<string, unknown>): BNPLPlan | null {
  // Four possible names for the same schedule. They are alternatives and are never merged: the
  // first one holding any entry wins, so an empty `cuotas` beside a filled `payments` yields the
  // entries of `payments`.
  const { cuotas, installments, payments, schedule } = answer;
  // Read before the plan is built because it also serves as the fallback for the provider: the
  // prompt lets the paying service stand here when no store can be seen. `||` lets an empty text
  // pass on to the next name, while the total below uses `??`, so a 0 there is kept and `total`
  // isn't consulted.
  const acreedor = textOr(answer.acreedor || answer.merchant || answer.store);
  return bnplPlan({
    acreedor,
    proveedor: providerOf(textOr(answer.proveedor || answer.provider, acreedor)),
    totalAdeudado: readPositive(answer.totalAdeudado ?? answer.total),
    moneda: readText(answer.moneda || answer.currency) ?? '',
    cuotas: readList(
      [cuotas, installments, payments, schedule].find((list) => listOr(list).length > 0),
      (item) => {
        // An instalment without a readable day is given up, since it has no place in a schedule.
        // Its amount isn't tested here.
        const day = writtenDay(item.fechaISO || item.date || item.dueDate);
        return day ? { fechaISO: day, monto: readPositive(item.monto ?? item.amount) } : null;
      },
    ),
  });
}

/** The plan in a photo of its schedule; null where it can't be read. */
export const extractBNPLPlan = (photo: Photo): Promise<BNPLPlan | null> =>
  lookAt(photo, {
    prompt: BNPL_PROMPT(dayKey()),
    maxTokens: 4096,
    json: true,
    thinkingBudget: 0,
    read: validateBNPLPlan,
  });
