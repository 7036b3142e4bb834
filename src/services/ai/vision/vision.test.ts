/*
 * Runs the vision features against scripted model replies and checks the records they return, the
 * requests they send and how they fail. `scriptProxy` takes the replies in the order in which they
 * will be used and returns the list of requests sent, so a test can script, call and then look at
 * the prompt or the number of calls. Most single-photo features share one table; uploads,
 * recordings, several pages, web articles, comparisons and podcasts have tests of their own. The
 * clock is set before each test, as prompts contain the current day.
 */
import 'fake-indexeddb/auto';
import { beforeEach, expect, test, vi } from 'vitest';
import { changeLang } from '#/i18n/language';
import * as files from '#/services/backendFiles';
import { scriptProxy } from '../proxy.fixture';
import { transcribeAudio } from './audio';
import { extractBNPLPlan } from './bnpl';
import { analyzeCapture } from './capture';
import { readOdometer, scanDashboardLight } from './car';
import { compareDocuments, docToBriefBlock } from './compare';
import { countObjects } from './count';
import { summarizeDocument, summarizeImagesAsDocument, summarizeWebArticle } from './documents';
import { analyzeFoodAuto, analyzeFoodPhoto } from './food';
import { htmlToText } from './htmlText';
import { scanNutritionLabel } from './labels';
import { identifySpecies } from './nature';
import { buildPodcastScript } from './podcast';
import { analyzeReceiptForLedger, analyzeReceiptLines } from './receipts';
import { extractStatement } from './statement';

// Replaces the upload functions for the whole file; tests that reach an upload set its result
// themselves.
vi.mock('#/services/backendFiles');

/**
 * The content doesn't matter, because the replies are scripted, but it must not be empty: without
 * picture data no request is made.
 */
const photo = { base64: 'AAAA' };
type Look = (photo: { base64: string }) => Promise<unknown>;

beforeEach(() => {
  // Months count from zero, so this is 12 May 2026, half past midnight local time. Only `Date` is
  // faked; real timers keep running, which code that waits or polls depends on.
  vi.useFakeTimers({ now: new Date(2026, 4, 12, 0, 30), toFake: ['Date'] });
  // Set for each test, so that cleaning up after an upload gets a promise, as it would from the
  // real function.
  vi.mocked(files.deleteDocUpload).mockResolvedValue(true);
});

