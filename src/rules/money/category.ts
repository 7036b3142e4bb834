import { readText } from '#/core/read';
import { fold } from '#/core/text';
import { EDUCATION_KEY } from '#/data/money/categories';

const EDUCATION = new Set(['educacion', 'education']);

/** The key under which a category is kept. Education came in several spellings; it is one category. */
export function categoryKey(value: unknown): string {
  const key = readText(value) ?? '';
  return key.length >= 9 && key.length <= 10 && EDUCATION.has(fold(key)) ? EDUCATION_KEY : key;
}
