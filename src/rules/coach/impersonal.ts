import { readText } from '#/core/read';
import { capitalise } from '#/core/text';

/** Where a word begins and ends. \b would take the accents of "Álvaro" and "José" for an edge. */
const BEGIN = '(?<![\\p{L}\\p{N}_])';
const END = '(?![\\p{L}\\p{N}_])';

const TEMPERATURES = new RegExp(
  `${BEGIN}\\d{1,3}\\s*(?:°\\s*[cf]?|grados?(?:\\s+(?:cent[ií]grados?|fahrenheit))?|degrees?(?:\\s+(?:celsius|fahrenheit))?)${END}`,
  'giu',
);

const literally = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

/** Luz and Hope are also words: only what begins with a capital letter is the name. */
function withoutName(found: string): string {
  const [first = ''] = found.trimStart();
  return first === first.toUpperCase() ? '' : found;
}

/** A text without the user's name and without temperatures, so that it can be shared. */
export function depersonalize(text: string, name?: string | null): string {
  const whole = readText(name)?.normalize('NFC');
  const names = whole && [whole, whole.split(/\s+/)[0]!].map(literally).join('|');
  const named = names ? `${BEGIN}(?:${names})${END}` : null;
  const rest = named
    ? text
        .normalize('NFC')
        .replace(new RegExp(`^\\s*${named}\\s*[,:]\\s*`, 'iu'), withoutName)
        .replace(new RegExp(`${named}[,.]?\\s*`, 'giu'), withoutName)
    : text;
  const tidy = rest
    .replace(TEMPERATURES, '')
    .replace(/\s{2,}/g, ' ')
    .replace(/\s+([,.;:!?])/g, '$1')
    .replace(/(?:,\s*){2,}/g, ', ')
    .replace(/^[,.;:]\s*/, '')
    .trim();
  return capitalise(tidy);
}

/** What a model answers when it is asked for a text alone: often with a label, often in quotes. */
export const bareText = (answer: string): string =>
  answer
    .trim()
    .replace(/^(?:reflexi[oó]n|reflection)\s*:/i, '')
    .trim()
    .replace(/^["'“”‘’«»]+|["'“”‘’«»]+$/g, '')
    .trim();
