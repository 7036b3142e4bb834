import { type DayKey, daysBetween, parseDay } from '#/core/days';
import { t } from '#/i18n/t';
import { longDate } from '#/i18n/time';
import type { CyclePeriod } from '#/rules/health/record';
import { removePeriod, savePeriod } from '#/state/actions/cycle';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useDayOpened } from '#/ui/sheets/useOpenings';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';

type Draft = { startISO: DayKey | null; endISO: DayKey | null };

/** More days than this are probably a mistake, so the form points it out. */
const LONG = 14;

const daysOf = ({ startISO, endISO }: Draft): number | null =>
  startISO && endISO ? daysBetween(startISO, endISO) + 1 : null;

const fields: () => RecordField<Draft>[] = () => [
  {
    key: 'startISO',
    kind: 'day',
    icon: 'water-outline',
    label: t('cycle.period.start'),
    missing: t('cycle.period.startMissing'),
  },
  {
    key: 'endISO',
    kind: 'day',
    after: 'startISO',
    icon: 'flag-outline',
    label: t('cycle.period.end'),
    clearable: true,
    problem: (draft) => ((daysOf(draft) ?? 1) < 1 ? t('cycle.period.endFirst') : null),
  },
];

function followsFrom(draft: Draft): string | null {
  const days = daysOf(draft);
  if (days === null) return t('cycle.period.noEnd');
  if (days < 1) return null;
  return days > LONG ? t('cycle.period.tooLong') : t('cycle.period.follows', { count: days });
}

/** The first and the last day of a period. The last one may be unknown. */
export function PeriodSheet({
  opened,
  onClose,
}: {
  opened: CyclePeriod | 'new' | null;
  onClose: () => void;
}) {
  const app = useApp();
  const today = useDayOpened(opened);
  const shown = useKept(opened);
  const edited = shown && shown !== 'new' ? shown : null;
  const remove = ({ startISO }: CyclePeriod) => {
    onClose();
    const day = longDate(parseDay(startISO)!);
    withUndo(app, t('cycle.undo.removed', { day }), () => removePeriod(app, startISO));
  };
  return (
    <RecordSheet<Draft>
      visible={opened !== null}
      onClose={onClose}
      intro={() => (
        <Words as="h3" role="heading">
          {t(edited ? 'cycle.period.edit' : 'cycle.period.new')}
        </Words>
      )}
      fields={fields()}
      initial={edited ?? { startISO: today, endISO: null }}
      action={t('cycle.period.save')}
      follows={(draft) => (app.limits.isPregnant ? t('cycle.bleeding') : followsFrom(draft))}
      onSave={({ startISO, endISO }) =>
        startISO ? savePeriod(app, { startISO, endISO }, edited?.startISO) : undefined
      }
      onDelete={edited ? () => remove(edited) : undefined}
    />
  );
}
