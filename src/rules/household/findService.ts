import { wordsOf } from '#/core/text';
import { type HomeService, SERVICE_CATALOG } from '#/data/household/services';
import { EVERYDAY_WORDS } from '#/data/household/serviceWords';

/** Shorter words say too little, except for some names. */
const SHORT = ['gas', 'luz', 'tv'];
const meaningful = (text: string): string[] =>
  wordsOf(text).filter((word) => word.length > 3 || SHORT.includes(word));

/** "grifo" and "grifos", "gotea" and "gotear". */
const isAkin = (one: string, other: string): boolean =>
  one === other ||
  (Math.min(one.length, other.length) > 3 && (one.startsWith(other) || other.startsWith(one)));

const points = (wanted: readonly string[], text: string, each: number): number => {
  const words = meaningful(text);
  return each * wanted.filter((word) => words.some((known) => isAkin(word, known))).length;
};

/** The services of the catalogue that fit what somebody has typed, the best first. Works without a connection. */
export function findServices(typed: string, most = 4): HomeService[] {
  const wanted = meaningful(typed);
  const found = SERVICE_CATALOG.map((service) => {
    const { key, label, desc, query } = service;
    const both = (text?: { es: string; en: string }) => (text ? `${text.es} ${text.en}` : '');
    const score =
      points(wanted, both(label), 3) +
      points(wanted, both(desc), 2) +
      points(wanted, both(query), 1) +
      points(wanted, EVERYDAY_WORDS[key] ?? '', 3);
    return { service, score };
  }).filter(({ score }) => score > 0);
  return found
    .sort((a, b) => b.score - a.score)
    .slice(0, most)
    .map(({ service }) => service);
}
