import type { RecordResult } from 'react-native-health-connect';
import { instead } from '#/core/failure';
import { listOr, readNumber, recordOr } from '#/core/read';
import { sum } from '#/core/stats';
import type { HealthReadType } from '#/data/health/store';
import type { HealthClient } from '#/platform/healthStore';
import { measured } from '#/rules/health/day';

export type Span = { from: number; to: number };

/** Reads the health store. Data that isn't permitted or can't be read counts as not measured. */
export type StoreReader = {
  /** All records, from as many pages as there are. */
  records<Type extends HealthReadType>(type: Type, span: Span): Promise<RecordResult<Type>[]>;
  newest<Type extends HealthReadType>(type: Type, span: Span): Promise<RecordResult<Type> | undefined>;
  /** The store's own total, which doesn't count the same steps twice if several apps recorded them. */
  total(type: Added, span: Span): Promise<number>;
};

type Added = 'Steps' | 'ActiveCaloriesBurned' | 'TotalCaloriesBurned' | 'Distance';

export const between = ({ from, to }: Span) => ({
  operator: 'between' as const,
  startTime: new Date(from).toISOString(),
  endTime: new Date(to).toISOString(),
});

/** The amount in a record or a total: steps, kilocalories or metres. */
export function amountIn(record: unknown): number | null {
  const { COUNT_TOTAL, ACTIVE_CALORIES_TOTAL, ENERGY_TOTAL, DISTANCE, count, energy, distance } =
    recordOr(record);
  const kcal = recordOr(ACTIVE_CALORIES_TOTAL ?? ENERGY_TOTAL ?? energy).inKilocalories;
  return readNumber(COUNT_TOTAL ?? count ?? kcal ?? recordOr(DISTANCE ?? distance).inMeters);
}

export const readerOf = (client: HealthClient): StoreReader => ({
  async records<Type extends HealthReadType>(type: Type, span: Span) {
    const all: RecordResult<Type>[] = [];
    let pageToken: string | undefined;
    try {
      do {
        const options = { timeRangeFilter: between(span), ...(pageToken && { pageToken }) };
        const page = await client.readRecords(type, options);
        all.push(...listOr<RecordResult<Type>>(page.records));
        pageToken = page.records.length ? page.pageToken : undefined;
      } while (pageToken);
      return all;
    } catch (error) {
      return instead(all)(error);
    }
  },

  async newest(type, span) {
    const options = { timeRangeFilter: between(span), ascendingOrder: false, pageSize: 1 };
    return client.readRecords(type, options).then(({ records }) => records[0], instead(undefined));
  },

  async total(type, span) {
    const request = { recordType: type, timeRangeFilter: between(span) };
    const own = await client.aggregateRecord(request).then(amountIn, instead(null));
    if (own !== null && own >= 0) return own;
    return sum((await this.records(type, span)).map((record) => amountIn(record) ?? 0));
  },
});

/** Some apps write a percentage as a number, others as an object. */
export const percentageIn = (value: unknown): number =>
  measured(readNumber(value) ?? readNumber(recordOr(value).inPercent ?? recordOr(value).value));
