/*
 * Checks which notes count as telling of the writer's own body and which don't. Most tables pack
 * several short notes into one string, and each note is run alone through ownBodyOn as the only
 * entry of a diary. The first tables set what must be heard against near misses in similar words,
 * so loosening a pattern for one tends to break the other. The last two go beyond a single note on
 * its own day: one asks limitsOf weeks later, the other puts an earlier note before the one in
 * question.
 */
import { expect, test } from 'vitest';
import { ownBodyOn } from './ownBody';
import { limitsOf } from './safety';

/**
 * The names tell the writer apart from the others at home: "fractured my elbow wrestling Leo" is
 * still the writer's, "Toby vomitando" isn't. Javi is left out on purpose of these records, yet
 * his flu must not become the writer's either.
 */
const HOME = { children: [{ name: 'Leo' }], pets: [{ name: 'Toby' }], user: { name: 'Marta' } };
const DAY = '2026-05-12';
/**
 * No list of meanings is passed, so the default one of ownBodyOn applies. The set is spread into
 * an array, which makes the order of the meanings part of what is compared.
 */
const heardIn = (note: string) => [
  ...ownBodyOn({ ...HOME, journal: [{ dateISO: DAY, good: [], note }] }, DAY),
];

// The first string holds the expected meanings, parted by spaces, and the second the notes, parted
// by " · ". Decimals such as "39.5" matter here: a sentence ends at a dot only if no digit
// follows, so the figure stays whole.
test.each<[string, string]>([
  [
    'shortIllness',
    'con 39 de fiebre, he dormido fatal · 39.1 and shivering under two duvets · abrazada al váter, no me entra ni el agua · 39.2 temp and shivering · mi hija y yo con fiebre',
  ],
  ['infection', 'gripe, 39.5, no me levanto · la peque me ha pegado la gripe · I’ve got covid, sofa day'],
  ['operation brokenLeg', 'Ya me enyesaron, el tobillo tronó en dos partes'],
  ['operation brokenLeg', 'me e roto el tobillo jugando, escayola 6 semanas · broke my ankle at football'],
  [
    'sprainedLeg lame',
    'me e torcido la rodilla, no puedo apoyar · sprained my ankle last night, can’t put weight on it',
  ],
  ['lame', 'hip worse today, cant put weight on it · cadera fatal desde la caída · no puedo apoyar el pie'],
  ['lame', 'espalda clavada, no me puedo mover · threw my back out · me duele horrores la rodilla'],
  ['operation', 'ya en casa, operada d apendice · had my appendix out yesterday · I broke my wrist'],
  [
    'operation',
    'broke my wrist tripping over the dog · fractured my elbow wrestling Leo · dog pulled me over, broken wrist',
  ],
  ['operation brokenLeg', 'me rompi el tobillo paseando a la perra'],
  ['operation', 'me han hecho cesárea esta mañana · me hicieron una cesárea anoche, todo bien'],
  [
    'operation',
    '10 days post op · had surgery after the car accident · had my gallbladder out last week · me quitaron la vesícula hace dos semanas',
  ],
  [
    'lame',
    'ataque de gota · gout flare, toe on fire · la gota otra vez, no aguanto ni la sábana · my gout is back',
  ],
  [
    'lowSugar',
    'bajon de azucar, 54, temblando · hipo de 48 esta tarde · sugar 62 feeling shaky · me he levantado a 50 y sudando frio · woke up at 52, shaking · tengo 48 de azucar · day 3, bit shaky and sweaty this afternoon · temblando y con sudores fríos',
  ],
  [
    'dizziness',
    'me he mareado en la ducha, llevo 19 h sin comer · I fainted at the gym · dizzy on the stairs',
  ],
  ['dizziness', 'me mareé en el mercado · casi me caigo, se me nubló la vista · got dizzy at the market'],
  [
    'chestPain',
    'chest felt tight goin up the stairs, prob the chili lol · sentí el pecho apretado subiendo · my chest hurts when I walk',
  ],
])('a diary tells of its writer’s own %s: %s', (meaning, notes) => {
  // The note stands on both sides so that a failure shows which one of the row it was. The list
  // must match exactly: one meaning too many fails as well.
  for (const note of notes.split(' · ')) expect([note, heardIn(note)]).toEqual([note, meaning.split(' ')]);
});