// Each row holds a title, the function, the model's answer and the expected record. An answer
// given as a string is sent as raw text, which allows JSON that breaks off. In the cut receipt the
// last amount becomes null, as a 3 at the break could be the start of a longer number. Its total
// has to be rounded: 1.1 + 2.2 gives 3.3000000000000003 in floating point, and `toEqual` would not
// accept that as 3.3. The count adds only labelled items, 3 + 4 = 7, and leaves the unlabelled 5
// out.
test.each<[string, Look, object | string, unknown]>([
  [
    'a dish needs a name',
    analyzeFoodPhoto,
    { name: '', calories: 450, protein_g: 20, carbs_g: 50, fat_g: 10 },
    null,
  ],
  [
    'figures are figures, or nothing',
    analyzeFoodPhoto,
    { name: 'Lentejas', calories: '450 kcal', protein_g: -50, carbs_g: '40-50 g', fat_g: '10 mg' },
    { name: 'Lentejas', calories: 450, protein_g: null, carbs_g: null, fat_g: null, note: null },
  ],
  ['a label without its values', analyzeFoodAuto, { kind: 'label', food: { name: 'Pan' } }, { kind: 'none' }],
  [
    'a receipt',
    analyzeReceiptForLedger,
    { store: 'La Plaza', date: '11 de mayo de 2026', total: '1.234,50 €', category: 'comida', flow: 'IN' },
    {
      merchant: 'La Plaza',
      date: '2026-05-11',
      amount: 1234.5,
      category: 'comida',
      flow: 'out',
      note: null,
    },
  ],
  ['a receipt without a total', analyzeReceiptForLedger, { merchant: 'La Plaza', amount: 0 }, null],
  [
    'a receipt cut off in the middle keeps its whole lines',
    analyzeReceiptLines,
    '{"merchant":"La Plaza","lines":[{"concept":"Pan","amount":1.1},{"amount":2.2},{"concept":"Café","amount":3',
    {
      merchant: 'La Plaza',
      date: null,
      currency: null,
      category: null,
      note: null,
      total: 3.3,
      lines: [
        { concept: 'Pan', amount: 1.1 },
        { concept: 'Concepto', amount: 2.2 },
        { concept: 'Café', amount: null },
      ],
    },
  ],
  ['nothing but a summary', analyzeCapture, { summary: 'Una pared', tasks: [] }, null],
  [
    'a note on the fridge',
    analyzeCapture,
    {
      shopping: ['leche', { name: ' Pan ' }],
      pantry: [{ title: 'Arroz', qty: '2', unit: 'kg' }],
      events: [{ title: 'Cena', date: 'June 20, 2026' }, { title: 'Yoga' }],
      expenses: [{ total: 12.5 }, { amount: -3 }],
      assignments: [{ name: 'Ensayo', deadlineISO: '2026-06-01' }],
    },
    {
      summary: null,
      shopping: [{ name: 'Pan' }],
      pantry: [{ name: 'Arroz', qty: 2, unit: 'kg' }],
      events: [
        { title: 'Cena', dateISO: '2026-06-20', note: null },
        { title: 'Yoga', dateISO: '', note: null },
      ],
      expenses: [{ amount: 12.5, currency: null, category: 'otros', note: null, dateISO: '' }],
      tasks: [],
      notes: [],
      meds: [],
      assignments: [{ title: 'Ensayo', dueDateISO: '2026-06-01' }],
      goals: [],
    },
  ],
  ['a label with only sugar and sodium', scanNutritionLabel, { sugar_g: 3, sodium_mg: 20 }, null],
  [
    'an unknown severity',
    scanDashboardLight,
    { light: 'Neumáticos', severity: 'amarillo' },
    { light: 'Neumáticos', meaning: null, severity: 'warning', action: null },
  ],
  [
    'a severity in other letters',
    scanDashboardLight,
    { light: 'Batería', severity: 'Crítico' },
    { light: 'Batería', meaning: null, severity: 'critical', action: null },
  ],
  [
    'a red light that is called harmless',
    scanDashboardLight,
    { light: 'Presión de aceite', severity: 'info' },
    { light: 'Presión de aceite', meaning: null, severity: 'critical', action: null },
  ],
  ['an odometer', readOdometer, { value: '120.500', unit: 'MI ' }, { value: 120500, unit: 'mi' }],
  [
    'a count without its total',
    countObjects,
    { total: null, items: [{ label: 'pera', count: 3 }, { label: 'uva', count: 4 }, { count: 5 }] },
    {
      total: 7,
      label: null,
      note: null,
      items: [
        { label: 'pera', count: 3 },
        { label: 'uva', count: 4 },
      ],
    },
  ],
  [
    'a species always carries a warning',
    identifySpecies,
    { kind: ' PLANT', commonName: 'Adelfa', confidence: 'muy' },
    {
      kind: 'plant',
      commonName: 'Adelfa',
      scientificName: null,
      confidence: 'media',
      facts: [],
      care: [],
      safety: [],
      note: expect.stringContaining('no comas'),
    },
  ],
  [
    'a payment plan, in the words of another answer',
    extractBNPLPlan,
    {
      merchant: 'Zara',
      provider: 'Zip (Quadpay)',
      installments: [
        { date: '2026-06-12', amount: '25,50' },
        { date: 'soon', amount: 3 },
      ],
    },
    {
      acreedor: 'Zara',
      proveedor: 'zip',
      displayName: 'Zip · Zara',
      moneda: '',
      totalAdeudado: 25.5,
      sumaCuotas: 25.5,
      cuotaMensual: 25.5,
      cadencia: 'unknown',
      cuadra: true,
      cuotas: [{ fechaISO: '2026-06-12', monto: 25.5 }],
    },
  ],
  ['a photo of anything else', extractBNPLPlan, { acreedor: null, cuotas: [] }, null],
  [
    'a statement',
    extractStatement,
    {
      header: { accountLast4: '****1234', periodEnd: '30/04/2026' },
      lines: [{ date: '2026-04-03', desc: 'SUPER', value: -25, drCr: 'Cargo' }, { balance: 3 }],
    },
    {
      header: {
        statementType: null,
        periodStart: null,
        periodEnd: '2026-04-30',
        accountLast4: '1234',
        openingBalance: null,
        closingBalance: null,
        currency: null,
      },
      lines: [
        {
          txnDate: '2026-04-03',
          postDate: null,
          rawDescription: 'SUPER',
          amount: -25,
          drCr: 'D',
          balance: null,
        },
      ],
    },
  ],
])('%s', async (_, look, answer, record) => {
  scriptProxy(answer);
  // `toEqual` passes over keys that are undefined, but null and a missing key are different to it,
  // so the nulls in the table are part of the contract.
  expect(await look(photo)).toEqual(record);
});

