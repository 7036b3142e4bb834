/*
 * Gives the texts that accompany a fast, in Spanish and English, without any logic of its own.
 * Three measures of time are at work: phases cover the whole fast from hour 0, milestones stand at
 * fixed hours, and the moments go with a share of the goal or with hunger. The hours of phases and
 * milestones are kept apart, so moving one leaves the other where it was. Phases are told apart by
 * their starting hour alone, which makes their order part of the data.
 */
import type { TextPair } from '#/i18n/pick';

/** What the body does after so many hours without food. */
export type FastingPhase = {
  /**
   * Stays the same in both languages, so code should refer to a phase by this and not by its name
   * or position.
   */
  id: string;
  /**
   * The hour at which the phase begins, itself included; it ends where the next one begins. The
   * current phase is thus the last one whose hour has been reached: after 13.5 hours that is
   * 'fatBurning', since 12 has passed and 18 has not, and at exactly 18 it is 'ketosis'. A search
   * that stops at the first match has to run from the end, because 0 matches every fast.
   */
  minHours: number;
  name: TextPair;
  body: TextPair;
  color: string;
  /**
   * Written by hand and not worked out from `minHours`. Moving the start of 'fatBurning' from 12
   * to 13 would mean changing its own label and the end of '8–12 h' before it. One string serves
   * both languages, as it holds only figures and the sign for hours.
   */
  range: string;
};

/** In the order of their hours; the first begins at 0. */
export const FASTING_PHASES: readonly FastingPhase[] = [
  {
    id: 'digesting',
    minHours: 0,
    name: { es: 'Digestión', en: 'Digesting' },
    body: {
      es: 'Tu cuerpo aprovecha lo último que comiste. La glucosa y la insulina suben y vuelven a bajar.',
      en: 'Your body is using what you last ate. Glucose and insulin rise and come down again.',
    },
    color: '#F59E0B',
    range: '0–4 h',
  },
  {
    id: 'settling',
    minHours: 4,
    name: { es: 'Calma', en: 'Settling' },
    body: {
      es: 'La insulina baja y el hígado empieza a repartir la energía que tenía guardada.',
      en: 'Insulin falls and the liver starts handing out the energy it had stored.',
    },
    color: '#84CC16',
    range: '4–8 h',
  },
  {
    id: 'reserves',
    minHours: 8,
    name: { es: 'Reservas', en: 'Reserves' },
    body: {
      es: 'Vives del glucógeno del hígado. Si aparece el hambre, suele pasar en unos veinte minutos.',
      en: 'You are living on the liver’s glycogen. If hunger comes, it usually passes in some twenty minutes.',
    },
    color: '#10B981',
    range: '8–12 h',
  },
  {
    id: 'fatBurning',
    minHours: 12,
    name: { es: 'Quema de grasa', en: 'Fat burning' },
    body: {
      es: 'Las reservas de azúcar se agotan y la grasa pasa a ser una parte cada vez mayor de tu energía.',
      en: 'Sugar reserves run low and fat becomes an ever larger part of your energy.',
    },
    color: '#0EA5E9',
    range: '12–18 h',
  },
  {
    id: 'ketosis',
    minHours: 18,
    name: { es: 'Cetosis ligera', en: 'Light ketosis' },
    body: {
      es: 'El hígado fabrica cetonas a partir de la grasa, y el cerebro las usa como combustible.',
      en: 'The liver makes ketones out of fat, and the brain runs on them.',
    },
    color: '#6366F1',
    range: '18–24 h',
  },
  {
    id: 'renewal',
    minHours: 24,
    name: { es: 'Renovación', en: 'Renewal' },
    body: {
      es: 'Las células reciclan más piezas gastadas. En personas aún se estudia cuánto y desde qué hora.',
      en: 'Cells recycle more of their worn parts. How much, and from which hour, is still being studied in people.',
    },
    color: '#8B5CF6',
    range: '24–36 h',
  },
  {
    id: 'deep',
    minHours: 36,
    name: { es: 'Ayuno profundo', en: 'Deep fast' },
    body: {
      es: 'Tu cuerpo funciona casi solo con grasa. A partir de aquí, únicamente con seguimiento médico.',
      en: 'Your body runs almost only on fat. From here on, only with medical supervision.',
    },
    color: '#A21CAF',
    range: '36 h +',
  },
];

/**
 * Both languages name the same conditions, so one that is added or reworded belongs in both.
 */
