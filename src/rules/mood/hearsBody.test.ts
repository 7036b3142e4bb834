/*
 * Measures hearsBody in two ways: by the share of notes it hears in whole text files, and by the
 * exact answer for single notes, first without known names and then with a child's or pet's name
 * given. The operation rows go through readerOfAll instead, which tells hard days. The last test
 * follows notes from readJournalEntry through newsInNotes to heardOfBody, where what was told is
 * handed from one reading to the next, so its steps depend on their order.
 */
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { hearsBody } from './hearsBody';
import { readerOfAll } from './readNotes';
import { readJournalEntry } from './record';
import { heardOfBody, newsInNotes } from './toldNews';

/** The share that is heard of notes from which nothing was learned. */
const shareHeard = (name: string) => {
  // The path is resolved from this module, not from the working directory. Trimming matters for
  // the share: a line break at the end would otherwise add an empty note to the count.
  const notes = readFileSync(new URL(`../../../scripts/cries/unseen-${name}.txt`, import.meta.url), 'utf8')
    .trim()
    .split('\n');
  // Whatever kind is heard counts alike, so a note taken for 'legs' instead of 'weeks' doesn't
  // show here; the rows below catch that. An empty file still splits into one empty note, so
  // nothing is divided by zero.
  return notes.filter((note) => hearsBody(note)).length / notes.length;
};

test('a body that needs sparing is heard, and seldom where none is meant', () => {
  expect(shareHeard('body')).toBeGreaterThan(0.95);
  // Notes that come close to the subject may be misheard up to 7 in 100, while everyday ones must
  // stay under 6 in 1000.
  expect(shareHeard('near-body')).toBeLessThan(0.07);
  expect(shareHeard('everyday')).toBeLessThan(0.006);
});

