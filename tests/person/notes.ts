/*
 * Provides notes, voice recordings and document summaries, written out in both languages in fixed
 * tables. Nothing is drawn at random: the position in a table and the number of the yearly copy
 * decide each id and date of creation. The tables are repeated once per year of the period, so a
 * long period has a large archive and a short one still has the full set. The language is chosen
 * while the entries are built, so the result holds a single language, and the recordings derive
 * their transcript, segments and summary from the same turns.
 */
import { addDays } from '#/core/days';
import type { Area } from '.';
import { instant } from './life';

/** The title, the text, and whether the note is pinned. */
const NOTES = [
  ['Wifi de casa', 'Home Wi-Fi', 'girasol-4821', 'sunflower-4821', true],
  [
    'Tallas',
    'Sizes',
    'Hugo: 134, pie 35\nVega: 110, pie 28\nPapá: L, pie 43\nAbuela: M, pie 38\nLolo: arnés M',
    'Hugo: 134, shoe 35\nVega: 110, shoe 28\nDad: L, shoe 43\nGrandma: M, shoe 38\nLolo: harness M',
    true,
  ],
  ['Marta', 'Marta', '4071 B, 2.º izda.', '4071 B, 2nd left', true],
  [
    'Tutoría de Hugo',
    'Hugo’s school talk',
    'Lee mejor en voz alta. Le cuestan los problemas de dos pasos. Practicar diez minutos los martes y los jueves, con las fichas azules. Preguntar por el cambio de sitio, que ahora no ve bien la pizarra.',
    'He reads better aloud. Two-step problems are hard for him. Practise ten minutes on Tuesdays and Thursdays with the blue cards. Ask about another seat, he can’t see the board well.',
    false,
  ],
  ['Regalo para Marta', 'A present for Marta', 'Plantas, no velas', 'Plants, no candles', false],
  ['', '', 'Gotea la llave del baño, llamar a Julián', 'The bathroom tap drips, call Julián', false],
  [
    'Ideas para agosto',
    'Ideas for August',
    'Menorca con mis padres o la casa de Asturias. En Asturias cabe Lolo y se duerme con manta. '.repeat(6),
    'Menorca with my parents or the house in Asturias. There is room for Lolo there, and one sleeps under a blanket. '.repeat(
      6,
    ),
    false,
  ],
  [
    'Preguntas al pediatra',
    'Questions for the paediatrician',
    '¿Cuándo le toca la vacuna a Vega? ¿Sirve el mismo jarabe para los dos? ¿Y si vuelve la tos por la noche?',
    'When is Vega’s vaccination due? Does the same syrup work for both? And if the cough is back at night?',
    false,
  ],
  ['Libros', 'Books', 'El que dijo Pablo, de una isla', 'The one Pablo said, about an island', false],
] as const;

/**
 * One thing said in a recording. The voice is a number that tells speakers apart within that
 * recording only; voice 1 in one recording has no link to voice 1 in another. The order of the
 * turns is the order of the talk, and the summary takes its opening from the first two.
 */
type Turn = readonly [voice: number, es: string, en: string];

