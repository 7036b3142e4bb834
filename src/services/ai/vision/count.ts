import { readAmount, readList, readText, round } from '#/core/read';
import { sum } from '#/core/stats';
import { pick } from '#/i18n/pick';
import { jsonPrompt } from '../jsonPrompt';
import { lookAt, type Photo } from './look';

export type ObjectCount = {
  total: number;
  label: string | null;
  items: { label: string; count: number }[];
  note: string | null;
};

const MOST_KINDS = 40;

export const COUNT_PROMPT = (target?: string | null) =>
  jsonPrompt({
    task: `${pick(
      'Eres experto en contar objetos en una foto: inventario, piezas, productos, fruta, monedas, cajas, personas.',
      'You are an expert at counting objects in a photo: inventory, parts, products, fruit, coins, boxes, people.',
    )} ${
      target
        ? pick(
            `La persona quiere contar ${JSON.stringify(target)}: cuenta solo eso y olvida lo demás.`,
            `The person wants to count ${JSON.stringify(target)}: count only that and ignore the rest.`,
          )
        : pick(
            'No se ha dicho qué contar: identifica el objeto que más se repite y cuéntalo.',
            'Nobody said what to count: identify the object that repeats most and count it.',
          )
    }`,
    answer: {
      total: pick('entero: todo lo contado, o null', 'integer: everything counted, or null'),
      label: pick('qué has contado, en español, o null', 'what you counted, in English, or null'),
      items: [{ label: pick('tipo de objeto', 'kind of object'), count: pick('entero', 'integer') }],
      note: pick(
        'una frase corta si la cuenta es aproximada o hay objetos tapados, o null',
        'one short sentence when the count is approximate or objects are hidden, or null',
      ),
    },
    rules: [
      pick(
        '`total` es la cuenta completa, un entero desde 0. Con varios tipos distintos, desglósalos en `items` y `total` es su suma; con uno solo, `items` puede quedar vacío.',
        '`total` is the whole count, an integer from 0. With several distinct kinds, break them down in `items` and make `total` their sum; with one kind, `items` may be empty.',
      ),
      pick(
        'Si hay objetos superpuestos, borrosos o cortados por el borde, estima y explícalo en la nota.',
        'Where objects overlap, are blurred or cut off by the edge, estimate and explain it in the note.',
      ),
      pick('Si no hay nada que contar, `total` es null.', 'When nothing can be counted, `total` is null.'),
    ],
  });

const readCount = (value: unknown) => {
  const count = readAmount(value);
  return count === null ? null : round(count);
};

/** Counts what the user names, or whatever there is most of. */
export const countObjects = ({
  hint,
  ...photo
}: Photo & { hint?: string | null }): Promise<ObjectCount | null> =>
  lookAt(photo, {
    prompt: COUNT_PROMPT(readText(hint, 120)),
    maxTokens: 600,
    read: (answer) => {
      const items = readList(
        answer.items,
        (item) => {
          const [label, count] = [readText(item.label), readCount(item.count)];
          return label && count !== null ? { label, count } : null;
        },
        MOST_KINDS,
      );
      const total = readCount(answer.total) ?? sum(items.map(({ count }) => count));
      if (readCount(answer.total) === null && !items.length) return null;
      return { total, label: readText(answer.label), items, note: readText(answer.note) };
    },
  });