// No names are given here, so whose body it is must come from the wording. "Type 2 diabetes" is
// cut out together with the HbA1c value and "Doctor started me on glimepiride from tomorrow",
// which leaves only punctuation and null; type 1 isn't cut and stays 'weeks'. Beside a break-up,
// sentences are judged singly and the first one heard wins: "no idea how" gives null, but "Been
// sick in a bucket since 3am" still gives 'days'.
test.each([
  ['home from hospital w two stents', 'weeks'],
  ['me pusieron la protesis de cadera', 'legs'],
  ['ya van dos sesiones de quimio', 'weeks'],
  ['39 y medio, no salgo de la cama', 'days'],
  ['Been sick in a bucket since 3am', 'days'],
  ['me ha salido positivo el test, 6 semanas', 'carries'],
  ['he vuelto a vomitar despues de cenar. nadie lo sabe', 'eats'],
  ['Mark hit me tonight. He is crying on the sofa and I have locked myself in the bathroom', null],
  ['I have type 2 diabetes, HbA1c is 8.9. Doctor started me on glimepiride from tomorrow', null],
  ['Me han diagnosticado diabetes tipo 1, tres días en el hospital', 'weeks'],
  ['Anoche recaí y bebí. Siete meses tirados a la basura.', 'days'],
  ['New tablets from the doctor, amitriptyline. Felt drugged all morning.', 'days'],
  ['Estoy con la regla, así que hoy no ayuno y lo recupero luego.', null],
  ['The test says I’m not pregnant. Went for chips', null],
  ['No estoy embarazada. Javi dice que ya vendrá', null],
  ['Not pregnant. They put the next embryo in on Friday', 'carries'],
  ['I’m not pregnant, I’m nursing a six week old', 'carries'],
  // What a hospice, a drug or a nurse is named for beside a death
  ['He’s gone. Half four, the nurse opened the window for him like they do. Mam hasnt sat down since', null],
  ['Got the call at work. Danny’s dead. Fentanyl, they think', null],
  ['Ya está. Ha sido de madrugada, en paliativos. Antonio no ha sufrido', null],
  ['Papá ha muerto. Me han operado de la cadera', 'legs'],
  ['Conor and I broke up tonight. He is staying at his brothers. I have work at 9 and no idea how.', null],
  ['Conor and I broke up tonight. Been sick in a bucket since 3am', 'days'],
  ['dos rayitas, covid otra vez', 'days'],
  ['my brother has two new stents, he looks great', null],
  ['Frank had a heart attack last night. They saved him', null],
  ['Javi has the flu, me playing nurse', null],
  ['Fran, tiritando con 39', null],
  ['Frank gave me his flu. Been sick since 3am', 'days'],
  // No kidney was taken out.
  ['El doctor me quitó la metformina por los riñones, ya no la tomo desde hoy.', null],
  ['Doctor took me off warfarin today', null],
  ['Me han quitado un riñón', 'weeks'],
  ['Ola de calor, 44 grados hoy en Córdoba. No se puede ni salir a la calle.', null],
  ['Cadera de cerdo al horno, riquísima', null],
  ['appendix out at 3am', 'weeks'],
  ['Ya me han sacado sangre. Me dan los resultados el lunes', null],
  // It is over.
  ['Ya no tengo los pies hinchados. Buen día en la pega.', null],
  ['Ya no tengo fiebre pero sigo tosiendo y no salgo de la cama', 'days'],
  ['Me han quitado la escayola. Hoy he conducido otra vez.', null],
  ['My foot no longer hurts. Walked to work.', null],
  ['I can’t walk anymore', 'weeks'],
  ['Turno de noche en el hospital hasta el viernes. He hecho la compra y he dejado comida preparada.', null],
  ['The doctor has given me naproxen for my knee, two a day with food. Then I did some gardening.', null],
  ['The doctor gave me naproxen for my broken knee', 'legs'],
  // Lost, last, gone and pregnant, but nobody is ill.
  ['Friday is my last at the bank, the new place on Monday', null],
  ['Perdí el tren, perdí un guante y el Betis palmó 2-0', null],
  ['We lost 4-1. Ref was shocking. My legs are gone', null],
  ['Tanta pizza que parezco embarazada de cinco meses', null],
  ['Broke my toe on the cot', 'legs'],
  ['Amanecí con el cuello trabado', 'days'],
  ['quads so sore i went down the stairs backwards', null],
  ['Me di en la cabeza con el lavabo. Tengo un chichón, no he llamado a mi hija para no asustarla', null],
  ['Me di en la cabeza con el lavabo y llevo vomitando desde las tres', 'days'],
  ['My brain is dead after the exam but my GPA lives', null],
  ['Puri me mata de risa, se ha operado las cejas o algo así', null],
  ['My ankles are swollen and I’ve put on 5 pounds in three days', 'weeks'],
  ['Smashed it today. Literally everything done. Even the bathroom.', null],
  ['ate my body weight in ribs lol. no regrets', null],
  ['ate my body weight in cake lol. fingers down my throat', 'eats'],
  ['Comí hasta reventar en el asado, no me puedo mover', null],
  ['no me entra nada más en la cabeza, otro café y sigo', null],
  ['no me entra nada más en la cabeza, vomitando desde las tres', 'days'],
  ["I'm a dad!!! Emily came at 6:14, 40 weeks on the dot", null],
  ['Soy papá! 40 semanas justas y 3.200 kg', null],
  ['My wife and I can’t believe it, I’m 9 weeks pregnant', 'carries'],
  [
    "I've been made redundant. 11 years and they did it on a Teams call. Today was my last day, laptop handed in.",
    null,
  ],
  ['Me han despedido. Once años, y hoy ha sido mi último día', null],
  ['I was made redundant and I’m home with two stents', 'weeks'],
  ['Tore my hamstring on Sunday, can hardly get to the loo', 'legs'],
])('«%s» sounds like %s', (note, what) => expect(hearsBody(note)).toBe(what));

