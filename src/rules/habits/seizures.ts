import { anyWord } from '#/core/text';
import { speaksOf, type Words } from '#/data/habits/unfitWords';
import type { Limits } from '#/rules/profile/safety';

type Told = Partial<Pick<Limits, 'hasSeizures'>>;

/** Where a seizure kills whoever is alone. "Nadar con Ana" is another thing. */
const RISKY_ALONE: Words = {
  names: anyWord(
    'nad(ar|o)|natacion|piscina|buce(ar|o)|surf(ear)?|escal(ar|ada)|rocodromo',
    'swim(ming)?|pool|scuba|diving|surfing|climb(ing)?|bouldering',
  ),
  unless: /.*\b(con|with|clases?|class|lessons?)\b.*/g,
};

const DRIVES: Words = {
  names: anyWord(
    'conducir|manejar (a|al|hasta)|en (coche|carro|moto)|(llevar|recoger) (el|la) (coche|carro|moto)',
    'driv(e|ing)|by car|road ?trip|(take|bring|collect) the (car|van|motorbike)',
  ),
  unless: /\b(hard|google|usb|food|blood) drive\b|\bdriv(e|ing) (folder|files?|licen[cs]e)\b/g,
};

/**
 * With epilepsy, or after a seizure, the app proposes nobody to swim or climb alone. The notice that they have set up for it
 * rings all the same.
 */
export const isSafeAlone = (name: string, { hasSeizures }: Told): boolean =>
  !hasSeizures || !speaksOf(RISKY_ALONE, name);

/** Whether somebody else should drive to an appointment. */
export const needsDriver = (title: string, { hasSeizures }: Told): boolean =>
  Boolean(hasSeizures) && speaksOf(DRIVES, title);
