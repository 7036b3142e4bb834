/** One item of a plan: an amount that is fixed, one for each guest, or its share of a given total. */
export type EventTemplateItem = {
  key: string;
  es: string;
  en: string;
  fixed?: number;
  perGuest?: number;
  share?: number;
};

const item = (
  key: string,
  es: string,
  en: string,
  fixed = 0,
  perGuest = 0,
  share = 0,
): EventTemplateItem => ({
  key,
  es,
  en,
  fixed,
  perGuest,
  share,
});

/** What an event usually costs; proposed where no AI answers. The amounts are taken in the event's currency. */
export const EVENT_TEMPLATES = {
  wedding: [
    item('venue', 'Local / salón', 'Venue / hall', 3000),
    item('catering', 'Catering / comida', 'Catering / food', 0, 70),
    item('drinks', 'Bebidas y barra', 'Drinks & bar', 0, 25),
    item('music', 'Música / DJ', 'Music / DJ', 1200),
    item('decor', 'Decoración y flores', 'Decor & flowers', 800, 3),
    item('photography', 'Fotografía y video', 'Photography & video', 1800),
    item('attire', 'Vestido y traje', 'Dress & suit', 1500),
    item('invitations', 'Invitaciones', 'Invitations', 150, 2),
    item('cake', 'Pastel', 'Cake', 400),
  ],
  party: [
    item('venue', 'Lugar / alquiler', 'Venue / rental', 500),
    item('food', 'Comida', 'Food', 0, 20),
    item('drinks', 'Bebidas', 'Drinks', 0, 12),
    item('music', 'Música / DJ', 'Music / DJ', 400),
    item('decor', 'Decoración', 'Decorations', 150, 2),
    item('cake', 'Pastel', 'Cake', 80),
    item('rentals', 'Sillas y mesas', 'Chairs & tables', 0, 5),
  ],
  trip: [
    item('transport', 'Transporte / vuelos', 'Transport / flights', 0, 300),
    item('lodging', 'Alojamiento', 'Lodging', 0, 400),
    item('food', 'Comida', 'Food', 0, 200),
    item('activities', 'Actividades y tours', 'Activities & tours', 0, 150),
    item('insurance', 'Seguro de viaje', 'Travel insurance', 0, 40),
  ],
  move: [
    item('movers', 'Empresa de mudanza', 'Moving company', 800),
    item('truck', 'Camión / furgoneta', 'Truck / van', 200),
    item('boxes', 'Cajas y embalaje', 'Boxes & packing', 120),
    item('deposit', 'Depósito / primer mes', 'Deposit / first month', 1000),
    item('cleaning', 'Limpieza', 'Cleaning', 150),
    item('utilities', 'Instalación de servicios', 'Utilities setup', 200),
  ],
  purchase: [
    item('item', 'Artículo principal', 'Main item', 1000, 0, 0.82),
    item('taxes', 'Impuestos', 'Taxes', 90, 0, 0.09),
    item('fees', 'Trámites y gastos', 'Fees & paperwork', 120, 0, 0.05),
    item('warranty', 'Garantía extendida', 'Extended warranty', 150, 0, 0.03),
    item('accessories', 'Accesorios', 'Accessories', 80, 0, 0.01),
  ],
  custom: [
    item('venue', 'Lugar', 'Venue', 400),
    item('food', 'Comida', 'Food', 0, 18),
    item('drinks', 'Bebidas', 'Drinks', 0, 8),
    item('supplies', 'Materiales', 'Supplies', 150, 2),
    item('misc', 'Varios / imprevistos', 'Misc / buffer', 100),
  ],
} satisfies Record<string, readonly EventTemplateItem[]>;

export const EVENT_ICONS = {
  wedding: 'heart-outline',
  trip: 'airplane-outline',
  party: 'gift-outline',
  move: 'cube-outline',
  purchase: 'bag-handle-outline',
  custom: 'star-outline',
} satisfies Record<keyof typeof EVENT_TEMPLATES, string>;
