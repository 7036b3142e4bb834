import type { TextPair } from '#/i18n/pick';
import type { CleaningIntakeAnswers } from './cleaning';

type Option = TextPair & { value: string | boolean; icon: string };

export type CleaningIntakeQuestion = {
  key: Exclude<keyof CleaningIntakeAnswers, 'peopleNames'>;
  label: TextPair;
} & (
  | { type: 'choice'; options: readonly Option[] }
  | { type: 'multi'; options: readonly Option[]; optional: true }
  | { type: 'count' | 'people'; min: number; max: number; default: number }
);

const option = (value: string | boolean, es: string, en: string, icon: string): Option => ({
  value,
  es,
  en,
  icon,
});

/** What the cleaning plan is made from, in the order in which it is asked. */
export const CLEANING_INTAKE: readonly CleaningIntakeQuestion[] = [
  {
    key: 'home',
    type: 'choice',
    label: { es: '¿Qué tipo de vivienda?', en: 'What type of home?' },
    options: [
      option('apartment', 'Apartamento', 'Apartment', 'business'),
      option('house', 'Casa', 'House', 'home'),
    ],
  },
  {
    key: 'bedrooms',
    type: 'count',
    label: { es: '¿Cuántos dormitorios?', en: 'How many bedrooms?' },
    min: 0,
    max: 6,
    default: 2,
  },
  {
    key: 'bathrooms',
    type: 'count',
    label: { es: '¿Cuántos baños?', en: 'How many bathrooms?' },
    min: 1,
    max: 5,
    default: 1,
  },
  {
    key: 'people',
    type: 'people',
    label: { es: '¿Quién limpia?', en: 'Who cleans?' },
    min: 1,
    max: 6,
    default: 1,
  },
  {
    key: 'pets',
    type: 'choice',
    label: { es: '¿Mascotas?', en: 'Pets?' },
    options: [
      option('none', 'Ninguna', 'None', 'close-circle'),
      option('cat', 'Gato', 'Cat', 'paw'),
      option('dog', 'Perro', 'Dog', 'paw'),
      option('both', 'Ambos', 'Both', 'paw'),
    ],
  },
  {
    key: 'kids',
    type: 'choice',
    label: { es: '¿Niños pequeños?', en: 'Young kids?' },
    options: [option(false, 'No', 'No', 'close-circle'), option(true, 'Sí', 'Yes', 'happy')],
  },
  {
    key: 'level',
    type: 'choice',
    label: { es: '¿Qué nivel de limpieza?', en: 'Cleaning level?' },
    options: [
      option('basic', 'Básico', 'Basic', 'ellipse-outline'),
      option('standard', 'Estándar', 'Standard', 'ellipse-half'),
      option('thorough', 'Exigente', 'Thorough', 'ellipse'),
    ],
  },
  {
    key: 'timePerDay',
    type: 'choice',
    label: { es: '¿Cuánto tiempo al día?', en: 'Time per day?' },
    options: [
      option('low', 'Poco (~15 min)', 'Little (~15 min)', 'time'),
      option('medium', 'Medio (~30 min)', 'Medium (~30 min)', 'time'),
      option('high', 'Bastante (45+ min)', 'Plenty (45+ min)', 'time'),
    ],
  },
  {
    key: 'heavyDay',
    type: 'choice',
    label: { es: '¿Cuándo prefieres lo pesado?', en: 'When for the heavy tasks?' },
    options: [
      option('weekend', 'Fin de semana', 'Weekend', 'calendar'),
      option('weekday', 'Entre semana', 'Weekdays', 'calendar'),
      option('any', 'Cualquiera', 'Any day', 'calendar'),
    ],
  },
  {
    key: 'cleanDays',
    type: 'multi',
    optional: true,
    label: {
      es: '¿Qué días prefieres limpiar? (opcional)',
      en: 'Which days do you prefer to clean? (optional)',
    },
    options: [
      option('lun', 'Lun', 'Mon', 'calendar'),
      option('mar', 'Mar', 'Tue', 'calendar'),
      option('mie', 'Mié', 'Wed', 'calendar'),
      option('jue', 'Jue', 'Thu', 'calendar'),
      option('vie', 'Vie', 'Fri', 'calendar'),
      option('sab', 'Sáb', 'Sat', 'calendar'),
      option('dom', 'Dom', 'Sun', 'calendar'),
    ],
  },
  {
    key: 'extras',
    type: 'multi',
    optional: true,
    label: { es: '¿Zonas extra? (opcional)', en: 'Extra areas? (optional)' },
    options: [
      option('yard', 'Patio / jardín', 'Yard / garden', 'leaf'),
      option('garage', 'Garaje', 'Garage', 'car'),
      option('balcony', 'Balcón / terraza', 'Balcony / terrace', 'sunny'),
      option('office', 'Oficina en casa', 'Home office', 'laptop'),
    ],
  },
];
