import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { scriptProxy } from '../proxy.fixture';
import { aiLetterWords } from './letter';

const words = { headline: 'Tu viaje', why: 'Faltan 5 días.', cta: 'Ver viaje' };
const subject = { words, facts: { daysUntil: 5 }, name: 'Ana', partOfDay: 'morning' };

test.each([
  [{ headline: 'Lisboa te espera', why: 'En 5 días sales.' }, 'Lisboa te espera'],
  [{ headline: 'Lisboa te espera', why: 'En 6 días sales.' }, undefined],
  [{ headline: '', why: 'En 5 días sales.' }, undefined],
  [{ status: 500 }, undefined],
])(
  'the AI’s wording is taken only when it is complete and its numbers are right: %j',
  async (answer, headline) => {
    scriptProxy(answer);
    const said = await aiLetterWords(subject);
    expect([said?.headline, said?.cta]).toEqual([headline, headline && 'Ver viaje']);
  },
);