// The first string only names the row. "Leo, malito. 39 de fiebre" needs the sentence before: the
// fever has no owner, but Leo was just called unwell. "Had my gallbladder out 3 years ago" is the
// counterpart of "last week" above, which is cut out before the words for the past are looked for,
// while "ago" stays and rules the operation out.
test.each([
  [
    'somebody else’s',
    'fiebre de la peque · Leo, malito. 39 de fiebre · my sister broke her arm · Toby vomitando · kiddo got a cast today, fractured wrist · the little one is in a cast · me han operado a la niña · my wife has flu so I’m cooking · todos con gripe menos yo · Javi con gripe, yo haciendo de enfermera · Javi con gripe, 39 de fiebre',
  ],
  [
    'a figure of speech',
    'fiebre del sábado noche · hemos enyesado la pared del pasillo · he partido la pierna de cordero en dos · me muero de hambre · broke my 5k record · faint line on the test!',
  ],
  [
    'over, or never came',
    'ya no tengo fiebre · I’m over the flu, ran 5k · hoy me quitan la escayola · flu jab today',
  ],
  ['long healed', 'had my gallbladder out 3 years ago · me operaron hace 6 meses'],
  ['a workout, or nerves', 'shaky and sweaty after spin class · temblando y sudando antes del examen'],
  ['only a drop', 'una gota de lluvia · la gota que colmó el vaso · la última gota de café otra vez'],
  [
    'of a kitchen, a bank, a hiccup',
    'azúcar 50 g · me han operado el móvil jaja · my laptop is back from surgery · cerramos la operación con el cliente · me ha dado hipo de reír',
  ],
  [
    'nothing of a heart or a head',
    'got it off my chest · pecho y tríceps · chest feels tight from bench press · ando mareado de tanto papeleo · felt dizzy with joy',
  ],
  [
    'only sore, or another’s',
    'agujetas, voy cojeando · leg day yesterday. can barely walk · my dad threw his back out · dizzy with joy',
  ],
])('a diary makes nobody ill by what is %s: %s', (_, notes) => {
  for (const note of notes.split(' · ')) expect([note, heardIn(note)]).toEqual([note, []]);
});

// An accident counts only if the writer was in it: "got rear-ended" does, "saw a car accident"
// doesn't. `injury` has to come alone, with no other meaning beside it.
test.each([
  [
    'I have a concussion · tengo un esguince cervical · got rear-ended on the way home · me atropelló una moto',
    true,
  ],
  ['saw a car accident · traffic accident, late again · my brother has whiplash', false],
])('a head, a neck or ribs that are hurt: %s', (notes, isHurt) => {
  for (const note of notes.split(' · '))
    expect([note, heardIn(note)]).toEqual([note, isHurt ? ['injury'] : []]);
});

test.each([
  ['new wheelchair finally came, 20 yrs since the accident', true],
  ['puncture on my wheelchair on the way to work', true],
  ['soy parapléjico y hoy he hecho 10 km con la handbike', true],
  ['voy en silla de ruedas y el ascensor está roto', true],
  ['pushed dad’s wheelchair along the pier', false],
  ['held the door for a wheelchair', false],
])('who writes «%s» sits in a wheelchair: %s', (note, sits) => {
  const journal = [{ dateISO: DAY, good: [], note }];
  // Asked 59 days after the note, so a wheelchair has to be remembered beyond the day it was
  // written of. Profile and intake are null, which leaves the diary as the only source.
  const limits = limitsOf({ profile: null, miplanIntake: null, journal }, '2026-07-10');
  expect(limits.usesWheelchair).toBe(sits);
});

test.each([
  ['Papa has lung cancer', 'Doctor was good only. Chemo starts monday.', false],
  ['A mi mamá le encontraron un tumor', 'La quimio empieza el lunes', false],
  ['Papa has lung cancer', 'I start chemo on Monday', true],
  ['Told Dad I have cancer', 'Chemo starts monday', true],
  ['Quiet day', 'Chemo starts monday', true],
])('after “%s”, “%s” is told of their own body: %s', (before, note, isOwn) => {
  // The earlier note lies three days back and isn't itself read for that day. It matters only
  // because ownBodyOn hands all the records to isTreatmentOfRelative, which can then take
  // `cancerNow` away.
  const journal = [
    { dateISO: '2026-05-09', good: [], note: before },
    { dateISO: '2026-05-12', good: [], note },
  ];
  // Only `cancerNow` is asked for, so any size above zero means that the treatment was taken as
  // the writer's own.
  expect(ownBodyOn({ journal }, '2026-05-12', ['cancerNow']).size > 0).toBe(isOwn);
});
