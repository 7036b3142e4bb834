import { expect, test } from 'vitest';
import { buildRecordingHtml } from './printedRecording';

const BARE = { id: 'r', title: '', createdAt: '', durationSec: 0, transcript: '', summary: null };
const summary = { title: '', summary: 'En corto', keyPoints: ['Punto'], actionItems: ['Tarea'], topics: [] };

test('a recording is printed with its summary, and with its voices where they are known', () => {
  const html = buildRecordingHtml({
    ...BARE,
    title: '<b>Reunión</b>',
    durationSec: 3725,
    createdAt: '2026-05-12T09:41:00',
    summary,
    segments: [
      { speaker: 2, text: 'Hola & adiós' },
      { speaker: 'Marta', text: 'Sí' },
    ],
  });
  expect(html).toContain('<h1>&lt;b&gt;Reunión&lt;/b&gt;</h1>');
  expect(html).toContain('Duración: 62:05');
  expect(html).toContain('En corto');
  expect(html).toMatch(/#0E7490">2<\/b>Voz 2<\/div>Hola &amp; adiós/);
  expect(html).toMatch(/>•<\/b>Marta/);
});

test('one without a summary or a text says so', () => {
  const html = buildRecordingHtml(BARE);
  expect(html).toContain('Sin transcripción.');
  expect(html).not.toContain('class="summary"');
});
