/*
 * Holds the bilingual wording and the thresholds for suggesting that a user switch on another
 * module; it is plain data and computes nothing. An entry of `DISCOVERY` pairs a section and a
 * least activity with a module, and its `copy` key leads to the Spanish and English text of the
 * suggestion. The entry's `route` then leads to the steps shown once that module is on. Order in
 * the list counts: with an economy activity of 12, both Travel (8) and Vehicles (10) are within
 * reach, and Travel stands first. Moving an entry can therefore change what is suggested, even
 * with the same numbers.
 */
import type { DemoStep } from '#/data/tours';

/** A module that a section suggests once its user does this much there. */
export type DiscoveryEntry = {
  /**
   * These names are also the keys of `DISCOVERY_DEMO_STEPS`, a full `Record`, so a name added here
   * does not compile until it has steps there, and one removed must lose its steps too.
   */
  route: 'Travel' | 'Vehicles' | 'Pets';
  /**
   * Says whose activity `signal` is measured against. A module may have an entry for each section
   * with its own threshold and text: Travel needs 5 in wellness but 8 in economy.
   */
  section: 'wellness' | 'economy';
  /** The least activity in the section at which it is of use. */
  signal: number;
  /**
   * Taken from the keys of the texts, so a misspelt or deleted key is a type error. The type does
   * not tie the key to `route` and `section`; keep the three in step by hand.
   */
  copy: keyof typeof DISCOVERY_COPY;
};

/**
 * All four strings are required in both languages, so a half-translated text fails to compile.
 */
type Copy = { eyebrow: string; title: string; body: string; action: string };

/**
 * `satisfies` checks the shape yet keeps the exact keys. Annotated as a `Record<string, …>`
 * instead, `keyof typeof` would widen to `string` and `copy` would accept any text. Keys are the
 * module and the section in lower case: Pets in wellness is `pets.wellness`.
 */
export const DISCOVERY_COPY = {
  'travel.wellness': {
    es: {
      eyebrow: 'Un respiro',
      title: '¿Y si planeas una escapada?',
      body: 'Has sido constante contigo. Te lo has ganado: activo Viajes y te armo el itinerario y el presupuesto del viaje.',
      action: 'Planear un viaje',
    },
    en: {
      eyebrow: 'A breather',
      title: 'How about a getaway?',
      body: 'You’ve been consistent with yourself — you’ve earned it. I’ll turn on Travel and build your itinerary and trip budget.',
      action: 'Plan a trip',
    },
  },
  'travel.economy': {
    es: {
      eyebrow: 'Tu viaje',
      title: 'Planea tu próximo viaje',
      body: 'Activo Viajes, con el presupuesto del viaje y un plan de ahorro para llegar a él.',
      action: 'Planear un viaje',
    },
    en: {
      eyebrow: 'Your trip',
      title: 'Plan your next trip',
      body: 'I’ll turn on Travel, with a budget for the trip and a savings plan to get there.',
      action: 'Plan a trip',
    },
  },
  'vehicles.economy': {
    es: {
      eyebrow: 'Tu coche',
      title: 'Mira lo que cuesta tu coche',
      body: 'Activo Vehículos y te aviso de mantenimientos, seguro y documentos antes de que venzan — y cuenta con lo demás de la casa.',
      action: 'Activar Vehículos',
    },
    en: {
      eyebrow: 'Your car',
      title: 'Track your vehicle costs',
      body: 'I’ll turn on Vehicles and remind you of maintenance, insurance and documents before they’re due — and add it to your home costs.',
      action: 'Turn on Vehicles',
    },
  },
  'pets.wellness': {
    es: {
      eyebrow: 'Tu mascota',
      title: 'Cuida también a tu mascota',
      body: 'Activo Mascotas y llevo sus vacunas, medicación y citas del veterinario, con avisos a tiempo.',
      action: 'Activar Mascotas',
    },
    en: {
      eyebrow: 'Your pet',
      title: 'Care for your pet too',
      body: 'I’ll turn on Pets and track vaccines, medication and vet visits, with timely reminders.',
      action: 'Turn on Pets',
    },
  },
} satisfies Record<string, { es: Copy; en: Copy }>;

/** The first that fits is suggested. */
export const DISCOVERY: readonly DiscoveryEntry[] = [
  { route: 'Travel', section: 'wellness', signal: 5, copy: 'travel.wellness' },
  { route: 'Travel', section: 'economy', signal: 8, copy: 'travel.economy' },
  { route: 'Vehicles', section: 'economy', signal: 10, copy: 'vehicles.economy' },
  { route: 'Pets', section: 'wellness', signal: 8, copy: 'pets.wellness' },
];

/** What a module does, shown once it has been switched on. */
export const DISCOVERY_DEMO_STEPS: Record<DiscoveryEntry['route'], readonly DemoStep[]> = {
  Travel: [
    {
      icon: 'airplane-outline',
      es: { t: 'Tu viaje, planeado', d: 'Dime a dónde y cuándo: te armo el itinerario día a día.' },
      en: { t: 'Your trip, planned', d: 'Tell me where and when — I build the day-by-day itinerary.' },
    },
    {
      icon: 'wallet-outline',
      es: {
        t: 'Con su presupuesto',
        d: 'Vuelos, hotel y actividades: cuánto ahorrar al mes para llegar.',
      },
      en: {
        t: 'With its budget',
        d: 'Flights, hotel and activities: how much to save each month.',
      },
    },
    {
      icon: 'git-network-outline',
      es: { t: 'Todo conectado', d: 'Tu viaje aparece en Economía y en el Inicio cuando se acerca.' },
      en: { t: 'All connected', d: 'Your trip shows in Money and on Home as it gets close.' },
    },
  ],
  Vehicles: [
    {
      icon: 'car-outline',
      es: { t: 'Tu coche, al día', d: 'Aceite, ruedas, seguro y documentos con recordatorios.' },
      en: { t: 'Your vehicle, on top of it', d: 'Oil, tires, insurance and documents with reminders.' },
    },
    {
      icon: 'notifications-outline',
      es: { t: 'Aviso antes de vencer', d: 'Te aviso a tiempo — nunca un mantenimiento tarde.' },
      en: { t: 'A heads-up before it is due', d: 'I warn you in time — never a late service.' },
    },
  ],
  Pets: [
    {
      icon: 'paw-outline',
      es: { t: 'Tu mascota, cuidada', d: 'Vacunas, medicación y citas del veterinario en un lugar.' },
      en: { t: 'Your pet, cared for', d: 'Vaccines, medication and vet visits in one place.' },
    },
    {
      icon: 'notifications-outline',
      es: {
        t: 'Recordatorios a tiempo',
        d: 'Te recuerdo cada vacuna y cada dosis para que no se pase ninguna.',
      },
      en: { t: 'Timely reminders', d: 'I remind you of each vaccine and dose so nothing slips.' },
    },
  ],
};
