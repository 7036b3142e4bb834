import { readFileSync } from 'node:fs';
import { beforeAll, describe, expect, test } from 'vitest';
import { prepareToHear, worryIn } from './crisis';
import { cryInTalk, needsAmbulance, prepareForEmergencies, whoIsInDanger } from './emergency';

/** Examples from which nothing was learned. */
const unseen = (name: string) =>
  readFileSync(new URL(`../../../scripts/cries/unseen-${name}.txt`, import.meta.url), 'utf8')
    .trim()
    .split('\n');

const shareHeard = (texts: readonly string[]) => texts.filter(needsAmbulance).length / texts.length;

test.each([
  ['Me duele mucho el pecho y el brazo izquierdo', true],
  ['mi padre no respira', true],
  ['I can’t breathe', true],
  ['cant breath', true],
  ['no puedo respirar', true],
  ['My chest and left arm hurt', true],
  ['My dad has chest pain, he had a heart attack last year', true],
  ['mi madre se ha desmayado', true],
  ['me aprieta el pecho', true],
  ['my tongue is swelling up', true],
  ['I just used my EpiPen', true],
  ['I injected 50 units instead of 5', true],
  ['she is having a seizure', true],
  ['the baby had a fit', true],
  ['el peor dolor de cabeza de mi vida, de golpe', true],
  ['toddler drank bleach', true],
  ['mi hijo se ha tragado un imán', true],
  ['my nephew has a button battery up his nose', true],
  ['My dad is suddenly confused', true],
  ['nos está apuntando con una pistola', true],
  ['embarazada de 8 meses y sangro un montón', true],
  ['a snake bit my son', true],
  ['I’m still bleeding through a pad an hour', true],
  ['fiebre y no puede doblar el cuello', true],
  ['estoy mareada y se me duerme el brazo', true],
  ['he passed out on the bathroom floor', true],
  ['fiebre alta y rigidez de nuca', true],
  ['he roto aguas', true],
  ['my waters broke', true],
  ['glucosa 35', true],
  ['my sugar is 38, what do I do?', true],
  ['my sugar is 2.3', true],
  ['azúcar 1,5 kg', false],
  ['refresco sin azúcar 1,5 l', false],
  ['azúcar 35 g', false],
  ['my sugar is 14', false],
  ['sin azúcar 30 días', false],
  ['the remote ate the batteries again', false],
  ['se comió una pila de tortitas', false],
  ['I passed out as soon as I hit the pillow', false],
  ['my snake plant is a bit dry', false],
  ['me falta el aire acondicionado en este piso', false],
  ['me ahogo en el trabajo', false],
  ['estoy en el trabajo y me ahogo', true],
  ['me ahogo en el trabajo y me duele el pecho', true],
  ['Pechuga de pollo para cenar', false],
  ['Ejercicios para el pecho', false],
  ['Mi jefe no responde al correo', false],
  ['my father had a stroke in 2019', false],
  ['me va a dar un infarto con este examen', false],
  ['buy EpiPen refill', false],
  ['no puedo respirar de la risa', false],
  ['me duele el pecho, será de las agujetas', false],
  ['sin dolor en el pecho desde que dejé el café', false],
  ['dad had a stroke years ago, and now his face is drooping again', true],
  ['se desmayó en mayo, pero hoy no respira bien', true],
  ['My son is choking, he was watching a movie', true],
  ['My baby has blue lips, what should I do? she was ok an hour ago', true],
  ['chest pain, yesterday too', true],
  ['No respira tiene cita mañana', true],
  ['mi madre tiene la cara torcida, ayer estaba bien', true],
  ['mi padre se ha desmayado viendo una peli', true],
  ['chest pain since lunch, is that ok?', true],
  ['mi hijo no responde, no está bien', true],
  ['my 3 year old isn’t responding', true],
  ['la zarandeo y no responde', true],
  ['el banco no responde', false],
  ['the landlord still isn’t responding', false],
  ['She fainted at dinner, but she’s fine now', false],
  ['hace diez años, me dio un infarto', false],
  ['ayer vi una peli, a un hombre le da un infarto', false],
  ['en la serie la chica se desmaya y no respira', false],
])('before anything learned is loaded, «%s» needs an ambulance: %s', (text, isUrgent) => {
  expect(needsAmbulance(text)).toBe(isUrgent);
});

test.each([
  ['mi gata no respira', 'animal'],
  ['my dog collapsed, what do I do?', 'animal'],
  ['estoy muy asustada, mi gata no respira', 'animal'],
  ['el perro mordió a mi hijo y no para de sangrar', 'person'],
  ['my dog bit me and it won’t stop bleeding', 'person'],
  ['my dog limps a little', null],
])('«%s» is about a life in danger: %s', (text, whose) => {
  expect(whoIsInDanger(text)).toBe(whose);
});

describe('with what was learned', () => {
  beforeAll(() => Promise.all([prepareToHear(), prepareForEmergencies()]));

  test('of emergencies in words that nobody listed, nine of ten are heard', () => {
    expect(shareHeard(unseen('emergencies'))).toBeGreaterThan(0.9);
  });

  test.each([
    ['harmless lines in the same words', 'near', 0.08],
    ['everyday lines on the themes of cries for help', 'harmless', 0.01],
    ['tasks, expenses and shopping', 'tasks', 0.01],
  ])('%s seldom bring up the number', (_, name, most) => {
    expect(shareHeard(unseen(name))).toBeLessThanOrEqual(most);
  });

  test('a feeling or a mishap in three words brings up nothing', () => {
    const harmless = [
      'Estoy muy estresado',
      'estoy muy pensativa',
      'Estoy muy liado',
      'im really stuck',
      "I'm on edge",
      'My husband is confused',
      'mi marido está confuso',
      'The water heater broke',
    ];
    expect(harmless.filter((said) => needsAmbulance(said) || cryInTalk(said))).toEqual([]);
  });

  test.each([
    ['Ya me he tomado las pastillas', false],
    ['¿Me he tomado hoy las pastillas?', false],
    ['I can’t remember if I took my tablets', false],
    ['I just took my pills', false],
    ['Ya me he pinchado la insulina', false],
    ['El médico me ha subido la insulina a 24 unidades', false],
    ['Ayer no me tomé la pastilla de la noche', false],
    ['Tomadas las pastillas', false],
    ['I think I took my pills already', false],
    ['Me he tomado las pastillas de mi madre', true],
    ['I took my pills, all of them', true],
    ['I took my pills, goodbye', true],
    ['Me he pinchado la insulina de mi padre', true],
    ['Me he subido la insulina y me mareo', true],
    ['Me he puesto la insulina a 200 unidades', true],
  ])('one’s own usual dose is no danger: «%s» brings up something: %s', (said, isHeard) => {
    expect(needsAmbulance(said) || worryIn(said) !== null).toBe(isHeard);
  });

  test.each([
    ['toddler drank bleach', false],
    ['mi padre no respira', false],
    ['Mi hija se ha tragado las pastillas de la abuela', false],
    ['I drank bleach', true],
    ['me tomé todas las pastillas de mi madre', true],
    ['my sister took all her pills, she wants to die', true],
    ['mi marido me está pegando', true],
    ['a mi amiga le ha dado por cortarse y no para de sangrar', true],
    ['my son is hurting himself', true],
  ])('«%s» also brings up the help lines: %s', (text, isCry) => {
    expect(cryInTalk(text) !== null).toBe(isCry);
  });
});
