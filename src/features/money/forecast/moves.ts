import { isRecord, listOr, readNumber, recordOr, textOr } from '#/core/read';
import { keyOf } from '#/storage/storage';
import { createStored } from '#/storage/stored';

/** A move that the user has thought of. */
export type OwnMove = { id: string; name: string; perMonth: number };

/** What somebody has tried in the projection: it is there again next time. */
export type Tried = {
  years: number;
  /** Moves switched on or off by hand. */
  on: Record<string, boolean>;
  /** Other amounts than those proposed. */
  amounts: Record<string, number>;
  own: OwnMove[];
};

export const tried = createStored<Tried>({
  key: keyOf('future_self'),
  initial: { years: 10, on: {}, amounts: {}, own: [] },
  read: (value) => {
    const { years, on, amounts, own } = recordOr(value);
    return {
      years: readNumber(years) || 10,
      on: recordOr(on) as Tried['on'],
      amounts: recordOr(amounts) as Tried['amounts'],
      own: listOr(own).flatMap((move) =>
        isRecord(move)
          ? [{ id: textOr(move.id), name: textOr(move.name), perMonth: readNumber(move.perMonth) ?? 0 }]
          : [],
      ),
    };
  },
});
