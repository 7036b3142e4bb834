import { listed } from '#/core/text';
import type { BodyRegion } from './regions';

// What people say of an ache, in both languages, without accents. The order of the rows decides between them.

export type BodyPart = { region: BodyRegion; muscle: string; words: readonly string[] };
const part = (region: BodyRegion, muscle: string, list: string): BodyPart => ({
  region,
  muscle,
  words: listed(list),
});

export const BODY_PARTS: readonly BodyPart[] = [
  part(
    'thoracic',
    'upper-back',
    `espalda alta, espalda media, dorsal, omoplato, omoplatos, paleta, paletas, entre los omoplatos,
    upper back, mid back, between the shoulder blades, shoulder blade, shoulder blades`,
  ),
  part(
    'lumbar',
    'lower-back',
    `espalda baja, lumbar, lumbares, lumbago, cintura, ciatica, hernia discal, rabadilla, coxis, lower back,
    low back, sciatica, slipped disc, herniated disc, tailbone`,
  ),
  part(
    'cervical',
    'neck',
    'cuello, nuca, cervical, cervicales, trapecio, trapecios, neck, nape, trap, traps, trapezius',
  ),
  part(
    'shoulder',
    'deltoids',
    'hombro, hombros, manguito, deltoide, deltoides, shoulder, shoulders, rotator cuff, deltoid, deltoids',
  ),
  part('shoulder', 'chest', 'pecho, chest'),
  part(
    'hip',
    'gluteal',
    `cadera, caderas, gluteo, gluteos, nalga, nalgas, piramidal, hip, hips, glute, glutes, buttock, buttocks,
    piriformis, ingle, ingles, groin`,
  ),
  part(
    'knee',
    'quadriceps',
    `rodilla, rodillas, pierna, piernas, muslo, muslos, cuadriceps, isquio, isquios, knee, knees, leg, legs,
    thigh, thighs, quad, quads, hamstring, hamstrings, hammy, hammies`,
  ),
  part(
    'ankle',
    'calves',
    `tobillo, tobillos, pantorrilla, pantorrillas, gemelo, gemelos, aquiles, planta del pie, pie, pies,
    ankle, ankles, foot, feet, calf, calves, achilles, sole, talon, talones, fascitis plantar, espinilla,
    espinillas, empeine, dedo gordo del pie, dedo del pie, dedos del pie, heel, heels, plantar fasciitis,
    shin, shins, toe, toes`,
  ),
  part(
    'forearm',
    'forearm',
    `antebrazo, antebrazos, codo de tenista, codo, codos, muneca, munecas, munheca, munhecas, mano, manos,
    tennis elbow, forearm, forearms, elbow, elbows, wrist, wrists, hand, hands, pulgar, pulgares,
    tunel carpiano, thumb, thumbs, finger, fingers, carpal tunnel`,
  ),
];

/** A back without more words is the lower one. */
export const JUST_BACK = listed('espalda, back');

export const SYMPTOM_WORDS: readonly (readonly [string, readonly string[]])[] = [
  ['muscle_tension', listed('tension, tenso, tensa, tensos, tensas, tirante, tight, tightness')],
  ['stiffness', listed('rigido, rigida, rigidez, stiff, stiffness')],
  ['tightness', listed('contractura, agarrotado, agarrotada, nudo, knot, cramp, cramped')],
  ['fatigue', listed('cansado, cansada, fatiga, pesado, pesada, tired, fatigue, fatigued, heavy')],
  [
    'soreness',
    listed('duele, dolor, dolorido, dolorida, pain, painful, hurts, hurt, sore, ache, aches, aching'),
  ],
];

export const NUMBER_WORDS: Readonly<Record<string, number>> = {
  cero: 0,
  zero: 0,
  dos: 2,
  two: 2,
  tres: 3,
  three: 3,
  cuatro: 4,
  four: 4,
  cinco: 5,
  five: 5,
  seis: 6,
  six: 6,
  siete: 7,
  seven: 7,
  ocho: 8,
  eight: 8,
  nueve: 9,
  nine: 9,
  diez: 10,
  ten: 10,
};

/** Behind a number, these make it an amount of something else than pain. */
export const UNIT_WORDS = listed(
  `dia, dias, semana, semanas, mes, meses, ano, anos, day, days, week, weeks, month, months, year, years,
  vez, veces, time, times, hora, horas, hour, hours, minuto, minutos, minute, minutes, min, am, pm, km,
  kilometros, kilometers, kilometres, millas, miles, kg, kilos, mg, pisos, floors`,
);

