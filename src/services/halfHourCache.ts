import { MINUTE } from '#/core/days';

const HALF_HOUR = 30 * MINUTE;

/**
 * Remembers answers for half an hour, in memory. Two callers with the same question share one request. An answer that
 * is empty, as `saysSomething` tells, isn't remembered.
 */
export function createHalfHourCache<T>(saysSomething: (answer: T) => boolean) {
  const known = new Map<string, { askedAt: number; answer: Promise<T> }>();
  return {
    clear: () => known.clear(),
    answerTo(key: string, question: () => Promise<T>): Promise<T> {
      const now = Date.now();
      for (const [old, { askedAt }] of known) if (Math.abs(now - askedAt) >= HALF_HOUR) known.delete(old);
      const kept = known.get(key);
      if (kept) return kept.answer;
      const entry = { askedAt: now, answer: question() };
      known.set(key, entry);
      void entry.answer.then((answer) => {
        if (!saysSomething(answer) && known.get(key) === entry) known.delete(key);
      });
      return entry.answer;
    },
  };
}
