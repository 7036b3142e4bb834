import { afterEach, expect, test, vi } from 'vitest';
import { lookupPetProduct } from './petProduct';

afterEach(() => vi.unstubAllGlobals());

const answering = (...answers: (() => Response)[]) => {
  const fetch = vi.fn(async (_: string) => (answers.shift() ?? (() => new Response('', { status: 500 })))());
  vi.stubGlobal('fetch', fetch);
  return fetch;
};

test('the next site is asked where one is down or knows nothing', async () => {
  const fetch = answering(
    () => {
      throw new Error('offline');
    },
    () => Response.json({ status: 0 }),
    () => Response.json({ status: 1, product: { product_name: 'Pienso' } }),
  );
  expect(await lookupPetProduct('84-012345')).toMatchObject({ name: 'Pienso', barcode: '84012345' });
  expect(fetch.mock.calls.map(([url]) => new URL(url).host.split('.')[0])).toEqual(['world', 'es', 'fr']);
  await expect(lookupPetProduct('84012345')).rejects.toThrow('500');
  answering(() => Response.json({ status: 0 }));
  expect(await lookupPetProduct('84012345')).toBeNull();
});

test('an impossible barcode is not looked up', async () => {
  const fetch = answering();
  expect(await lookupPetProduct('12345')).toBeNull();
  expect(await lookupPetProduct('1'.repeat(19))).toBeNull();
  expect(fetch).not.toHaveBeenCalled();
});
