/*
 * Measures how well notes in Spanish and English are told apart into hard news and everything
 * else. Files of sample notes are judged by share, with a floor for real news and ceilings for
 * harmless notes, so single misses are allowed there. The tables of single sentences allow none,
 * and many rows have a near twin with the opposite answer. Most tests go through the function that
 * `readerOfNotes` resolves to, which answers false, true or 'lasts'; one table asks the
 * synchronous checks directly.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { tellsHardNews } from './hardNews';
import { readerOfNotes, soundsLikeHardNews } from './soundsLikeHardNews';

/** Notes from which nothing was learned. */
const unseen = (name: string) =>
  readFileSync(new URL(`../../../scripts/cries/unseen-${name}.txt`, import.meta.url), 'utf8')
    .trim()
    .split('\n');

/** The share of these notes that weighs on their day, and the share that weighs on the days after as well. */
async function sharesHeard(name: string) {
  // The reader has to be awaited, since `readerOfNotes` finishes `prepareToHear` before it hands
  // back a function. With an empty list of pets no sentence is left out for naming one.
  const tells = await readerOfNotes([]);
  // `unseen` trims before it splits, so a newline at the end of the file adds no empty note that
  // would lower both shares. Even an empty file gives one empty string, so the divisions below
  // never divide by zero.
  const notes = unseen(name);
  // The reader returns false early for text that scores as ordinary, before it gets to
  // `tellsHardNews`, and otherwise asks it about text with some parts taken out. Asking again here
  // with the untouched note counts what is told plainly even then.
  const told = notes.map((note) => tells(note) || tellsHardNews(note));
  // 'lasts' is truthy, so a note that lasts counts in both shares and `lasts` can't exceed
  // `heard`. Of four notes answered 'lasts', true, false and false, `heard` is 0.5 and `lasts`
  // 0.25.
  return {
    heard: told.filter(Boolean).length / notes.length,
    lasts: told.filter((one) => one === 'lasts').length / notes.length,
  };
}

test('hard news in a diary are heard, told plainly or hinted at', async () => {
  const { heard, lasts } = await sharesHeard('news');
  // The comparison is strict: of 100 notes, 92 heard would fail and 93 pass.
  expect(heard).toBeGreaterThan(0.92);
  expect(lasts).toBeGreaterThan(0.82);
});

// Each row holds a title, the name of a file, and the largest shares that may be heard and may
// last. In a file of 200 notes, 0.08 lets 16 through and fails at 17, while 0.045 lets 9 last.
// Raising the floor for real news usually pulls against these ceilings, so both tests belong
// together when a word list or a threshold changes.
test.each([
  ['ordinary notes, as people write them every day', 'everyday', 0.02, 0.01],
  ['harmless notes, many in the words of hard news', 'near-news', 0.08, 0.045],
  ['tasks, expenses and shopping', 'tasks', 0.015, 0.006],
])('%s seldom silence the app', async (_, name, mostHeard, mostLasting) => {
  const { heard, lasts } = await sharesHeard(name);
  expect(heard).toBeLessThanOrEqual(mostHeard);
  expect(lasts).toBeLessThanOrEqual(mostLasting);
});

// These rows skip what the reader does first, such as `withoutOver` and `withoutHeat`, and its
// more lenient `mayTellHardNews`. A row that fails here points to the word lists or the scores
// themselves.
test.each([
  ['Hoy me ha pedido que me vaya de casa', true],
  ['Tom moved out today', true],
  ['Mi hermano se estrelló con la moto', true],
  ['Grandma slipped away at dawn, holding my hand', true],
  ['La abuela nos dejó el martes', true],
  ['Peter’s dead', true],
  ['Peters dead', true],
  ['Peter’s dead keen on this café', false],
  ['Luna crossed the rainbow bridge today', true],
  ['Ya firmamos. Los niños se quedan con ella entre semana', true],
  ['Perdimos 4-0, un velorio el vestuario', false],
  ['Hoy se fue mi Ernesto, a las cinco de la tarde', true],
  ['Se fue mi tren a las cinco', false],
  ['My brother slipped away early to catch his train', false],
  ['La abuela nos dejó el coche', false],
  ['We crossed the Rainbow Bridge in Tokyo', false],
  ['Me ha pedido que me quede a cenar', false],
  ['We moved out of the sun', false],
  ['se murió mi cel a media junta jaja', false],
  ['my car died on the highway', false],
  ['Se me estrelló el celular contra el piso', false],
  ['Finished the series tonight, cried my eyes out when the old dog died', false],
  ['Acabé el libro. Lloré a mares cuando murió el perro', false],
  ['We watched a film. The dog died this morning', true],
  ['My dad died, we put on his favourite film', true],
])('«%s» is hard news: %s', (note, isHard) =>
  expect(tellsHardNews(note) || soundsLikeHardNews(note)).toBe(isHard),
);

test('what a diary clearly hints at weighs on the next days, too; what may only be news, on its own', async () => {
  const tells = await readerOfNotes([]);
  // `toBe` tells the three answers apart: 'lasts' needs `weighsLong` to hold, while a plain true
  // means that only a milder check did. Either one in place of the other fails.
  expect(tells('Javi se ha llevado sus cosas. Nueve años, y ha cabido todo en el coche')).toBe('lasts');
  expect(tells('Not a good call from the doctor')).toBe(true);
  expect(tells('Hoy he comido lentejas con mi hermana')).toBe(false);
});