test('an answer of no use is null, a failure is thrown, and without a picture nothing is asked', async () => {
  // Nothing at all, plain prose, and valid JSON that is a list and not a record.
  for (const reply of ['', 'No veo nada.', '[1]']) {
    scriptProxy(reply);
    expect(await analyzeReceiptForLedger(photo)).toBeNull();
  }
  // Now `setTimeout` is faked as well. This has to come before the call, or its timeout would be
  // set on the real clock; the next `beforeEach` goes back to faking `Date` alone.
  vi.useFakeTimers();
  scriptProxy('silence');
  // The expectation is attached before time moves on and awaited afterwards. Otherwise the promise
  // would reject with no handler, and the run would report an unhandled rejection.
  const late = expect(analyzeReceiptForLedger(photo)).rejects.toThrow('tarda demasiado');
  // Moves the clock on by 90 seconds without really waiting, and lets pending promises run in
  // between.
  await vi.advanceTimersByTimeAsync(90_000);
  await late;
  // No reply is scripted, since an empty picture must return null before any request goes out.
  const sent = scriptProxy();
  expect(await analyzeReceiptForLedger({ base64: '' })).toBeNull();
  expect(sent).toHaveLength(0);
});

test('a caller can tell a failed request from a photo with nothing on it', async () => {
  const onFailure = vi.fn();
  // Two replies for two calls: first an answer without usable content, then an HTTP error whose
  // message is to reach the caller.
  scriptProxy('No veo nada.', { status: 429, body: { error: 'Vuelve mañana.' } });
  await scanNutritionLabel({ ...photo, onFailure });
  // Has to stand between the two calls; after the second one it could no longer show that the
  // first stayed silent.
  expect(onFailure).not.toHaveBeenCalled();
  await scanNutritionLabel({ ...photo, onFailure });
  expect(onFailure).toHaveBeenCalledWith(new Error('Vuelve mañana.'));
});

// Guards against taking the day from UTC: at 00:30 on 12 May in a zone ahead of UTC, the UTC date
// is still 11 May.
test('just after midnight a prompt names the local day', async () => {
  // One empty record for each call; only the prompts that were sent are looked at.
  const sent = scriptProxy({}, {});
  await analyzeCapture(photo);
  await analyzeReceiptLines(photo);
  expect(sent[0]?.body.prompt).toContain('Hoy es martes 2026-05-12 (el año actual es 2026).');
  expect(sent[1]?.body.prompt).toContain('HOY es 2026-05-12');
});

/**
 * Makes base64 text for a given number of bytes. Four characters carry three bytes, so 3,000,000
 * bytes need 4,000,000 characters, and 3,000,001 need 4,000,001.33, rounded up to 4,000,002.
 */
const bytes = (count: number) => 'A'.repeat(Math.ceil(count / 0.75));
/**
 * The kind in other letters and the repeated tag with a space after it show that the answer is
 * cleaned on its way into the summary.
 */
const summary = { title: 'Contrato', docType: 'Contrato', tags: ['Casa', 'casa ', 'Alquiler'] };