export const FASTING_DISCLAIMER: TextPair = {
  es: 'Orientativo: cada cuerpo lleva su ritmo. No ayunes si estás embarazada o das el pecho, si tomas medicación para la glucosa, si eres menor de edad o si has tenido un trastorno alimentario. Ante la duda, pregunta a tu médico.',
  en: 'A guide only: every body keeps its own pace. Do not fast if you are pregnant or breastfeeding, take glucose medication, are under age or have had an eating disorder. When in doubt, ask your doctor.',
};

/**
 * `h` counts hours since the fast began, whatever its goal. The texts of SOL_75 depend on the goal
 * instead: three quarters of a 16-hour fast is hour 12, where the first milestone also stands, but
 * of a 20-hour fast it is hour 15.
 */
export type FastingMilestone = { h: number; title: TextPair; body: TextPair };

/**
 * In rising order, with nothing after 24 although the phases go on to 36. Hours 12 and 24 are also
 * the starts of 'fatBurning' and 'renewal', while 16 and 20 fall inside a phase.
 */
export const FASTING_MILESTONES: readonly FastingMilestone[] = [
  {
    h: 12,
    title: { es: '12 horas', en: '12 hours' },
    body: {
      es: 'Media jornada en ayunas. Un vaso de agua te sentará bien.',
      en: 'Half a day fasted. A glass of water will do you good.',
    },
  },
  {
    h: 16,
    title: { es: '16 horas', en: '16 hours' },
    body: { es: 'Lo que muchos buscan, ya lo tienes.', en: 'What many aim for, you already have.' },
  },
  {
    h: 20,
    title: { es: '20 horas', en: '20 hours' },
    body: {
      es: 'Ve con calma y piensa en una primera comida suave.',
      en: 'Take it easy and think of a gentle first meal.',
    },
  },
  {
    h: 24,
    title: { es: 'Un día completo', en: 'A full day' },
    body: {
      es: 'Veinticuatro horas. Si tu cuerpo pide comer, escúchalo.',
      en: 'Twenty-four hours. If your body asks for food, listen to it.',
    },
  },
];

/**
 * Carries no hour, so when to show it is decided outside the data. The entries of a list are
 * alternatives for the same occasion, and the lists differ in length: index 3 exists in SOL_HUNGER
 * but not in SOL_75, so a choice must go by the length of its own list.
 */
export type FastingMoment = { title: TextPair; body: TextPair };

/** For the last quarter of a fast. */
export const SOL_75: readonly FastingMoment[] = [
  {
    title: { es: 'Queda lo más corto', en: 'The short part is left' },
    body: {
      es: 'Tres cuartas partes hechas. Lo que falta se pasa haciendo otra cosa.',
      en: 'Three quarters done. The rest goes by while you do something else.',
    },
  },
  {
    title: { es: 'Ya se ve el final', en: 'The end is in sight' },
    body: {
      es: 'Ve pensando con qué lo romperás: algo templado y sencillo.',
      en: 'Start thinking of how you will break it: something warm and simple.',
    },
  },
  {
    title: { es: 'Buen ritmo', en: 'Good pace' },
    body: {
      es: 'Llevas el 75 %. Un paseo corto ayuda más que mirar el reloj.',
      en: 'You are at 75%. A short walk helps more than watching the clock.',
    },
  },
];

/** For the hours in which hunger is strongest. */
export const SOL_HUNGER: readonly FastingMoment[] = [
  {
    title: { es: '¿Hambre?', en: 'Hungry?' },
    body: {
      es: 'Llega en olas y se va sola. Prueba con agua o una infusión.',
      en: 'It comes in waves and leaves by itself. Try water or herbal tea.',
    },
  },
  {
    title: { es: 'Un vaso de agua', en: 'A glass of water' },
    body: { es: 'A veces la sed se disfraza de hambre.', en: 'Thirst sometimes dresses up as hunger.' },
  },
  {
    title: { es: 'Cambia de sitio', en: 'Change places' },
    body: {
      es: 'Diez minutos lejos de la cocina suelen bastar.',
      en: 'Ten minutes away from the kitchen are usually enough.',
    },
  },
  {
    title: { es: 'Tú decides', en: 'You decide' },
    body: {
      es: 'Si te encuentras mal, come. Un ayuno corto también cuenta.',
      en: 'If you feel unwell, eat. A short fast counts as well.',
    },
  },
];