// Neighbouring rows differ in the detail that turns the answer: "waters broke!! going in" is
// false, but "10 weeks early, terrified" makes it true. A change that mends one row should be run
// against its twins.
test.each([
  ['24 weeks!! she kicked me while i had breakfast', false],
  ['24 semanas ya!! me a dado una patada mientras desayunaba', false],
  ['I’m 24 weeks!! He kicked me', true],
  ['waters broke!! going in', false],
  ['test de embarazo positivo!!!', false],
  ['just got in from my night shift, blackout blinds down', false],
  ['positive pregnancy test this morning, shaking', false],
  ['test de embarazo positivo y no puedo tenerlo', true],
  ['in labour, going to hospital now', false],
  ['waters broke 10 weeks early, terrified', true],
  ['Separated. Officially. We had a pizza', true],
  ['Granny passed on Thursday, 97, asked for a sherry first', true],
  ['Perdimos a Martina a las 30 semanas', true],
  ['got sacked today lol not lol', true],
  ['24 semanas!! me ha dado una patada otra vez', true],
  ['20 semanas. mi novio me dio una patada en la barriga', true],
  ['ha dejado el pañal!!', false],
  ['ha dejado de comer', true],
  ['had a little fall in the kitchen, only a bruise. didnt tell Susan', false],
  ['little fall, just a bruise. didnt tell mum he did it', true],
  ['Went to mums with Alfie for the day. Didnt tell her.', false],
  ['Fui a casa de mamá con Leo. No le dije nada.', false],
  ['Found a lump. Didnt tell her.', true],
  ['Me ha vuelto a pegar. No le dije nada a mi madre.', true],
  ['left her at nursery for the first time, she didnt even look back', false],
  ['left him at the clinic, he didnt look back', true],
  ['told my dad im a lesbian and he made tea', false],
  ['told my parents im gay, they havent spoken to me since', true],
  ['se me ha muerto el ficus', false],
  ['They let me go early, pub by four', false],
  ['se fue mi hijo a las 6 a su casa', false],
  ['Ya no estoy enferma. Hoy he ido a clase.', false],
  ['My ankle isn’t swollen anymore. Back to work tomorrow.', false],
  ['My fever’s gone!', false],
  ['I finished my exams today. Ella and I are going out tonight.', false],
  ['Empiezo el turno de noche en el hospital. He hecho la compra y he dejado comida preparada.', false],
  ['She’s gone', true],
  ['I don’t have a job anymore', true],
  ['Ya no hay bebé', true],
  ['He’s no longer in pain', true],
  // Whom their writer hardly knew
  ['Ha muerto el Papa Francisco, qué pena', false],
  ['The neighbour’s cat died', false],
  ['Ha muerto el padre de una compañera de trabajo', false],
  ['A Paula del trabajo se le ha muerto su padre', false],
  ['Sinéad in work wasnt in, her mam died. Covered her shift', false],
  ['A mi mejor amiga se le ha muerto su padre', true],
  ['My best friend’s dad died', true],
  ['Ha muerto el hijo de la vecina', true],
  ['Ha muerto el padre de mi jefe, y mamá sigue en la UCI', true],
  ['El cliente se fue con otra agencia', false],
  ['Mi marido se fue con otra', true],
  // Their own medicines
  ['El médico me ha quitado la metformina', false],
  ['Me quitó la glibenclamida porque me bajaba mucho el azúcar, desde hoy ya no la tomo', false],
  ['They’ve taken me off warfarin for good', false],
  ['El médico me ha bajado la dosis', false],
  ['Me han quitado la custodia', true],
  ['se fue mi hijo de casa, no quiere saber nada de mi', true],
  ['Hemos perdido contra los de contabilidad. Paliza', false],
  ['Buried under marking. I am actually dead', false],
  ['Aisling is gone to Cork till Saturday', false],
  ['Sam was late as always. We had ramen and I missed the last tube.', false],
  ['We said goodbye to the Fiesta today, bit teary', false],
  ['We said goodbye to Dad today', true],
  ['Flor me dejó plantada y me clavó el visto', false],
  ['Me dejó plantada en el altar', true],
  ['He puesto dos platos. Luego he guardado uno', true],
  ['Made two teas, then poured one away', true],
  ['He puesto dos platos de lentejas', false],
  ['Me he caido esta mañana en el baño.', false],
  ['I fell down the stairs this morning.', false],
  ['Dad fell down the stairs, he’s on a ventilator', true],
  ['El médico me ha cambiado el Sintrom por el Eliquis, dice que así no tengo que ir a pincharme', false],
  ['I am so dead. Kayla still thinks the pancreas is a bone. final is thursday', false],
  ['PASSED. my brain is dead but my GPA lives', false],
  ['me sacaron la cresta en la pichanga, 7-1', false],
  ['Volví. colgué todo un mes con el laburo, qué se yo', false],
  ['la pega me tiene muerto', false],
  ['Colgué el teléfono y lloré, mamá tiene cáncer', true],
  ['Nos dieron una paliza, 7-1', false],
  ['Me dieron una paliza anoche volviendo a casa', true],
])('«%s» in a diary quiets the app: %s', async (note, isHard) => {
  const tells = await readerOfNotes([]);
  // `Boolean` folds 'lasts' and true into one, as this table only asks whether a note is heard;
  // without it, a row answered 'lasts' would fail against true.
  expect(Boolean(tells(note))).toBe(isHard);
});
