import { addDays, type DayKey, parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import { countWord } from '#/i18n/countWord';
import { pick } from '#/i18n/pick';
import { t, weekdays } from '#/i18n/t';
import type { WorkLoad } from '#/rules/work/tasks';
import { onHill } from '#/theme/tokens';
import { DayBricks } from '#/ui/charts/DayBricks';
import { Hill } from '#/ui/surfaces/Hill';
import { Words } from '#/ui/text/Words';

const LATE = '#FFB3A8';
const BRICK = 18;
const MOST = 5;

/** "X 13" */
export function shortDay(day: DayKey): string {
  const date = parseDay(day);
  return date ? `${weekdays('narrow')[date.getDay()]} ${date.getDate()}` : '';
}

function dayInSentence(day: DayKey, today: DayKey): string {
  if (day === addDays(today, 1)) return t('common.tomorrow');
  const name = weekdays('long')[parseDay(day)?.getDay() ?? 0];
  return pick(`El ${name}`, `On ${name}`);
}

/** What is due today, and the busiest day ahead. */
function loadSentence({ overdue, days, heaviest }: WorkLoad, today: DayKey): string {
  const count = days[0]?.count ?? 0;
  const many = (number: number) => ({ count: number, word: countWord(number) });
  const now = count
    ? t('work.hero.today', many(count))
    : overdue
      ? t('work.hero.late', many(overdue))
      : t('work.hero.nothing');
  return [capitalise(now), heaviest && `${dayInSentence(heaviest.day, today)}, ${countWord(heaviest.count)}.`]
    .filter(Boolean)
    .join('\n');
}

/** The number of tasks due on each day, drawn as bricks. */
export function WorkHill({
  load,
  open,
  hasTasks,
  today,
  onDay,
  embedded,
}: {
  load: WorkLoad;
  /** The number of open tasks, shown if none of them has a date. */
  open: number;
  hasTasks: boolean;
  today: DayKey;
  /** Called with null for overdue tasks. */
  onDay: (day: DayKey | null) => void;
  embedded: boolean;
}) {
  const { overdue, days, heaviest } = load;
  const isDated = overdue > 0 || days.some(({ count }) => count > 0);
  if (!isDated)
    return (
      <Hill embedded={embedded}>
        <Words as="displayMedium">
          {open
            ? t('work.hero.open', { count: open, word: countWord(open) })
            : t(hasTasks ? 'work.hero.done' : 'work.hero.begin')}
        </Words>
      </Hill>
    );
  const columns = days.map(({ day, count }) => ({
    key: day,
    name: day === today ? t('common.today') : shortDay(day),
    count,
    color: day === today ? onHill.now : day === heaviest?.day ? '#FFFFFF' : undefined,
    onPress: count ? () => onDay(day) : undefined,
  }));
  const late = {
    key: 'late',
    name: t('work.hero.before'),
    count: overdue,
    color: LATE,
    onPress: () => onDay(null),
  };
  return (
    <Hill embedded={embedded}>
      <Words as="displayMedium">{loadSentence(load, today)}</Words>
      <DayBricks
        days={overdue ? [late, ...columns] : columns}
        brick={BRICK}
        most={MOST}
        label={embedded ? t('work.hero.chart') : undefined}
        style={{ marginTop: 14, gap: pick(8, 5) }}
      />
    </Hill>
  );
}