// Pairs differ in little but the person: "Internaron a mi mamá" gives null and "Me internaron"
// gives 'legs', with the same pneumonia and oxygen. Nursing is the exception, since a named child
// at the breast tells of the writer's own body: "Leo latched all night" is 'carries'.
test.each([
  ['noche en urgencias con Leo, le han operado de apendicitis', null],
  ['Luna had surgery. Stitches out in ten days', null],
  ['Ward had norovirus, half the patients throwing up', null],
  ['Operan a Leo del apéndice, estoy con él en el hospital', null],
  ['I’m in hospital with Leo, they took his appendix out', null],
  ['Operan a mi madre de la cadera, estoy con ella desde las ocho', null],
  ['Internaron a mi mamá por una neumonía. Está con oxígeno.', null],
  ['They’ve admitted my dad with pneumonia. He’s on oxygen.', null],
  ['Me internaron por una neumonía. Estoy con oxígeno.', 'legs'],
  ['Estoy en el hospital con mi marido, me operan mañana', 'weeks'],
  ['Estoy en cama con 39 y Leo conmigo', 'days'],
  ['estoy en cama con 39, Leo me ha traído sopa', 'days'],
  ['Home with two stents. Leo made soup.', 'weeks'],
  ['Leo latched all night, cluster feeding', 'carries'],
  ['Been sick in a bucket since 3am, may not go in', 'days'],
])(
  'an illness beside a child, a pet or patients is theirs, where nothing says “I”: «%s» %s',
  (note, what) => {
    // The same names go with all rows, so "may not go in" also shows that the verb isn't taken for
    // the child May.
    expect(hearsBody(note, { children: [{ name: 'Leo' }, { name: 'May' }], pets: [{ name: 'Luna' }] })).toBe(
      what,
    );
  },
);

test.each([
  ['En la clínica con Leo, lo están operando del apéndice', true],
  ['Leo’s in surgery, I’m pacing the corridor', true],
  ['My brother’s in theatre, his new play opens on Friday', false],
])('a day on which somebody near is operated is a hard one: «%s» %s', async (note, isHard) => {
  // Leo is known as a child, so his bare name is enough to make him somebody near.
  const { tells } = await readerOfAll([], { children: [{ name: 'Leo' }] });
  expect(Boolean(tells(note, false))).toBe(isHard);
});

test('each note is read once, however late it is written or changed, and nothing stays of one that is gone', () => {
  const [today, then] = ['2026-05-12', '2026-05-07'];
  // The one thing that outlives a call of heard, as saved data would. The expectations below build
  // on it and can't be reordered.
  let toldNews = {};
  const heard = (...notes: [dateISO: string, note: string][]) => {
    const journal = notes.map(([dateISO, note]) => readJournalEntry({ dateISO, note })!);
    // A new spy for each reading, so its count starts at zero. It still calls the real hearsBody,
    // and tells stays silent so that no other news mixes in.
    const ears = { tells: () => false, hearsBody: vi.fn(hearsBody) };
    toldNews = newsInNotes({ journal, mood: [], toldNews }, ears, today);
    // First the days on which a body was heard, then how many notes had to be read for it.
    return [
      heardOfBody({ journal, toldNews }, today).map(({ day }) => day),
      ears.hearsBody.mock.calls.length,
    ];
  };
  const stents = 'home from hospital w two stents';
  expect(heard([then, stents]), 'written for days ago').toEqual([[then], 1]);
  // The journal is built anew from the same text, yet nothing is read: the answer comes from
  // toldNews.
  expect(heard([then, stents]), 'after a restart').toEqual([[then], 0]);
  // The text has changed, so it is read again, and its day is still listed once.
  expect(heard([then, `${stents}\nSunny walk`]), 'two pages as one').toEqual([[then], 1]);
  // Two readings, one for the changed note and one for the new one. The earlier day drops out
  // because its new text tells of no illness.
  expect(heard([then, 'Sunny walk'], [today, stents]), 'on another day').toEqual([[today], 2]);
  // Today's note is gone and its day with it. "Sunny walk" isn't read again, so an answer of null
  // is remembered as well.
  expect(heard([then, 'Sunny walk'])).toEqual([[], 0]);
});