/** The age in days, the length in minutes and seconds, the title, the tasks, and who said what. */
const RECORDINGS: readonly (readonly [
  number,
  number,
  string,
  string,
  readonly (readonly [string, string])[],
  readonly Turn[],
])[] = [
  [
    0,
    758,
    'Tutoría de Vega',
    'Vega’s school talk',
    [
      ['Leer diez minutos cada noche', 'Read ten minutes every night'],
      ['Firmar la salida al museo el viernes', 'Sign for the museum trip on Friday'],
      ['Llevar botas de agua el jueves', 'Bring rain boots on Thursday'],
    ],
    [
      [
        1,
        'Vega ha dado un salto con la lectura: ya lee frases enteras ella sola.',
        'Vega has leapt ahead in reading: she reads whole sentences by herself.',
      ],
      [2, 'En casa le lee cuentos a su hermano.', 'At home she reads stories to her brother.'],
      [
        1,
        'Pues diez minutos cada noche le vendrían genial. Y ahora pide ayuda cuando no entiende algo.',
        'Ten minutes every night would be great then. And she asks for help now when she doesn’t understand.',
      ],
      [2, 'Eso también lo notamos nosotros.', 'We noticed that, too.'],
      [
        1,
        'Le cuesta esperar su turno; en clase lo practicamos.',
        'Waiting for her turn is hard; we practise it in class.',
      ],
    ],
  ],
  [
    2,
    185,
    'Cumpleaños de Hugo',
    'Hugo’s birthday',
    [
      ['Encargar la tarta', 'Order the cake'],
      ['Llamar al parque de bolas', 'Call the play park'],
    ],
    [
      [
        1,
        'Serán doce niños, y la tarta que sea de chocolate.',
        'Twelve children are coming, and the cake should be chocolate.',
      ],
    ],
  ],
  [
    5,
    401,
    'Revisión de la perra',
    'The dog’s check-up',
    [['Pedir cita para la vacuna', 'Book the vaccination']],
    [
      [1, 'Está muy bien de peso, y los dientes limpios.', 'Her weight is fine and her teeth are clean.'],
      [2, '¿Y la pata?', 'And the paw?'],
      [
        1,
        'Ya no le duele. En un mes toca la vacuna.',
        'It no longer hurts. The vaccination is due in a month.',
      ],
    ],
  ],
  [
    14,
    2472,
    'Reunión de vecinos',
    'Neighbours’ meeting',
    [],
    [
      [1, 'El ascensor se arregla en junio.', 'The lift is repaired in June.'],
      [2, '¿Quién lo paga?', 'Who pays for it?'],
      [3, 'Sale del fondo.', 'It comes out of the fund.'],
      [4, 'Yo voto que sí.', 'I vote yes.'],
    ],
  ],
  [
    18,
    48,
    'Idea para el trabajo',
    'An idea for work',
    [],
    [
      [
        1,
        'Una feria pequeña, solo con los clientes de siempre.',
        'A small fair, only with the usual clients.',
      ],
    ],
  ],
  [23, 76, 'Canción de Vega', 'Vega’s song', [], [[1, 'La la la.', 'La la la.']]],
  [
    30,
    150,
    'Lista de la mudanza',
    'The list for the move',
    [],
    [[1, 'Cajas, cinta, mantas viejas y las llaves.', 'Boxes, tape, old blankets and the keys.']],
  ],
];

/**
 * English for the Spanish tags of the documents. A tag without an entry here is shown as it
 * stands, which is how 'Madrid' passes through unchanged. A new tag that does need translating
 * must be added, or the English data shows it in Spanish without an error. The lookup happens for
 * the document's own tags, and for the topics and tags of its summary, so the three lists agree.
 */
const TAGS_EN: Record<string, string> = {
  vivienda: 'housing',
  alquiler: 'rent',
  colegio: 'school',
  ayudas: 'grants',
  casa: 'home',
  luz: 'electricity',
  verano: 'summer',
  viaje: 'trip',
  salud: 'health',
  dinero: 'money',
  trabajo: 'work',
};

/**
 * The kind, the name, the file, the tags, the summary, the main points, the tasks, and the due dates as days from
 * today.
 */
