import type { Pair } from '#/i18n/pick';

/** For whoever tells another night than the device has measured. */
export const DOUBTED_NIGHT_TIP = {
  es: 'La noche la conoces tú mejor que nadie. Hoy, ve según cómo te notes.',
  en: 'You know best how you slept. Today, go by how you feel.',
};

/** One sentence for a morning, by how rested somebody is and what weighs on it most. */
export const READINESS_TIPS = {
  descansado: {
    sleep: {
      es: 'Has recuperado bien. Buen día para exigirte un poco.',
      en: 'You have recovered well. A good day to push a little.',
    },
    restHR: {
      es: 'Descansaste bien; el pulso va algo alto. Calienta sin prisa.',
      en: 'You are rested; your pulse runs a little high. Warm up slowly.',
    },
    hrv: {
      es: 'Descansaste bien. Deja algún hueco tranquilo en el día.',
      en: 'You are rested. Keep a quiet gap in the day.',
    },
    load: {
      es: 'Has dormido bien después de un día movido. Hoy, a tu ritmo.',
      en: 'You slept well after a busy day. Go at your own pace today.',
    },
  },
  normal: {
    sleep: {
      es: 'Un día normal. Esta noche acuéstate un poco antes.',
      en: 'An ordinary day. Go to bed a little earlier tonight.',
    },
    restHR: {
      es: 'El pulso va algo más alto de lo normal. Bebe agua y no corras.',
      en: 'Your pulse is a little above your usual. Drink water and take it easy.',
    },
    hrv: {
      es: 'Al cuerpo le vendrá bien una pausa hoy.',
      en: 'Your body could use a break today.',
    },
    load: {
      es: 'Ayer te moviste mucho. Hoy basta con algo suave.',
      en: 'You moved a lot yesterday. Something light is enough today.',
    },
  },
  cansado: {
    sleep: {
      es: 'Has dormido poco. Baja el ritmo y descansa esta noche.',
      en: 'You slept little. Slow down today and rest tonight.',
    },
    restHR: {
      es: 'El pulso en reposo va alto. Mejor un día tranquilo.',
      en: 'Your resting pulse is high. Better take a quiet day.',
    },
    hrv: {
      es: 'El cuerpo pide calma. Deja lo duro para otro día.',
      en: 'Your body asks for calm. Leave the hard part for another day.',
    },
    load: {
      es: 'Ayer fue mucho. Hoy recupérate.',
      en: 'Yesterday was a lot. Recover today.',
    },
  },
} satisfies Record<string, Record<string, Pair>>;
