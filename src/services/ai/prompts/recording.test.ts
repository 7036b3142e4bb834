/*
 * Checks how a transcript is cut into parts, summed up and merged, with the replies scripted in
 * the order the requests are made. A short text takes one request, and its failure reaches the
 * caller; a long one takes a request for each part and one more to merge them, and gets by without
 * those that fail.
 */
import { expect, test } from 'vitest';
import { scriptProxy } from '../proxy.fixture';
import { _chunkText, aiRecordingSummary } from './recording';

/**
 * 'palabra ' has 8 characters, so every eighth one is a space.
 */
const words = (length: number) => 'palabra '.repeat(length / 8).slice(0, length);
const part = (title: string, ...keyPoints: string[]) => ({
  title,
  summary: `${title}.`,
  keyPoints,
  topics: [],
});

test('a long text is cut between words where there are any', () => {
  const parts = _chunkText(words(15_000), 7000);
  // Character 7000 is a space, so a full part ends one short of the limit, at 6999. Two such cuts
  // use up 14,000 characters, and the last 1000 lose their final space.
  expect(parts.map(({ length }) => length)).toEqual([6999, 6999, 999]);
  expect(parts.every((text) => /^palabra.*palabra$/.test(text))).toBe(true);
  // With no space to cut at, the text is split at the limit itself.
  expect(_chunkText('a'.repeat(9000), 7000).map(({ length }) => length)).toEqual([7000, 2000]);
});

test('a short recording is one question; its failure is told, and topics alone are no summary', async () => {
  let sent = scriptProxy(part('Reunión', ...Array(15).fill('punto')));
  // 7000 characters still fit in one request, and the 15 points are cut to 12.
  expect((await aiRecordingSummary({ transcript: 'a'.repeat(7000) }))?.keyPoints).toHaveLength(12);
  expect(sent).toHaveLength(1);
  scriptProxy({ topics: ['trabajo'] });
  expect(await aiRecordingSummary({ transcript: 'Hola' })).toBeNull();
  scriptProxy({ status: 429, body: { error: 'Espera un poco' } });
  await expect(aiRecordingSummary({ transcript: 'Hola' })).rejects.toThrow('Espera un poco');
  sent = scriptProxy();
  expect(await aiRecordingSummary({ transcript: ' ' })).toBeNull();
  expect(sent).toHaveLength(0);
});

test('every part of a long recording that was summed up is kept, also when merging them fails', async () => {
  // Part two and the merge both fail. The result is then built from parts one and three: the first
  // title, the summaries joined, and the point 'b', which both have, listed once.
  const sent = scriptProxy(part('Uno', 'a', 'b'), { status: 500 }, part('Tres', 'b', 'c'), { status: 500 });
  expect(await aiRecordingSummary({ transcript: words(15_000), lang: 'es' })).toEqual({
    title: 'Uno',
    summary: 'Uno. Tres.',
    keyPoints: ['a', 'b', 'c'],
    actionItems: [],
    topics: [],
  });
  expect(sent[1]?.body.prompt).toContain('PARTE 2 de 3');
  expect(sent[1]?.body.prompt).toContain('mayormente en "es".');
});