const DOCUMENTS = [
  [
    'scan',
    'contrato',
    'Piso de Palma 18',
    'The flat in Palma 18',
    'Escaneo · 4 págs.',
    ['vivienda', 'alquiler', 'Madrid'],
    'Se renueva solo si no avisas antes del 2 de julio. El contrato es de un año y la dueña paga la caldera.',
    'It renews itself unless you say so before 2 July. The contract runs for a year and the owner pays for the boiler.',
    [
      '1.150 € al mes, antes del día 5.',
      '2.300 € de fianza, que se devuelven al mes de dejar el piso.',
      'La renta sube cada agosto, con el IPC como mucho un 3 %.',
      'La caldera la paga la dueña. Las reparaciones de menos de 80 €, tú.',
    ],
    [
      '1,150 € a month, before the 5th.',
      '2,300 € deposit, returned a month after you leave the flat.',
      'The rent rises every August, by 3% at most.',
      'The owner pays for the boiler. Repairs below 80 € are yours.',
    ],
    [
      ['Firmar las cuatro páginas', 'Sign the four pages'],
      ['Pedir el recibo de la fianza', 'Ask for the receipt of the deposit'],
    ],
    [
      [20, 'Enviar el seguro de hogar', 'Send the home insurance'],
      [51, 'Último día para avisar', 'Last day to give notice'],
      [81, 'Se renueva por un año', 'Renews for a year'],
    ],
  ],
  [
    'url',
    'otro',
    'Cómo pedir la beca comedor',
    'How to apply for school meals',
    'https://colegio.example/becas',
    ['colegio', 'ayudas'],
    'Se pide en junio, por internet.',
    'You apply in June, online.',
    ['Hace falta el certificado de la renta.'],
    ['You need the income certificate.'],
    [],
    [],
  ],
  [
    'pdf',
    'factura',
    'Luz de abril',
    'Electricity in April',
    'luz-abril.pdf',
    ['casa', 'luz'],
    'Este mes son 62,40 €, ocho menos que en marzo.',
    'This month it is 62.40 €, eight less than in March.',
    ['62,40 € se cobran el día 18.'],
    ['62.40 € are charged on the 18th.'],
    [],
    [],
  ],
  [
    'pdf',
    'contrato',
    'Curso de surf',
    'Surfing course',
    'surf.pdf',
    ['verano'],
    'Cinco mañanas en julio, con tabla.',
    'Five mornings in July, board included.',
    ['La tabla se entrega con 60 € de fianza, que vuelven el último día.'],
    ['The board comes with a deposit of 60 €, returned on the last day.'],
    [],
    [],
  ],
  [
    'pdf',
    'recibo',
    'Furgoneta de agosto',
    'The van in August',
    'furgoneta.pdf',
    ['viaje'],
    'La recoges el 3 de agosto en Atocha.',
    'You pick it up on 3 August at Atocha.',
    ['Se bloquean 300 € de fianza en la tarjeta al recoger las llaves.'],
    ['A deposit of 300 € is blocked on the card when you get the keys.'],
    [],
    [],
  ],
  [
    'scan',
    'carta',
    'Carta del colegio',
    'A letter from school',
    'Escaneo · 1 págs.',
    ['colegio'],
    'El 21 hay excursión a la granja.',
    'On the 21st there is a trip to the farm.',
    ['Cuesta 12 €.'],
    ['It costs 12 €.'],
    [],
    [],
  ],
  [
    'pdf',
    'manual',
    'La lavadora',
    'The washing machine',
    'manual.pdf',
    ['casa'],
    'El filtro se limpia cada dos meses.',
    'The filter is cleaned every two months.',
    ['El error E20 es el desagüe.'],
    ['Error E20 is the drain.'],
    [],
    [],
  ],
  [
    'pdf',
    'informe',
    'Analítica de marzo',
    'Blood test in March',
    'analitica.pdf',
    ['salud'],
    'Todo en su sitio, la vitamina D un poco baja.',
    'Everything in place, vitamin D a little low.',
    ['Repetir en un año.'],
    ['Repeat it in a year.'],
    [],
    [],
  ],
  [
    'pdf',
    'estado_cuenta',
    'Banco, primer trimestre',
    'Bank, first quarter',
    'banco.pdf',
    ['dinero'],
    'Entra un poco más de lo que sale.',
    'A little more comes in than goes out.',
    ['Las comisiones suman 12 €.'],
    ['The fees add up to 12 €.'],
    [],
    [],
  ],
  [
    'url',
    'otro',
    'Rutas con niños en Asturias',
    'Walks with children in Asturias',
    'https://rutas.example/asturias',
    ['viaje'],
    'Tres paseos cortos y sin coche.',
    'Three short walks without a car.',
    ['El del río tiene sombra.'],
    ['The one by the river is in the shade.'],
    [],
    [],
  ],
  [
    'pdf',
    'cv',
    'Currículum 2026',
    'CV 2026',
    'cv.pdf',
    ['trabajo'],
    'Dos páginas, con la feria de Valencia.',
    'Two pages, with the Valencia fair.',
    ['Falta la foto nueva.'],
    ['The new photo is missing.'],
    [],
    [],
  ],
  [
    'pdf',
    'factura',
    'Dentista de Hugo',
    'Hugo’s dentist',
    'dentista.pdf',
    ['salud'],
    'La revisión son 45 €, ya pagados.',
    'The check-up is 45 €, already paid.',
    ['La próxima, en noviembre.'],
    ['The next one is in November.'],
    [],
    [],
  ],
] as const;

/**
 * Document dates step back 6 days per entry, from today for the first to 66 days ago for the
 * twelfth. Deadlines count forward from today in each yearly copy, so they don't move back with
 * the document. The main points are paired by position in the two languages: a missing English
 * point becomes an empty text, so both lists need the same length and order. For English, a scan's
 * file name has its Spanish words replaced, which turns 'Escaneo · 4 págs.' into 'Scan · 4 pages';
 * names without those words stay the same.
 */
