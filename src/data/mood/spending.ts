/** What people call the money that they could have kept, and the money that life costs or that they put by. */
const words = (text: string): ReadonlySet<string> => new Set(text.split(' '));

export const DISCRETIONARY = words(
  'ocio ropa entretenimiento entretenimento entertainment leisure fun clothing clothes moda fashion compras shopping delivery restaurantes restaurante restaurants dining comerfuera eatingout takeout cafe coffee bar bares salidas suscripciones subscriptions streaming hobbies hobby juegos games gaming belleza beauty regalos gifts gadgets antojos caprichos impulsos impulse',
);

export const OTHER_KNOWN = words(
  'comida hogar servicios transporte salud groceries supermercado mercado food home renta alquiler rent vivienda hipoteca mortgage utilities luz agua internet telefono phone transport transportation gasolina gas combustible fuel health medicina medical medicinas farmacia pharmacy seguro seguros insurance educacion education escuela school deuda deudas debt prestamo loan tarjeta impuestos taxes hijos kids ninos mascotas pets ahorro ahorros savings inversion investment inversiones',
);
