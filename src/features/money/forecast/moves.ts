import { isRecord, listOr, readFlag, readMap, readNumber, recordOr, textOr } from '#/core/read';
import { keyOf } from '#/storage/storage';
import { createStored } from '#/storage/stored';

/** A monthly saving that the user added. */
type OwnMove = { id: string; name: string; perMonth: number };

/** The user's choices in the projection, kept for the next time. */
export type Tried = {
  years: number;
  /** Savings that were switched on or off by hand, by key. */
  on: Record<string, boolean>;
  /** Amounts that replace the proposed ones, by key. */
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
      on: readMap(on, readFlag),
      amounts: readMap(amounts, readNumber),
      own: listOr(own).flatMap((move) =>
        isRecord(move)
          ? [{ id: textOr(move.id), name: textOr(move.name), perMonth: readNumber(move.perMonth) ?? 0 }]
          : [],
      ),
    };
  },
});