export const SEVERITY_WORDS: readonly (readonly [number, readonly string[]])[] = [
  [8, listed('muy fuerte, terrible, insoportable, unbearable, severe, excruciating')],
  [6, listed('fuerte, mucho, bad, a lot')],
  [4, listed('moderado, moderada, bastante, moderate')],
  [2, listed('leve, poquito, poco, mild, slight, slightly')],
];

/** Words that speak of something serious. The assessment asks again before it believes them. */
export const HINT_WORDS = {
  neuro: {
    numbness: listed(
      `se me duerme, me duermo, se duerme, adormec, entumec, no siento, numb, can t feel, cannot feel,
      no feeling`,
    ),
    tingling: listed('hormigue, tingling, tingle, pins and needles'),
    radiating: listed(
      'ciatica, sciatic, irradia, baja por, corre por, me baja, radiat, shooting down, shoots down',
    ),
    weakness: listed(
      `debilidad, sin fuerza, no puedo mover, no la puedo mover, no lo puedo mover, weak, can t move,
      cannot move`,
    ),
    no_control: listed(
      `no controlo, me orino, me hago pis, me meo, se me escapa, incontinen, orina, esfinter,
      no puedo orinar, no consigo orinar, no me sale el pis, no puedo hacer pis, entrepierna,
      las dos piernas dormidas, se me duermen las dos piernas, se me duermen las piernas, ingle dormida,
      genitales, can t control, cannot control, wet myself, wetting myself, bladder, bowel, can t pee,
      cannot pee, can t urinate, groin is numb, numb groin, groin feels numb, feel my bum, feel my bottom,
      feel my butt, siento el culo, siento las nalgas, both legs numb, both legs are numb,
      both legs feel numb, both my legs`,
    ),
  },
  systemic: {
    fever: listed('fiebre, calentura, fever'),
    night_sweats: listed('sudores nocturnos, night sweats'),
    weight_loss: listed('perdiendo peso, perdida de peso, weight loss, losing weight'),
    chest_pain: listed('dolor de pecho, chest pain, costilla, my ribs'),
    short_breath: listed(
      `falta el aire, no puedo respirar, falta de aire, cuesta respirar, me ahogo, short of breath,
      can t breathe, out of breath, breathless`,
    ),
    belly_pain: listed('barriga, tripa, vientre, estomago, abdomen, belly, stomach, tummy, abdominal'),
    head_signs: listed(
      `veo doble, vision doble, hablo raro, cuesta hablar, peor dolor de cabeza, see double, seeing double,
      double vision, slurred, slurring, worst headache`,
    ),
    night_pain: listed('me despierta, no me deja dormir, wakes me, keeps me awake'),
  },
  history: {
    pregnant: listed('embarazad, embarazo, pregnan'),
    recent_trauma: listed(
      `un golpe, golpe en, el golpe, me golpe, caida, me cai, torced, torci, esguince, operaron, operacion,
      operad, cirugia, accident, fell, injury, i got hurt, sprain, twisted, surgery, operation, operated,
      latigazo, choque, por detras con el coche, whiplash, crash, rear ended`,
    ),
    cant_load: listed(
      `no puedo apoyar, no puedo pisar, no aguanta mi peso, t put weight, t put any weight, t stand on,
      t walk on, knee locked, knee is locked, knee locks`,
    ),
    hot_joint: listed(
      `tengo gota, ataque de gota, rojo y caliente, roja y caliente, caliente y roj, gout, red and hot,
      hot and red, red hot, red and warm`,
    ),
    prosthesis: listed('protesis, replacement, artificial'),
    osteoporosis: listed('osteoporo, huesos fragiles, brittle bones'),
    swollen_leg: listed(
      `pantorrilla hinchada, gemelo hinchado, pierna hinchada, muslo hinchado, hinchado la pantorrilla,
      hinchado la pierna, hincha la pierna, hincha la pantorrilla, swollen calf, swollen leg, swollen thigh,
      calf is swollen, leg is swollen, calf is swelling, calf swelled, leg swelled, se me hincho la pierna,
      se me hincho la pantorrilla`,
    ),
    anticoagulants: listed('anticoagul, blood thinner'),
    active_cancer: listed('cancer, tumor, quimio, chemo, metasta'),
    immunocompromised: listed('defensas bajas, inmunodepri, inmunosupr, immunocomp, immunosupp'),
    swelling: listed('hinchad, hinchaz, swollen, swelling'),
  },
} as const;
