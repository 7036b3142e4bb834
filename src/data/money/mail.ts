import { listed } from '#/core/text';

/** Who writes of purchases and payments. */
export const SENDERS = listed(
  `amazon, klarna, affirm, afterpay, clearpay, sezzle, zip.co, quadpay, paypal, booking.com, expedia,
  hotels.com, airbnb, aplazo, addi, scalapay, aplazame, oney, mercadolibre, mercadopago, aliexpress, shein,
  uber.com, doordash, instacart, walmart.com, target.com, apple.com, ebay, etsy, stripe.com, square, venmo`,
);

/** How they call it. */
export const SUBJECTS = listed(
  `receipt, recibo, order confirmation, confirmacion de pedido, your order, pedido, payment received,
  pago recibido, payment confirmation, pago confirmado, invoice, factura, purchase, compra, has comprado,
  your purchase, order placed, refund, reembolso, installment, cuota, pay in 4, a plazos,
  booking confirmation, reserva confirmada`,
);

/** Services that pay a purchase and are paid back in instalments. */
export const LENDERS = listed(
  `klarna, affirm, afterpay, clearpay, sezzle, zip, quadpay, splitit, aplazame, oney, scalapay, kueski,
  aplazo, addi, sistecredito, mercado credito, nelo, perpay`,
);

/** These only pay, unless the e-mail says that they lend. */
export const SOMETIMES_LENDERS = listed('paypal, amazon, mercado pago, mercadopago, apple');
export const LENDING_WORDS = listed(
  `pay in 4, pay in 3, pay later, pay monthly, a plazos, paga en 3, paga en 3 plazos, en 3 plazos,
  en 4 plazos, en cuotas, installments, instalments`,
);

/** What an e-mail is about, where nobody has said: the first that fits. */
export const KINDS = [
  ['refund', listed('refund, refunded, reembolso, reembolsado, devolucion, devuelto')],
  [
    'installment',
    listed(
      `upcoming payment, payment due, is due, due soon, proxima cuota, proximo pago, vence, vencimiento,
      recordatorio de pago, payment reminder, cuota pendiente`,
    ),
  ],
  [
    'payment',
    listed(
      `payment received, payment confirmation, pago recibido, pago confirmado, gracias por tu pago,
      we received your payment`,
    ),
  ],
] as const;