export const notes: Area = ({ today, say, days }) => {
  // Counts back from today, so 0 is today and a larger number is older. Noon is the default time,
  // and the recordings pass their own.
  const ago = (count: number, time = '12:00') => instant(addDays(today, -count), time);
  // The number of copies of each table, at least one. Three years are 1096 days, and 1096 / 365
  // rounds to 3. A period of 91 days would round to 0, and without the lower bound the person
  // would have no notes at all. A copy isn't cut to the period, so with a short one some entries
  // are dated before its first day.
  const years = Math.max(1, Math.round(days.length / 365));
  return {
    notes: Array.from({ length: years }, (_, year) =>
      NOTES.map(([es, en, text, textEn, isPinned], at) => {
        // Each yearly copy lies 365 days further back, and the notes in it are 3 days apart. The
        // first note is from yesterday, the ninth from 25 days ago, and the first of the second
        // copy from 366 days ago. As 25 is far below 365, the copies don't overlap. The time is
        // kept in milliseconds here, while recordings and documents keep the ISO text.
        const when = Date.parse(ago(year * 365 + at * 3 + 1));
        // The year is part of the id, as the position alone would repeat in each copy. Just the
        // newest copy keeps its pins, so the number of pinned notes stays at three however long
        // the period is. Both times are equal, as for a note that was not edited.
        return {
          id: `note_${year}_${at}`,
          title: say(es, en),
          body: say(text, textEn),
          pinned: isPinned && year === 0,
          color: null,
          createdAt: when,
          updatedAt: when,
        };
      }),
    ).flat(),
    recordings: Array.from({ length: years }, (_, year) =>
      RECORDINGS.map(([daysAgo, durationSec, es, en, tasks, turns], at) => {
        // Counts different speakers, not turns: the voices 1, 2, 1, 2, 1 give 2. This must be
        // known before the segments are built, as it decides whether they name a speaker.
        const voices = new Set(turns.map(([voice]) => voice)).size;
        // With a single voice the speaker is null, so a song or a spoken idea has no speaker
        // label. With two or more, each turn keeps its voice number. The language is settled here,
        // and what follows uses these texts alone.
        const said = turns.map(([voice, text, textEn]) => ({
          speaker: voices > 1 ? voice : null,
          text: say(text, textEn),
        }));
        // One line per turn, without the speakers. The same text serves as the transcript and as
        // the full text, so the two can't differ.
        const transcript = said.map(({ text }) => text).join('\n');
        // The short summary joins the first two turns with a space, and a recording with one turn
        // uses just that one. The main points repeat all turns. A recording from 2 days ago
        // appears again at 367 days in the second copy, with a new id but the same sound address,
        // as the address depends on the position alone.
        return {
          id: `rec_${year}_${at}`,
          title: say(es, en),
          createdAt: ago(year * 365 + daysAgo, '09:11'),
          durationSec,
          transcript,
          fullText: transcript,
          segments: said,
          multiSpeaker: voices > 1,
          audioUri: `https://sound.example/${at}.m4a`,
          summary: {
            title: say(es, en),
            summary: said
              .slice(0, 2)
              .map(({ text }) => text)
              .join(' '),
            keyPoints: said.map(({ text }) => text),
            actionItems: tasks.map(([task, taskEn]) => say(task, taskEn)),
            topics: [],
          },
        };
      }),
    ).flat(),
    docSummaries: Array.from({ length: years }, (_, year) =>
      DOCUMENTS.map(
        ([kind, docType, es, en, fileName, tags, tldr, tldrEn, points, pointsEn, tasks, due], at) => ({
          id: `doc_${year}_${at}`,
          kind,
          docType,
          title: say(es, en),
          fileName: say(fileName, fileName.replace('Escaneo', 'Scan').replace('págs.', 'pages')),
          tags: tags.map((tag) => say(tag, TAGS_EN[tag] ?? tag)),
          podcastScript: null,
          createdAt: ago(year * 365 + at * 6),
          fullText: '',
          summary: {
            title: say(es, en),
            docType,
            tldr: say(tldr, tldrEn),
            sections: [],
            keyPoints: points.map((point, n) => say(point, pointsEn[n] ?? '')),
            actionItems: tasks.map(([task, taskEn]) => say(task, taskEn)),
            deadlines: due.map(([inDays, label, labelEn]) => ({
              label: say(label, labelEn),
              dateISO: addDays(today, inDays),
            })),
            topics: tags.map((tag) => say(tag, TAGS_EN[tag] ?? tag)),
            tags: tags.map((tag) => say(tag, TAGS_EN[tag] ?? tag)),
          },
        }),
      ),
    ).flat(),
  };
};