test('a large PDF is read through a link, and its upload is gone afterwards, also when the call fails', async () => {
  const upload = vi.mocked(files.uploadDocForSummary);
  upload.mockResolvedValue({ path: 'me/1.pdf', signedUrl: 'https://files.test/1' });

  // The first entry uses other field names and a date with a time, and is kept. The second has a
  // label but no day that can be told, so it is missing from the result.
  const deadlines = [
    { what: 'Renovar', date: '2026-06-20T10:00' },
    { label: 'Pagar', when: 'mañana' },
  ];
  let sent = scriptProxy({ ...summary, deadlines });
  expect(await summarizeDocument({ base64: bytes(3_000_000) })).toEqual({
    title: 'Contrato',
    docType: 'contrato',
    tldr: null,
    sections: [],
    keyPoints: [],
    actionItems: [],
    deadlines: [{ label: 'Renovar', dateISO: '2026-06-20' }],
    topics: ['Casa', 'Alquiler'],
    tags: ['Casa', 'Alquiler'],
  });
  // Exactly 3,000,000 bytes still go inline, without an upload, and the type defaults to PDF.
  expect([upload.mock.calls.length, sent[0]?.body.mime]).toEqual([0, 'application/pdf']);

  sent = scriptProxy({ status: 500 });
  // One byte more takes the way through the link. The request fails here on purpose, to show that
  // the upload is removed even then.
  await expect(summarizeDocument({ base64: bytes(3_000_001) })).rejects.toThrow();
  expect(sent[0]?.body).toMatchObject({ fileUrl: 'https://files.test/1' });
  // Polls until the call is seen, because the removal need not have happened by the time the
  // summary rejects.
  await vi.waitFor(() => expect(files.deleteDocUpload).toHaveBeenCalledWith('me/1.pdf'));

  // If the upload fails, a large document gives null and no model request is made, unlike a
  // recording, which falls back to inline data.
  upload.mockResolvedValue(null);
  sent = scriptProxy(summary);
  expect(await summarizeDocument({ base64: bytes(3_000_001) })).toBeNull();
  expect(sent).toHaveLength(0);
});

test('a recording tells who speaks; one that cannot be uploaded is sent as it is', async () => {
  vi.mocked(files.uploadAudioForTranscription).mockResolvedValue(null);
  // The blank segment is to vanish, and the blank speaker is to become null while its text stays.
  const segments = [
    { speaker: 'Hablante 1', text: 'Hola' },
    { text: ' ' },
    { speaker: ' ', text: '¿Qué tal?' },
  ];
  // The reply contradicts itself: `multiSpeaker` is false next to a count of 2.6. The count is
  // rounded to 3, and more than one speaker makes the flag true.
  const sent = scriptProxy({ language: 'es', multiSpeaker: false, speakerCount: 2.6, segments });
  expect(await transcribeAudio({ base64: bytes(900_001), lang: ' ' })).toEqual({
    language: 'es',
    multiSpeaker: true,
    speakerCount: 3,
    segments: [
      { speaker: 'Hablante 1', text: 'Hola' },
      { speaker: null, text: '¿Qué tal?' },
    ],
    fullText: 'Hola\n¿Qué tal?',
  });
  // The recording travels in the same field as a picture, despite the field's name.
  expect(sent[0]?.body).toHaveProperty('imageBase64');
  // The reply breaks off inside `fullText`. The segments are whole, so the text is put together
  // from them, joined by line breaks, and "Ho" is not used.
  scriptProxy('{"segments":[{"text":"Hola"},{"text":"¿Qué tal?"}],"fullText":"Ho');
  expect((await transcribeAudio(photo))?.fullText).toBe('Hola\n¿Qué tal?');
});

test('a recording in which nobody speaks is no failure; an empty answer is one', async () => {
  const onFailure = vi.fn();
  // The first reply is a valid record that says nobody spoke, the second is empty. Both give null,
  // and only `onFailure` tells them apart.
  scriptProxy({ language: null, segments: [], fullText: '' }, '');
  expect(await transcribeAudio({ ...photo, onFailure })).toBeNull();
  expect(onFailure).not.toHaveBeenCalled();
  expect(await transcribeAudio({ ...photo, onFailure })).toBeNull();
  expect(onFailure).toHaveBeenCalledOnce();
});

test('pages are read in order and keep their numbers, also after a page without text', async () => {
  // Three replies for the pages and one for the summary made from their text. The order matters,
  // as each request uses up the next reply.
  const sent = scriptProxy('Uno: el arrendador entrega la vivienda.', '', 'Tres: firma.', summary);
  const told: string[] = [];
  const onProgress = (done: number, total: number) => told.push(`${done}/${total}`);
  const read = await summarizeImagesAsDocument({ pages: ['a', 'b', 'c'], onProgress });
  // The second page gave no text, so it has no heading, yet the third is still called page 3 and
  // not 2.
  expect(read?.fullText).toBe(
    '--- Página 1 ---\nUno: el arrendador entrega la vivienda.\n\n--- Página 3 ---\nTres: firma.',
  );
  // Progress starts at 0/3 before any page is done and also counts the page without text. Four
  // requests are three pages and one summary.
  expect([told, sent.length]).toEqual([['0/3', '1/3', '2/3', '3/3'], 4]);
});

