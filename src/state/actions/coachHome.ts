import { dayKey, dayOf } from '#/core/days';
import { instead } from '#/core/failure';
import { getLang } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { resolveTempUnit } from '#/i18n/temperature';
import { firstNameOf, goalTitles, lastMood, moodLately } from '#/rules/coach/person';
import { isRefusal } from '#/rules/coach/record';
import { withoutMarks } from '#/rules/coach/sentences';
import { countedFast } from '#/rules/fasting/running';
import { mayAskUnasked } from '#/services/ai/consent';
import { ofHardDay } from '#/services/ai/facts';
import type { ReflectionFacts } from '#/services/ai/prompts/reflection';
import { getTodayMessage, saveTodayMessage } from '#/services/coach/dailyCoach';
import { recoveryInWords } from '#/services/therapy/inWords';
import type { AppState } from '../running';

// What the coach writes for the home. It runs while the home is opening, so what is heavy is imported when needed.

// ---------- the line on the home ----------

/** The message that is being written, for whoever asks meanwhile. Once written it is kept with the coach's records. */
let asked: { of: string; message: Promise<string | null> } | null = null;

/** Today's message: as kept, or written now. Null where nobody answers. */
export function messageOfToday(app: AppState): Promise<string | null> {
  const of = `${dayKey()} ${getLang()} ${app.dayNow.isHard}`;
  if (asked?.of === of) return asked.message;
  const message = findMessage(app).finally(() => {
    if (asked?.message === message) asked = null;
  });
  asked = { of, message };
  return message;
}

async function findMessage(app: AppState): Promise<string | null> {
  const { isHard } = app.dayNow;
  const known = await getTodayMessage(isHard);
  if (known) return known;
  if (!(await mayAskUnasked())) return null;
  const { aiDailyMotivation } = await import('#/services/ai/prompts/reflection');
  const message = withoutMarks(
    await aiDailyMotivation({
      name: firstNameOf(app) || undefined,
      goals: (!isHard && goalTitles(app, 3)) || undefined,
      isHard,
      recentMood: lastMood(app.mood) || undefined,
    }),
  );
  if (!message || isRefusal(message)) return null;
  await saveTodayMessage(message, isHard);
  return message;
}

// ---------- the spoken reflection ----------

const TREND = {
  up: { es: 'mejorando', en: 'improving' },
  down: { es: 'bajando', en: 'dipping' },
  flat: { es: 'estable', en: 'steady' },
};

/** What somebody is going through these days, in half sentences. Nobody is encouraged in a fast that may harm them. */
function needsOf({ fasting, limits, budget, trips, dayNow }: AppState): string[] {
  if (dayNow.isHard) return [ofHardDay()];
  const hours = Math.floor(countedFast(fasting, new Date())?.hours ?? -1);
  const isAhead = trips.some(({ startISO }) => (dayOf(startISO) ?? '') > dayKey());
  return [
    hours >= 0 &&
      hours < 48 &&
      !limits.mustNotFast &&
      pick(`está en ayuno ahora (~${hours} h)`, `fasting right now (~${hours}h in)`),
    budget.expenses.length >= 5 && pick('lleva sus gastos al día', 'actively tracking their spending'),
    isAhead && pick('tiene un viaje próximo', 'has a trip coming up'),
  ].filter((need) => need !== false);
}

/** What a reflection is written from. One that may be shared with everybody knows nothing of anybody. */
export async function reflectionFacts(app: AppState, shareable: boolean): Promise<ReflectionFacts> {
  const tempUnit = resolveTempUnit(app.personalization.tempUnit);
  if (shareable) return { tempUnit };
  const { getCurrentEnv } = await import('#/services/weather');
  const weather = (await getCurrentEnv().catch(instead(null)))?.weather ?? null;
  const trend = moodLately(app.mood)?.trend;
  return {
    tempUnit,
    weather,
    name: firstNameOf(app) || undefined,
    recentMood: lastMood(app.mood) || undefined,
    trend: trend ? pick(TREND[trend].es, TREND[trend].en) : undefined,
    goals: (!app.dayNow.isHard && goalTitles(app, 2)) || undefined,
    needs: [...needsOf(app), (await recoveryInWords()) ?? []].flat().join('; ') || undefined,
  };
}