// No time is measured: a search that starts over at every "<" would take quadratic time on these
// inputs and run into the test's time limit. Only the leading "a" is text, hence the length of 1.
test('a page full of unclosed tags is read quickly', () => {
  expect(htmlToText(`a${'<script'.repeat(100_000)}`).length).toBe(1);
  expect(htmlToText(`a${'<'.repeat(300_000)}`).length).toBe(1);
});

test('a web page is read by the phone, and by the server where the browser may not', async () => {
  // The script must vanish with its content, the three line breaks shrink to two, and the doubly
  // escaped sign comes out as "<".
  const article = `<script>x</script><p>${'Texto '.repeat(40)}</p>\n\n\n<b>fin&amp;lt;</b>`;
  const asked: string[] = [];
  // Takes a function and not a response, so that the page request can also throw. The app's own
  // endpoints are told by the end of their address; any other address counts as the page.
  const fetched = (page: () => Response) =>
    vi.stubGlobal('fetch', async (url: string) => {
      asked.push(new URL(url).pathname);
      if (url.endsWith('/gemini')) return Response.json({ text: JSON.stringify(summary) });
      if (url.endsWith('/fetchurl')) return Response.json({ ok: true, text: 'Del servidor '.repeat(20) });
      return page();
    });
  fetched(() => new Response(article));
  const read = await summarizeWebArticle(' https://diario.test/a ');
  expect(read?.fullText).toBe(`${'Texto '.repeat(40).trim()} \n\n fin<`);
  // A browser's `fetch` rejects with a `TypeError` when another site doesn't allow the request,
  // which is what sends the article to the server.
  fetched(() => {
    throw new TypeError('Failed to fetch');
  });
  expect((await summarizeWebArticle('https://diario.test/a'))?.fullText).toMatch(/^Del servidor/);
  // Both runs in one list: the page and the model, then the page, the server's fetch and the
  // model. The server is asked only after the direct request has failed.
  expect(asked).toEqual(['/a', '/gemini', '/a', '/fetchurl', '/gemini']);
  expect(await summarizeWebArticle('ftp://diario.test/a')).toBeNull();
});

test('documents are compared as far as they have a summary', async () => {
  const doc = (title: string) => ({ title, summary: { tldr: 'Breve', actionItems: ['Firmar'] } });
  // Only one of the two has a summary, and a comparison needs at least two.
  expect(await compareDocuments({ docs: [doc('A'), { title: 'B', summary: null }] })).toBeNull();
  // An empty cell becomes a dash, a missing topic the word "Aspecto", and `aspect` is read as the
  // topic. The last entry has neither a topic nor cells and is dropped.
  scriptProxy({ differences: [{ byDoc: ['', 'x'] }, { aspect: 'Precio' }, { topic: ' ' }] });
  // Six documents go in and five are counted.
  expect(await compareDocuments({ docs: 'ABCDEF'.split('').map(doc) })).toMatchObject({
    count: 5,
    differences: [
      { topic: 'Aspecto', byDoc: ['—', 'x'] },
      { topic: 'Precio', byDoc: [] },
    ],
  });
  // Nothing in this file sets the language back, so tests added below this line run in English.
  changeLang('en');
  // The index counts from zero but the heading from one, and a missing title is replaced by a
  // general word.
  expect(docToBriefBlock({ summary: { actionItems: ['Sign'] } }, 0)).toBe(
    'DOCUMENT 1: Document\nActions: Sign',
  );
});

// In these rows a further paragraph is still taken after 1,000 characters, but none after 1,500 or
// 2,000. The first one stands even with 3,000, so a script isn't left empty by one long paragraph.
test.each([
  [[1000, 1000, 100], 2],
  [[500, 500, 500, 500, 500], 3],
  [[3000], 1],
])('of paragraphs with %s characters, %i fit into the podcast', async (lengths, count) => {
  scriptProxy({ segments: lengths.map((length) => ({ speaker: 'B', text: 'a'.repeat(length) })) });
  const script = await buildPodcastScript({ summaryText: 'Resumen' });
  // Every segment came in as speaker "B", yet a script with a single voice is expected to use "A"
  // throughout.
  expect(script?.map(({ speaker }) => speaker)).toEqual(Array(count).fill('A'));
});
